#include "game/turrets/buildspots/TurretBuildSpotPanelDataBuilder.h"

#include "game/economy/resources/IResourcesService.h"
#include "game/economy/stats/StatsRegistry.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/publisher/PublisherTuning.h"
#include "game/turrets/BaseTurretData.h"
#include "game/turrets/buildspots/IBuildSpotProgressionOwner.h"
#include "game/turrets/buildspots/TurretBuildSpotConfig.h"
#include "game/turrets/buildspots/TurretBuildSpotInfo.h"

namespace game {

bool IsUpgradeWithoutChoice() { return PublisherTuning::remoteConfig.Current().GlobalTurretUpgradeSingleOptionMode; }

const TurretUpgradeBundle* NextTurretUpgrade(const BaseTurretData& turret, int upgradeLevel) {
    return IsUpgradeWithoutChoice() ? turret.GetSingleOptionUpgradeBundleAt(upgradeLevel)
                                    : turret.GetUpgradeBundle(upgradeLevel);
}

const LevelCost* NextPurchase(const TurretBuildSpotConfig& config, const TurretBuildSpotInfo& spot) {
    if (spot.State == static_cast<int>(TurretBuildSpotState::Idle)) return &config.BuildCondition;
    if (spot.State != static_cast<int>(TurretBuildSpotState::Built)) return nullptr;
    const Ptr<BaseTurretData> turret = config.GetOption(spot.SelectedOptionIndex);
    const bool canGrow = turret && NextTurretUpgrade(*turret, spot.UpgradeLevel);
    return canGrow ? &config.GetUpgradeCondition(spot.UpgradeLevel) : nullptr;
}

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
    panel.CurrentLevel = info.UpgradeLevel + 1;
    panel.NextLevel = info.UpgradeLevel + 2;
    if (!IsUpgradeWithoutChoice()) return panel;
    panel.StatsRegistry = turret->StatsAtLevel(info.UpgradeLevel);
    const TurretUpgradeBundle* next = NextTurretUpgrade(*turret, info.UpgradeLevel);
    if (!next->Options.empty()) panel.PreviewBonuses = next->Options.front().StatBonuses;
    return panel;
}

}  // namespace game
