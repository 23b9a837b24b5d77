/*
 * Reads a spot's record against its config and the turret's data, to tell what can be bought next
 * and which upgrades the turret has. RememberChoice alone writes to the record, and leaves saving
 * to its caller. A level n stands for the step from n to n + 1, in bundles, prices and remembered
 * choices alike. The remote switch is asked anew each time, so the same record can yield other
 * upgrades once it changes.
 */
#include "game/turrets/buildspots/TurretBuildSpotRules.h"

#include "game/publisher/PublisherTuning.h"
#include "game/turrets/BaseTurretData.h"
#include "game/turrets/buildspots/TurretBuildSpotConfig.h"
#include "game/turrets/buildspots/TurretBuildSpotInfo.h"
#include "game/turrets/buildspots/TurretBuildSpotState.h"

namespace game {

namespace {

/// The option that was taken for an upgrade; null if it was never started.
auto* ChoiceFor(auto& spot, int level) {
    // The record may be const or not, and the pointer follows it: RememberChoice needs one that it
    // can write through.
    const auto found = std::ranges::find(spot.UpgradeOptionChoices, level, &UpgradeOptionEntry::Level);
    return found == spot.UpgradeOptionChoices.end() ? nullptr : &*found;
}

}  // namespace

bool IsUpgradeWithoutChoice() { return PublisherTuning::remoteConfig.Current().GlobalTurretUpgradeSingleOptionMode; }

const TurretUpgradeBundle* NextTurretUpgrade(const BaseTurretData& turret, int upgradeLevel) {
    return IsUpgradeWithoutChoice() ? turret.GetSingleOptionUpgradeBundleAt(upgradeLevel)
                                    : turret.GetUpgradeBundle(upgradeLevel);
}

const LevelCost* NextPurchase(const TurretBuildSpotConfig& config, const TurretBuildSpotInfo& spot) {
    if (spot.State == static_cast<int>(TurretBuildSpotState::Idle)) return &config.BuildCondition;
    if (spot.State != static_cast<int>(TurretBuildSpotState::Built)) return nullptr;
    const Ptr<BaseTurretData> turret = config.GetOption(spot.SelectedOptionIndex);
    // A record whose option is no longer offered gives no turret, and then nothing is for sale.
    const bool canGrow = turret && NextTurretUpgrade(*turret, spot.UpgradeLevel);
    return canGrow ? &config.GetUpgradeCondition(spot.UpgradeLevel) : nullptr;
}

void RememberChoice(TurretBuildSpotInfo& spot, int optionIndex) {
    // Filed under the level before the upgrade raises it. Choosing again at that level overwrites
    // the entry, since a second one would never be found: ChoiceFor stops at the first.
    if (UpgradeOptionEntry* known = ChoiceFor(spot, spot.UpgradeLevel)) {
        known->OptionIndex = optionIndex;
    } else {
        spot.UpgradeOptionChoices.push_back({spot.UpgradeLevel, optionIndex});
    }
}
bool HasChosenNext(const TurretBuildSpotInfo& spot) { return ChoiceFor(spot, spot.UpgradeLevel); }

std::vector<const TurretUpgradeOption*> UpgradesOf(const BaseTurretData& turret, const TurretBuildSpotInfo& spot) {
    // Needed in both modes: as the whole answer without a choice, and otherwise to fill in levels
    // for which no choice was kept.
    std::vector<const TurretUpgradeOption*> usual = turret.SingleOptionUpgradesUpTo(spot.UpgradeLevel);
    if (IsUpgradeWithoutChoice()) return usual;
    std::vector<const TurretUpgradeOption*> upgrades;
    // With an UpgradeLevel of 3 and choices kept for 1 and 2, level 0 takes the usual upgrade and
    // the other two take the chosen options. A level with neither is left out, so the list can be
    // shorter than UpgradeLevel.
    for (int level = 0; level < spot.UpgradeLevel; ++level) {
        const UpgradeOptionEntry* choice = ChoiceFor(spot, level);
        const TurretUpgradeBundle* bundle = turret.GetUpgradeBundle(level);
        if (choice && bundle && choice->OptionIndex < static_cast<int>(bundle->Options.size())) {
            upgrades.push_back(&bundle->Options[static_cast<size_t>(choice->OptionIndex)]);
        } else if (level < std::ssize(usual)) {
            upgrades.push_back(usual[static_cast<size_t>(level)]);  // it came with the turret
        }
    }
    return upgrades;
}

}  // namespace game
