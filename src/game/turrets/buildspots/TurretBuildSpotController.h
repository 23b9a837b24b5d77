#pragma once

#include "game/turrets/TurretPreviewObject.h"
#include "game/turrets/buildspots/IBuildSpotProgressionOwner.h"

namespace game {

class BaseTurretController;
class BuildSpotContext;
class IBuildInteractionLock;
class IBuildSpotProgressionSpawner;
class IChoiceService;
class IGlobalTurretUpgradeService;
class IInteractionPlateService;
class TurretBuildSpotChoiceFlow;
class TurretBuildSpotConfig;
class TurretBuildSpotSaveHandler;
class TurretBuildSpotTurretHandler;
struct LevelCost;
struct OnUpgradeClaimed;
struct ResourceCapacity;
struct TurretBuildSpotInfo;
struct TurretUpgradeBundle;

/// A marked place for a turret. The player chooses one where there are several, pays it, has it built, and claims it;
/// from then on she has it improved in the same way.
///
///     Idle -> Building -> BuildReady -> Built -> Upgrading -> UpgradeReady -> Built ...
///
/// Each step is saved at once, so all of it goes on while the game is closed. What a saved spot has and what can be
/// bought there is in TurretBuildSpotRules.h.
class TurretBuildSpotController final : public Component, public ITurretBuildSpot {
public:
    struct Services : Dependencies {
        Ref<TurretBuildSpotSaveHandler> Save;
        Ref<IBuildInteractionLock> Lock;
        Ref<IChoiceService> Choices;
        Ref<IResourcesService> Resources;
        Ref<IMessagingService> Messages;
        Optional<IGlobalTurretUpgradeService> GlobalUpgrades;
        Optional<IBuildSpotProgressionSpawner> Progressions;
        Optional<IInteractionPlateService> Plates;
        Optional<SoundHandler> Sounds;
        Optional<UIInformer> Informer;
    };
    void Construct(Services services) { _services = std::move(services); }

    // These are known before the spot has woken: tasks ask for them in places where she isn't yet.
    const std::string& SpotId() const override { return _spotId; }
    TurretBuildSpotState CurrentState() const override;
    int UpgradeLevel() const override;
    bool HasActiveProgression() const override;
    const Ptr<TurretBuildSpotConfig>& Config() const { return _config; }
    std::string TimerId() const override;
    /// The kind that was chosen; none while nothing was.
    Ptr<BaseTurretData> SelectedOption() const;

    Ptr<ITimer> ActiveTimer() const override { return _timer; }
    Ptr<Sprite> ProgressionIcon() const override;
    int FreeSkipSeconds() const override;
    Ref<Transform> UiAnchor() const override { return _uiAnchor; }
    Ref<BaseInteractionTrigger> Trigger() const override { return _trigger; }
    /// None before it was claimed.
    Ref<BaseTurretController> Turret() const;

    void StartBuild() override;
    void StartUpgrade() override;
    void ClaimBuild() override;
    void ClaimUpgrade() override;

    void OnWake() override;
    void OnStart() override;
    void OnEnable() override;
    void OnUpdate() override;
    void OnDisable() override;
    DECLARE_REFLECTION(TurretBuildSpotController)

private:
    using PreviewMode = TurretPreviewObject::PreviewMode;

    TurretBuildSpotInfo& Info() const;
    void SetState(TurretBuildSpotState state);
    void Restore();

    // Buying
    int StartingLevelOf(int optionIndex) const;
    Task<> BuildAsync();
    Task<> UpgradeAsync(Ptr<BaseTurretData> turret, const TurretUpgradeBundle* upgrade);
    /// The place of the option that she took; -1 for none.
    Task<int> ChooseAsync(Ptr<BuildSpotContext> context, PreviewMode mode);
    void DropChoice();
    /// False, and says so, when she can't.
    bool TryPay(const LevelCost& price);
    /// The first part of a price that she can't pay; null if she can.
    const ResourceCapacity* MissingOf(const LevelCost& price) const;
    void BeginUpgrade(int optionIndex);

    // Time
    void BeginTimer(TurretBuildSpotState state, const LevelCost& condition);
    void HandleTimerCompleted();

    // Claiming
    void ClaimInFights();
    void BeginClaim(const Delegate<void()>& onDone);
    void FinishBuild();
    void FinishUpgrade();
    void EndClaim();
    void PlaceTurret();
    void ApplyUpgrades();
    /// At a stand. This one is as good as a new one at once.
    void HandleKindImproved(const OnUpgradeClaimed& upgrade);

    /// Brings all that she sees in line with the spot: after each change, whatever it was.
    void Refresh();
    void ShowPrice(const LevelCost& price);
    void HidePrice();
    void ShowPanel();
    void HidePanel();

    std::string _spotId;
    Ptr<TurretBuildSpotConfig> _config;
    Ref<TurretBuildSpotTurretHandler> _turretHandler;
    Ref<BaseInteractionTrigger> _trigger;
    Ref<Transform> _uiAnchor;
    Ref<Transform> _builtPriceAnchor;
    Ref<Transform> _choiceCameraTarget;

    Services _services;
    Subscriptions _subscriptions;
    Ptr<TurretBuildSpotChoiceFlow> _choice;
    Ptr<ITimer> _timer;
    bool _isClaiming = false;
    bool _isPanelShown = false;
    bool _isPriceStale = false;
};

}  // namespace game
