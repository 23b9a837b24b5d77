#pragma once

#include "game/progression/ICharacterLevelSystem.h"

namespace game {

class PerkCard;
enum class PerkCardMode;

/// A level on the road: its number, and a perk on each side.
class PerksSection final : public Component {
public:
    void Initialize(const ICharacterLevelSystem& levels, const VirtualCharacterLevel& level);
    const VirtualCharacterLevel& Level() const { return _level; }
    std::array<Ref<PerkCard>, 2> AllCards() const { return {_leftPerkCard, _rightPerkCard}; }

    DECLARE_REFLECTION(PerksSection)

private:
    Color LineColor(PerkCardMode mode) const;

    Ref<PerkCard> _leftPerkCard;
    Ref<PerkCard> _rightPerkCard;
    Ref<Label> _lvlCounter;
    Ref<Image> _lvlPlate;
    // From the number to the cards, and on to the next level
    Ref<Image> _leftLine;
    Ref<Image> _rightLine;
    Ref<Image> _centerLine;
    Color _closedColor;
    Color _selectedColor;
    Color _resetedColor;
    float _presentScale = 1.12f;  // of the number of her level
    float _closedAlpha = 0.5f;    // of those to come

    VirtualCharacterLevel _level;
};

}  // namespace game
