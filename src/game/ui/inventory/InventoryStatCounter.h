#pragma once

#include "game/economy/stats/StatID.h"
#include "game/ui/toolkit/widgets/CountUpTextAnimator.h"

namespace game {

/// A number of hers, with what perks add to it, that counts to its new value, and pulses.
class InventoryStatCounter final : public Component {
public:
    void Construct(ICharacterStatsProvider& stats, Optional<ITotalPowerProvider> totalPower,
                   Optional<PerksBonusProvider> perks);

    void OnEnable() override;
    void OnUpdate() override { Refresh(); }
    void OnDisable() override;

    DECLARE_REFLECTION(InventoryStatCounter)

private:
    int Value() const;
    void Refresh();
    void Pulse();

    StatID _statID = StatID::None;  // none: her total power
    Ref<Label> _counter;
    std::string _counterTextFormat = "{0}";
    float _recalculateTime = 0.5f;
    float _scaleFactor = 1.2f;

    ICharacterStatsProvider* _stats = nullptr;
    Ref<ITotalPowerProvider> _totalPower;
    Ref<PerksBonusProvider> _perks;
    int _shownValue = 0;  // or counted to
    CountUpTextAnimator _counting;
    Tween _pulse;
};

}  // namespace game
