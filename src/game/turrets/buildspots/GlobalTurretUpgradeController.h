#pragma once

#include "game/turrets/BaseTurretData.h"
#include "game/turrets/buildspots/IGlobalTurretUpgradeService.h"
#include "game/turrets/buildspots/ITurretRegistry.h"

namespace game {

class IBuildSpotProgressionSpawner;

/// On the message bus, when a whole kind has become better.
struct OnUpgradeClaimed {
    std::string TurretId;
    TurretUpgradeOption Option;
};

/// A stand at which a whole kind of turrets is improved: the player gets power for it, and each turret of the kind
/// rises by a level, those to come as well. Its panels are those of the build spots.
class GlobalTurretUpgradeController final : public Component, public ITurretUpgradeStand {
public:
    struct Services : Dependencies {
        Ref<IGlobalTurretUpgradeService> Upgrades;
        Ref<ITurretRegistry> Registry;
        Ref<IResourcesService> Resources;
        Ref<IMessagingService> Messages;
        Optional<ITotalPowerProvider> TotalPower;
        Optional<IBuildSpotProgressionSpawner> Progressions;
    };
    void Construct(Services services) { _services = std::move(services); }

    const std::string& TurretId() const { return _turretData->Id; }
    bool HasNextUpgrade() const override;
    bool HasAffordableUpgrade() const override;
    Ref<Transform> CameraTarget() const override { return Owner().Transform(); }

    const std::string& SpotId() const override { return TurretId(); }
    TurretBuildSpotState CurrentState() const override;
    int UpgradeLevel() const override { return Info().UpgradeLevel; }
    bool HasActiveProgression() const override { return CurrentState() != TurretBuildSpotState::Built; }
    std::string TimerId() const override { return GlobalTurretUpgradeTimerId(TurretId()); }
    Ptr<ITimer> ActiveTimer() const override { return _timer; }
    Ptr<Sprite> ProgressionIcon() const override;
    int FreeSkipSeconds() const override;
    Ref<Transform> UiAnchor() const override { return _uiAnchor; }
    Ref<BaseInteractionTrigger> Trigger() const override { return _trigger; }

    void StartBuild() override {}
    void ClaimBuild() override {}
    void StartUpgrade() override;
    void ClaimUpgrade() override;

    void OnStart() override;
    void OnEnable() override;
    void OnUpdate() override;
    void OnDisable() override;
    DECLARE_REFLECTION(GlobalTurretUpgradeController)

private:
    GlobalTurretUpgradeInfo Info() const { return _services.Upgrades->GetOrCreate(TurretId()); }
    const GlobalTurretUpgradeBundle* Next() const { return _turretData->GetGlobalUpgradeBundle(UpgradeLevel()); }
    void SetState(GlobalTurretUpgradeState state);
    void ReconcilePower();
    void HandleTimerCompleted();
    void RefreshPanel();

    Ptr<BaseTurretData> _turretData;
    Ref<Transform> _uiAnchor;
    Ref<BaseInteractionTrigger> _trigger;

    Services _services;
    Subscriptions _subscriptions;
    Ptr<ITimer> _timer;
    bool _isPanelShown = false;
    bool _isPriceStale = false;
};

}  // namespace game
