#pragma once

#include "game/economy/stats/StatID.h"
#include "game/ui/toolkit/widgets/CountUpTextAnimator.h"

namespace game {

class StatsRegistry;
struct StatModifierData;

/// What an upgrade does to one stat: its value now, and the one that it will have. A stat that stays as it is hides its
/// row.
class UpgradeStatDeltaRow final : public Component {
public:
    StatID StatId() const { return _statId; }

    /// For a row that shows one thing after another.
    void Describe(const Ptr<Sprite>& icon, std::string_view name, CountUpTextAnimator::Format format);
    /// Its own stat, with those bonuses on top.
    void Refresh(const Ref<StatsRegistry>& registry, std::span<const StatModifierData> previewBonuses);
    void Show(float current, float next);
    /// Without a next one: there is no further upgrade. Counted up from the value that was shown before, if asked to;
    /// then the next one folds away.
    void ShowHighest(float value, bool isAnimated = false);
    /// Counts up from the values that were shown before.
    void ShowAnimated(float current, float next);
    /// Counts up what it shows, from the half, for a row that has just come.
    void CountUp(float delay);
    void Hide();
    std::string FormatValue(float value) const;

    void OnDestroy() override;

private:
    void KillAnimations();
    void ShowNext(bool isShown);
    void StretchNext(float width);
    void FoldNext();
    void Pulse();

    StatID _statId = StatID::None;  // for Refresh
    bool _isInt = true;
    bool _isPercentMultiplier = false;  // 1.25 is shown as 25%
    Ref<Label> _currentValueText;
    Ref<Label> _nextValueText;
    Ref<SceneObject> _arrow;  // between the two
    Optional<Image> _icon;
    Optional<Label> _nameText;
    float _animationDuration = 0.3f;
    float _animationDelay = 0;
    CountUpTextAnimator _currentAnimator;
    CountUpTextAnimator _nextAnimator;
    Tween _folding;
    Tween _pulse;
    CountUpTextAnimator::Format _format;  // unset: by the flags above
    float _shownCurrent = 0;
    float _shownNext = 0;
    bool _hasShown = false;
    DECLARE_REFLECTION(UpgradeStatDeltaRow)
};

}  // namespace game
