/*
 * Turns one option of a turret choice into the numbers on its card. When building, each option has
 * its own turret and starting level; when upgrading, all options show the same turret and differ
 * in their bonuses. CardAt reads the present stats and previews the bonuses on them without
 * applying them.
 */
#include "game/raids/buildspots/BuildSpotContext.h"

#include "game/economy/stats/StatsRegistry.h"
#include "game/raids/turrets/BaseTurretData.h"

namespace game {

// The turret is repeated once per option, so a valid place in _turrets is valid in Options too.
// Only a pointer to the bundle is kept: it must outlive this context.
BuildSpotContext::BuildSpotContext(Ptr<BaseTurretData> turret, const TurretUpgradeBundle& upgrade,
                                   Ref<StatsRegistry> liveStats)
    : _turrets(upgrade.Options.size(), turret), _upgrade(&upgrade), _liveStats(std::move(liveStats)) {}

TurretCardData BuildSpotContext::CardAt(int optionIndex) const {
    const auto place = static_cast<size_t>(optionIndex);
    if (optionIndex < 0 || place >= _turrets.size() || !_turrets[place]) return {};
    TurretCardData card{.Turret = _turrets[place]};
    // Levels count from 0 here and from 1 on the card: a starting level of 2 shows as 3.
    const int startingLevel = place < _startingLevels.size() ? _startingLevels[place] : 0;
    card.Level = _upgrade ? _upgrade->Level : startingLevel + 1;

    const Ptr<StatsRegistry> planned = card.Turret->StatsAtLevel(startingLevel);
    const StatsRegistry& stats = _liveStats ? *_liveStats : *planned;
    const auto bonuses = _upgrade ? std::span<const StatModifierData>(_upgrade->Options[place].StatBonuses)
                                  : std::span<const StatModifierData>();
    if (const Ref<Stat> damage = stats.GetStat(StatID::AttackDamage)) {
        card.Damage = damage->TotalIntValue();
        // From 10 to a preview of 12 gives 2. When building there are no bonuses.
        const int delta = damage->PreviewIntValue(bonuses, StatID::AttackDamage) - card.Damage;
        if (delta != 0) card.DamageDelta = delta;
    }
    if (const Ref<Stat> rate = stats.GetStat(StatID::AttackSpeed)) {
        card.AttackRate = rate->TotalFloatValue();
        const float delta = rate->PreviewFloatValue(bonuses, StatID::AttackSpeed) - card.AttackRate;
        // Rounding alone must not show as a change. The limit grows with the rate: at 4 it is
        // 0.000004, below 1 it stays 0.000001.
        if (std::abs(delta) > 1e-6f * std::max(1.f, std::abs(card.AttackRate))) card.AttackRateDelta = delta;
    }
    return card;
}

}  // namespace game
