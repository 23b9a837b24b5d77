#pragma once

#include "game/entities/character/model/BaseCharacterController.h"
#include "game/entities/squad/SquadDeathHelper.h"

namespace game {

class SquadToolController;
class SquadUnitTeleportHelper;
class UnitCanvasController;
class UnitSquadMovementData;
struct MainUnitAttributes;

/// One of the crew in the world. It runs with the hero, in a place beside her that it holds for itself; what it does
/// there is up to its states. Units come from the scene's ISquadUnitsManager.
class SquadUnitCharacterController final : public BaseCharacterController, public IDeadSquadUnit {
public:
    struct UnitServices : Dependencies {
        Ref<PlayerCharacterController> Player;
        SquadService& Squad;
        IMessagingService& Messages;
        Optional<PerksBonusProvider> Perks;
    };
    SquadUnitCharacterController();
    ~SquadUnitCharacterController() override;
    void Construct(UnitServices services);

    // ---- Who it is

    /// Before it there is no unit: it switches itself off.
    void SetSquadUnitData(const UnitSquadData& data);
    const ::game::UnitSquadData* UnitSquadData() const { return _unitSquadData; }
    const ::game::UnitSquadMovementData& UnitSquadMovementData() const;
    const Ref<::game::UnitCanvasController>& UnitCanvasController() const { return _unitCanvasController; }
    const Ref<::engine::PathAgent>& PathAgent() const { return _pathAI; }
    const Ref<::engine::AvoidanceAgent>& AvoidanceAgent() const { return _avoidance; }
    SquadService& Squad() const { return _services->Squad; }
    const Ref<PlayerCharacterController>& Hero() const { return _services->Player; }

    /// Takes over what the player has made of the unit: health, weapons, tool.
    void SetUpCharactersAttributes();
    /// Healthy, and at peace.
    void Reinit();
    void OnCardUpdated();

    // ---- Whether it comes along

    /// It belongs to the squad from now on.
    void SetInitedFromManager();
    bool IsInitedFromUnitManager() const { return _isInitedFromUnitManager; }
    /// False while it waits for its rescue: it stays where it is.
    void SetNpcActivated(bool isNpcActivated) { _isNpcActivated = isNpcActivated; }
    bool IsNpcActivated() const { return _isNpcActivated; }
    bool IsUserCalled() const override { return _isNpcActivated && _isInitedFromUnitManager; }
    /// It lets the hero go, unless it is dead.
    void SetWaitCallState();

    // ---- Its places

    /// Where it begins, and waits while it isn't called.
    void SetPoint(const Ref<Transform>& point) { _hubPoint = point; }
    void SetCheckpointPosition() override;
    /// Its number in formations; who has a lower one gives way.
    void SetupRVOPriority(int numberIndex);
    int FormationSlotIndex() const { return _formationSlotIndex; }
    /// Goes there instead of to the hero, until it is cleared.
    void SetAvoidTarget(const Ref<Transform>& target) { _avoidTarget = target; }
    void ClearAvoidTarget() { _avoidTarget = {}; }
    Ref<Transform> GetCurrentTarget();
    Ref<Transform> GetPlayerPoint();
    Ref<Transform> GetWaitCallPoint() const { return _hubPoint; }
    Ref<Transform> GetDialogueTransform() const;
    void ReleaseSquadPoint();
    /// Catches up along its way, where nobody sees it.
    void TeleportNearPlayer();

    bool IsFarAwayFromPlayer() override;
    bool IsFarAwayFromPlayerForAttack() override;
    bool IsPlayerOnAttackState() const override;
    bool IsPlayerOnLootState() const override;
    float RemainingDistance() const override;

    // ---- Life and death

    int GetMaxHealth() const override { return _maxHealth; }
    int HpRecoverValue() const override;
    bool IsRangeWeaponAvailable() const override;
    void Respawn() override;
    /// Somebody wants it to live again at once.
    Event<> OnReviveRequested;
    void RequestRevive() { OnReviveRequested(); }

    // For its dead state
    bool IsSquadDead() const;
    void SetSquadDeathTimer();
    void ResetSquadDeathTimer();
    void ActivateReviveUI(const Ptr<ITimer>& timer);
    void DeactivateReviveUI();

    // IDeadSquadUnit
    std::string_view UnitId() const override;
    float DistanceToHero() const override;
    void ShowRevivePanel(bool isShown) override;

    // ---- Poses

    /// Cowers behind a copy of the shield, if there is one.
    void PlayDefence(const Ptr<SceneObject>& shieldPrefab);
    void StopDefence();
    void SetPathfindingEnabled(bool isEnabled);
    /// For good: it becomes a figure that is only looked at.
    void GachaMode();

    void FillUnset() override;
    DECLARE_REFLECTION(SquadUnitCharacterController, BaseCharacterController)

protected:
    void OnControllerAwake() override;
    void OnControllerEnable() override;
    void OnControllerDisable() override;
    void OnControllerDestroy() override { ReleaseSquadPoint(); }
    void OnInit() override;
    void InitWeapons() override;

private:
    void TakeWeapons(bool isAnew);
    void OnPerksChanged();
    void SetUpMaxHealth();
    MainUnitAttributes Attributes() const;
    bool IsFartherThan(float distance);

    // Of the template
    Ref<SquadToolController> _squadToolController;
    Ref<::game::UnitCanvasController> _unitCanvasController;
    Ref<::engine::AvoidanceAgent> _avoidance;
    Ref<::engine::PathAgent> _pathAI;

    std::optional<UnitServices> _services;
    const ::game::UnitSquadData* _unitSquadData = nullptr;
    Ptr<ToolData> _currentToolData;
    Ptr<WeaponData> _currentGunData;
    int _maxHealth = 0;
    int _formationSlotIndex = -1;
    bool _isInitedFromUnitManager = false;
    bool _isNpcActivated = true;

    Ref<Transform> _hubPoint;
    Ref<Transform> _assignedPoint;
    Ref<Transform> _avoidTarget;
    Ptr<SquadUnitTeleportHelper> _teleport;
    Ref<SceneObject> _shield;
};

}  // namespace game
