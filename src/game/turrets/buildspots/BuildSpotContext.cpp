/*
 * Turns the index of an option into the card that shows it, for building and upgrading alike.
 */
#include "game/turrets/buildspots/BuildSpotContext.h"

#include "game/economy/stats/StatsRegistry.h"
#include "game/turrets/BaseTurretData.h"

namespace game {

// The same turret is repeated for each option, so CardAt can use one index for both uses. The
// bundle is kept by address and must outlive the context.
BuildSpotContext::BuildSpotContext(Ptr<BaseTurretData> turret, int upgradeLevel, const TurretUpgradeBundle& upgrade,
                                   Ref<StatsRegistry> liveStats)
    : _turrets(upgrade.Options.size(), turret),
      _upgradeLevels(upgrade.Options.size(), upgradeLevel),
      _upgrade(&upgrade),
      _liveStats(std::move(liveStats)) {}

TurretCardData BuildSpotContext::CardAt(int optionIndex) const {
    const auto place = static_cast<size_t>(optionIndex);
    if (optionIndex < 0 || place >= _turrets.size() || !_turrets[place]) return {};
    const int upgrades = _upgradeLevels[place];
    TurretCardData card{.Turret = _turrets[place], .Level = upgrades + 1};
    card.Stats = _liveStats ? Ptr<StatsRegistry>(*_liveStats) : card.Turret->StatsAtLevel(upgrades);
    if (!_upgrade) return card;
    // After 2 upgrades a turret has level 3 and the card shows 4, while its stats remain the
    // present ones.
    ++card.Level;
    card.Bonuses = _upgrade->Options[place].StatBonuses;
    return card;
}

}  // namespace game
