/*
 * Shows one stat, or the total power, as a number that follows its source by asking for it each
 * frame. OnEnable writes the current value without animation; after that OnUpdate compares, and a
 * difference starts the count and the pulse together. Construct must come before OnEnable, which
 * already reads the stats.
 */
#include "game/ui/inventory/InventoryStatCounter.h"

#include "game/economy/stats/ICharacterStatsProvider.h"
#include "game/inventory/ITotalPowerProvider.h"
#include "game/progression/PerksBonusProvider.h"

namespace game {

DEFINE_REFLECTION(InventoryStatCounter, NoBase, _statID, _counter, _counterTextFormat, _recalculateTime, _scaleFactor)
REGISTER_TYPE(InventoryStatCounter);

void InventoryStatCounter::Construct(ICharacterStatsProvider& stats, Optional<ITotalPowerProvider> totalPower,
                                     Optional<PerksBonusProvider> perks) {
    _stats = &stats;
    _totalPower = totalPower;
    _perks = perks;
}

int InventoryStatCounter::Value() const {
    if (_statID == StatID::None) return _totalPower ? _totalPower->GetTotalPowerValue() : 0;
    const Ref<Stat> stat = _stats->GetStat(_statID);
    const int value = stat ? stat->TotalIntValue() : 0;
    // Perks change only health and attack damage; other stats go out as they are.
    if (_perks && _statID == StatID::Health) return _perks->ModifyMaxCharacterHPByPerks(value);
    if (_perks && _statID == StatID::AttackDamage) return _perks->ModifyGunDamageByPerks(value);
    return value;
}

void InventoryStatCounter::OnEnable() {
    _shownValue = Value();
    _counter->SetText(Format(_counterTextFormat, _shownValue));
}

void InventoryStatCounter::OnDisable() {
    _counting.Kill();
    _pulse.Kill(true);
}

void InventoryStatCounter::Refresh() {
    const int value = Value();
    if (value == _shownValue) return;
    // The target is stored at once, so the next frame finds no difference and doesn't start again.
    // If 100 goes to 130 and then 150 comes midway, the second count is given 130 as its start.
    const int before = std::exchange(_shownValue, value);
    const auto format = [pattern = _counterTextFormat](float shown) { return Format(pattern, RoundToInt(shown)); };
    _counting.Animate(_counter, static_cast<float>(before), static_cast<float>(value), _recalculateTime, Bind(format));
    Pulse();
}

void InventoryStatCounter::Pulse() {
    _pulse.Kill(true);
    // Out and back take half the time each: 0.25 s twice by default, as long as the count.
    _pulse = Tween::Scale(_counter->Owner().Transform(), _scaleFactor, _recalculateTime / 2)
                 .SetEase(Ease::OutQuad)
                 .SetLoops(2, LoopType::Yoyo)
                 .SetUnscaled();
}

}  // namespace game
