#pragma once

#include "game/progression/ICharacterLevelSystem.h"

namespace game {

class PerkCard;
class PerksSection;

/// The road itself: a row a level, the higher the farther up, without end. Only the rows around the middle of the
/// screen exist; while she scrolls they move on to the levels that come into sight.
class LevelsRoad final : public Component {
public:
    void Construct(ICharacterLevelSystem& levels, Container& container);

    Event<const VirtualCharacterLevel&, const PerkCard&> OnPress;
    Event<> OnMove;

    /// To the present level, or to the first whose perk can be chosen anew.
    void ShowFocus();
    /// How many levels above the middle of the screen that is; 0 while it can be seen.
    int FocusDistance() const;
    /// Levels have changed.
    void Refresh();
    void PlayChooseEffect(int level, const Ptr<Perk>& perk);

    void OnWake() override;
    DECLARE_REFLECTION(LevelsRoad)

private:
    void AddRow();
    void ShowRows();
    void ShowRow(const Ref<PerksSection>& row, int level);
    /// Of a level's row, from the lower end.
    float HeightOf(int level) const;
    int FocusLevel() const;
    int MiddleLevel() const;

    Ref<ScrollView> _scrollRect;
    Ptr<PerksSection> _perksSectionTemplate;
    Ref<RectTransform> _defaultPerk;  // where everybody begins
    float _rowHeight = 260;

    ICharacterLevelSystem* _levels = nullptr;
    Container* _container = nullptr;
    std::vector<Ref<PerksSection>> _rows;
};

}  // namespace game
