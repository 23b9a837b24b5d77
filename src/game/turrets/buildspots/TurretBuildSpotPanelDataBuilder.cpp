/*
 * Takes one snapshot of a spot for the panel over it, from the spot itself, its record, its config
 * and the player's resources. The price comes first, then the turret's name and icon, then the
 * levels, then the numbers. Each early return leaves what follows at its default, which stands for
 * nothing to show.
 */
#include "game/turrets/buildspots/TurretBuildSpotPanelDataBuilder.h"

#include "game/economy/resources/IResourcesService.h"
#include "game/economy/stats/StatsRegistry.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/turrets/BaseTurretData.h"
#include "game/turrets/buildspots/IBuildSpotProgressionOwner.h"
#include "game/turrets/buildspots/TurretBuildSpotConfig.h"
#include "game/turrets/buildspots/TurretBuildSpotInfo.h"
#include "game/turrets/buildspots/TurretBuildSpotRules.h"

namespace game {

TurretBuildSpotPanelData BuildPanelData(ITurretBuildSpot& spot, const TurretBuildSpotConfig& config,
                                        const TurretBuildSpotInfo& info, const IResourcesService& resources) {
    TurretBuildSpotPanelData panel;
    panel.SpotId = spot.SpotId();
    panel.State = spot.CurrentState();
    panel.SpotController = Ref<ITurretBuildSpot>(spot);
    const LevelCost* purchase = NextPurchase(config, info);
    if (purchase) {
        panel.Resources = purchase->Resources;
        panel.CanAfford = resources.IsResourcesEnough(purchase->Resources);
    }
    const Ptr<BaseTurretData> turret = config.GetOption(info.SelectedOptionIndex);
    if (panel.State == TurretBuildSpotState::Idle || !turret) return panel;
    panel.Title = turret->Name;
    panel.Icon = turret->Icon;
    if (!purchase) return panel;
    // The record counts upgrades from zero and the panel levels from one: an UpgradeLevel of 2
    // gives 3 now and 4 next.
    panel.CurrentLevel = info.UpgradeLevel + 1;
    panel.NextLevel = info.UpgradeLevel + 2;
    if (!IsUpgradeWithoutChoice()) return panel;
    panel.StatsRegistry = turret->StatsAtLevel(info.UpgradeLevel);
    // Not null while the spot's state and its record agree: for a built spot NextPurchase gave a
    // price only because this same call found a bundle.
    const TurretUpgradeBundle* next = NextTurretUpgrade(*turret, info.UpgradeLevel);
    if (!next->Options.empty()) panel.PreviewBonuses = next->Options.front().StatBonuses;
    return panel;
}

}  // namespace game
