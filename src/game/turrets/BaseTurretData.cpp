/*
 * Looks up the upgrades of one kind of turret and derives numbers from them. Levels count from 0
 * and serve directly as indices of the next bundle. Some lists repeat their last bundle for ever
 * and others end, which is decided by the choice between the two helpers below.
 */
#include "game/turrets/BaseTurretData.h"

#include "game/economy/stats/StatsRegistry.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/turrets/BaseTurretController.h"
#include "game/turrets/TurretConfig.h"
#include "game/turrets/TurretPreviewObject.h"

namespace game {

DEFINE_REFLECTION(BaseTurretData, NoBase, Id, Name, Description, Icon, Prefab, Config, PreviewTurret, Levels,
                  KindLevels)
REGISTER_TYPE(BaseTurretData);

namespace {

template <class Bundle>
const Bundle* At(const std::vector<Bundle>& bundles, int level) {
    // A negative level or one past the end gives null.
    return level >= 0 && level < static_cast<int>(bundles.size()) ? &bundles[static_cast<size_t>(level)] : nullptr;
}
template <class Bundle>
const Bundle* AtOrLast(const std::vector<Bundle>& bundles, int level) {
    // With 3 bundles, level 7 gives index 2. An empty list gives index -1 and therefore null.
    return At(bundles, std::min(level, static_cast<int>(bundles.size()) - 1));
}

}  // namespace

const TurretUpgradeBundle* BaseTurretData::GetUpgradeBundle(int level) const {
    return AtOrLast(Levels->UpgradeBundles, level);
}
const TurretUpgradeBundle* BaseTurretData::GetSingleOptionUpgradeBundle(int level) const {
    return AtOrLast(Levels->SingleOptionUpgradeBundles, level);
}
const TurretUpgradeBundle* BaseTurretData::GetSingleOptionUpgradeBundleAt(int level) const {
    return At(Levels->SingleOptionUpgradeBundles, level);
}
const GlobalTurretUpgradeBundle* BaseTurretData::GetGlobalUpgradeBundle(int level) const {
    return At(KindLevels->UpgradeBundles, level);
}

std::vector<const TurretUpgradeOption*> BaseTurretData::SingleOptionUpgradesUpTo(int level) const {
    std::vector<const TurretUpgradeOption*> upgrades;
    for (int i = 0; i < level; ++i) {
        // The repeating lookup is used, so 2 bundles at level 4 give the first one once and the
        // second three times. Bundles without options add nothing, so the result can be shorter
        // than the level.
        const TurretUpgradeBundle* bundle = GetSingleOptionUpgradeBundle(i);
        if (bundle && !bundle->Options.empty()) upgrades.push_back(&bundle->Options.front());
    }
    return upgrades;
}

Ptr<StatsRegistry> BaseTurretData::StatsAtLevel(int level) const {
    // Each call builds a new registry from the configured stats, or an empty one without a
    // configuration, and applies the upgrades in order.
    const auto stats =
        New<StatsRegistry>(Config ? std::span<const StatData>(Config->Stats) : std::span<const StatData>());
    for (const TurretUpgradeOption* upgrade : SingleOptionUpgradesUpTo(level)) upgrade->ApplyTo(*stats, {});
    return stats;
}

int BaseTurretData::GetGlobalUpgradePowerSum(int levelCount) const {
    int sum = 0;
    for (const GlobalTurretUpgradeBundle& bundle : KindLevels->UpgradeBundles) {
        // Powers 5, 7 and 9 with a count of 2 give 12. A count beyond the list adds up all of it,
        // and 0 or less gives 0.
        if (levelCount-- <= 0) break;
        sum += bundle.Power;
    }
    return sum;
}

}  // namespace game
