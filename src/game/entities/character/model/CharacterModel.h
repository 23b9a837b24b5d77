#pragma once

#include "game/entities/character/model/EnemyHuntingRegistry.h"
#include "game/entities/weapons/FighterModel.h"

namespace game {

class ArmorDamageResolver;
class CharacterConfig;
class PlayerHpRegenerationHandler;
class SquadsConfig;

enum class PlayerMonologType { NeedMorePower, FailedLootableHit };

/// The one channel between the parts of a character, hero and squad unit alike: its controller, states and views never
/// call each other. Who wants something calls an operation, which changes the flags and raises an event; who is
/// concerned follows that event. Operations without a comment only raise the event above them.
///
/// Questions have one answer each, given by a view while it is subscribed; without one the neutral value counts.
class CharacterModel final : public FighterModel {
public:
    CharacterModel();
    ~CharacterModel() override;

    // Who it is

    Ref<BaseCharacterController> Character;
    bool IsPlayerCharacter = false;
    bool IsRaidMode = false;

    void SetMessagingService(IMessagingService& service) { _messagingService = &service; }
    void SetArmorResolver(Ref<ArmorDamageResolver> resolver) { _armorResolver = std::move(resolver); }
    void SetHpRegenerationHandler(Ptr<PlayerHpRegenerationHandler> handler);

    const ::game::CharacterConfig& CharacterConfig() const;
    const ::game::SquadsConfig& SquadConfig() const;

    // Life and health

    int CurrentHealth = 0;
    float LastDamageImpactPlayTime = 0;  // of the last camera shake

    /// The controller starts it, healthy.
    Event<> OnInit;
    void CallInitEvent(int health);
    /// Health was set anew, not healed.
    Event<> OnHealthInit;
    void InitHealth(int health);

    /// A blow. What armor leaves of it is taken from the health; an invulnerable character only shows it, and a dead
    /// one nothing.
    void CallReceiveDamageEvent(int damage, bool isReceiveDamage);
    void PlayDamageImpact(int damage);
    /// Without a blow.
    void LoseAllHealth();
    Event<int, int> OnDamaged;  // current and maximum health
    Event<int> OnDamageVisualize;
    /// Once for each death, before OnDead.
    Event<> OnHealthOver;
    Event<> OnDead;
    void CallOnDeadEvent() { OnDead(); }
    /// It lives again. Squad units get their health only after it.
    Event<> OnRestore;
    void CallOnRestoreEvent() { OnRestore(); }
    /// The flinching is over.
    Event<> OnDamagedOver;
    void CallDamagedOver() { OnDamagedOver(); }

    /// What it really gained.
    int RecoverHealth(int recoveryValue);
    Event<int, int> OnHealthRecovered;  // current and maximum health
    Event<int> OnHealingVisualize;
    void CallHealingVisualizeEvent(int healingValue) { OnHealingVisualize(healingValue); }
    void StartHpRegeneration();
    void StopHpRegeneration();

    /// The tool hits harder for a while.
    Event<> OnBoostToolStart;
    void CallBoostToolStartEvent() { OnBoostToolStart(); }
    Event<> OnBoostToolComplete;
    void CallBoostToolCompleteEvent() { OnBoostToolComplete(); }
    /// Its gun killed somebody.
    Event<> OnFatalShotedEvent;
    void OnFatalShoted() { OnFatalShotedEvent(); }

    // The enemies that hunt it

    bool IsHuntedByMost();
    bool IsHunted() { return _enemyHuntingRegistry.IsMaxReached(1); }
    void AddHunter(const Ref<IEnemyDamageable>& enemy) { _enemyHuntingRegistry.Add(enemy); }
    void RemoveHunter(const Ref<IEnemyDamageable>& enemy) { _enemyHuntingRegistry.Remove(enemy); }
    /// All give up.
    void ResetEnemies();

    // Walking and turning. Directions are those of the world, strengths 0..1.

    bool IsMotion = false;
    bool IsObstacleAhead = false;
    bool IsRightLegFront = true;

    /// From the joystick, with its own directions: x to the right, z up.
    Event<Vector3, float> OnPlayerInput;
    void CallPlayerInputEvent(Vector3 direction, float pressForce) { OnPlayerInput(direction, pressForce); }
    Event<> OnPlayerInputOver;
    void CallPlayerInputOverEvent() { OnPlayerInputOver(); }
    /// The joystick's direction as the camera sees it.
    Query<Vector3, Vector3> OnCameraRelativeDirectionRequest;

    /// Walks one step by the joystick, or only turns when something is in the way.
    void MoveTo(Vector3 direction, float pressForce);
    Event<Vector3, float> OnMoveTo;
    void CallMoveEvent(Vector3 direction, float pressForce) { OnMoveTo(direction, pressForce); }
    Event<float> OnMoveAnimEvent;
    void CallMoveAnimEvent(float pressForce) { OnMoveAnimEvent(pressForce); }
    Event<Vector3, float> OnRotateTo;
    void CallRotateToEvent(Vector3 direction, float pressForce) { OnRotateTo(direction, pressForce); }

    /// Where to go instead so as to get past what she only clips; zero: straight on.
    Query<Vector3, Vector3> WayPast;
    /// Whether nothing stands close ahead. Nobody there to look: blocked.
    Query<bool> IsPathFree;
    bool IsObstacleForward() const { return !IsPathFree(); }
    // Only when the way closes or opens
    Event<> OnObstacleAhead;
    void CallObstacleAheadEvent();
    Event<> OnObstacleDisappear;
    void CallObstacleDisappearEvent();

    // These keep IsMotion
    Event<> OnStartMove;
    void CallStartMoveEvent();
    Event<> OnStopMove;
    void CallStopMoveEvent();
    Event<> OnStartAttackMotion;
    void CallStartAttackingEvent();
    Event<> OnStopAttackMotion;
    void CallStopAttackEvent();
    Event<> OnMotionEnter;
    void CallMotionEnterEvent() { OnMotionEnter(); }
    Event<> OnProceedToCompleted;
    void CallProceedToCompletedEvent() { OnProceedToCompleted(); }

    /// Walks one step by the joystick while it looks at its target.
    void MoveAccordingEnemyEvent(Vector3 direction, float pressForce);
    Event<Vector3, float> OnMoveAccordingEnemy;
    void CallMoveAccordingEnemyEvent(Vector3 direction, float pressForce) {
        OnMoveAccordingEnemy(direction, pressForce);
    }

    /// It is placed there at once.
    Event<Vector3> OnSetTo;
    void CallSetToEvent(Vector3 position) { OnSetTo(position); }
    Event<Quaternion> OnRotationSet;
    void CallRotationSetEvent(Quaternion rotation) { OnRotationSet(rotation); }
    Event<Vector3> OnSmoothRotateTo;
    void CallSmoothRotateToEvent(Vector3 direction) { OnSmoothRotateTo(direction); }
    Event<Vector3> OnDialogueRotation;
    void CallDialogueRotationEvent(Vector3 target) { OnDialogueRotation(target); }
    Event<Vector3> OnPickUpWeaponRotation;
    void CallPickUpWeaponRotationEvent(Vector3 target) { OnPickUpWeaponRotation(target); }
    /// It is pushed that way.
    Event<Vector3> OnAnimForceDirection;
    void CallAnimForceDirection(Vector3 direction) { OnAnimForceDirection(direction); }

    Event<> OnStep;
    void CallStepEvent() { OnStep(); }
    Event<bool> OnRightLegFront;
    void CallRightLegFrontEvent() { OnRightLegFront(IsRightLegFront = true); }
    void CallLeftLegFrontEvent() { OnRightLegFront(IsRightLegFront = false); }

    // Targets. The model tells an enemy when it becomes a target and when it is one no longer.

    Ref<IEnemyDamageable> Target;
    Ref<IEnemyDamageable> Noticed;  // the next one
    bool IsTargetSet = false;       // since the last loss
    bool IsInAttackArea = false;    // enemies are near
    /// They are, or somebody hunts it from farther away.
    bool IsFighting() { return IsInAttackArea || IsHunted(); }

    bool IsTargetValid() const;
    /// Whether it sees that point. Nobody there to look: it does.
    Query<bool, Vector3> IsPathToEnemyFree{true};
    Event<> OnOverlapEnemy;
    void CallOverlapUpdateEvent() { OnOverlapEnemy(); }
    void CallTargetCatchedEvent(const Ref<IEnemyDamageable>& enemy);
    Event<> OnTargetCatched;
    /// It had no valid target before.
    Event<> OnShootingStateEnter;
    void CallTargetLostEvent();
    Event<> OnTargetLost;
    /// Without a word to anybody but the enemy.
    void SetLostTarget();
    void CallTargetNoticedEvent(const Ref<IEnemyDamageable>& enemy);
    /// Nobody is near any more: lets go of the noticed one, the next time of the catch, then of the target.
    void CallTargetUnnoticedEvent();
    Event<> OnTargetAim;
    void CallTargetAimEvent() { OnTargetAim(); }

    // Weapons

    bool IsRangeEnterQuick = false;  // the gun comes out at once after a melee attack

    bool IsRangeWeaponAvailable() const;
    /// Only for a gun.
    void CallChangeShootingState(bool isShooting);
    Event<bool> OnIsRangeEnterQuickChange;
    void ChangeIsRangeEnterQuick(bool isQuick) { OnIsRangeEnterQuickChange(IsRangeEnterQuick = isQuick); }
    Event<> OnChangeToMeleeAttack;
    void CallChangeToMeleeAttack() { OnChangeToMeleeAttack(); }
    Event<> OnChangeToRangeAttack;
    void CallChangeToRangeAttack() { OnChangeToRangeAttack(); }

    Event<> OnRangeAttackEnter;
    void CallRangeAttackEnterEvent();
    Event<> OnRangeAttackStateEnter;
    void CallRangeAttackStateEnterEvent() { OnRangeAttackStateEnter(); }
    /// The gun is away: some time after OnRangeAttackStateExit.
    Event<> OnRangeAttackStageExit;
    void CallRangeAttackStageExitEvent() { OnRangeAttackStageExit(); }
    Event<> OnMeleeAttackEnter;
    void CallMeleeAttackEnterEvent() { OnMeleeAttackEnter(); }
    Event<> OnMeleeAttackStateEnter;
    void CallMeleeAttackStateEnterEvent() { OnMeleeAttackStateEnter(); }
    Event<> OnMeleeAttackStateExit;
    void CallMeleeAttackStateExitEvent() { OnMeleeAttackStateExit(); }

    Event<> OnRangeWeaponActivate;
    void CallRangeWeaponActivateEvent() { OnRangeWeaponActivate(); }
    Event<> OnRangeWeaponDeactivate;
    void CallRangeWeaponDeactivateEvent() { OnRangeWeaponDeactivate(); }
    Event<> OnRangeWeaponTakeOut;
    void CallTakeOutRangeWeaponEvent() { OnRangeWeaponTakeOut(); }
    Event<> OnRangeWeaponPutDown;
    void CallPutDownRangeWeaponEvent() { OnRangeWeaponPutDown(); }
    Event<> OnMeleeWeaponActivate;
    void CallMeleeWeaponActivateEvent() { OnMeleeWeaponActivate(); }
    Event<> OnMeleeWeaponDeactivate;
    void CallMeleeWeaponDeactivateEvent() { OnMeleeWeaponDeactivate(); }
    Event<> OnMeleeWeaponHide;
    void CallHideMeleeWeapon() { OnMeleeWeaponHide(); }
    /// The tool is kept at that place while the melee weapon is in the hand.
    Event<Ref<Transform>> OnHideLootTool;
    void CallHideLootTool(const Ref<Transform>& place) { OnHideLootTool(place); }
    /// The scene in which it finds a weapon
    Event<> OnWeaponEventStart;
    void CallWeaponEventStart() { OnWeaponEventStart(); }
    Event<> OnWeaponEventOver;
    void CallWeaponEventOver() { OnWeaponEventOver(); }

    Event<> OnNextShootAnimType;
    void CallNextShootAnimType() { OnNextShootAnimType(); }
    Event<> OnAskedForSuccessAttackAction;
    void CallSuccessAttackedEvent() { OnAskedForSuccessAttackAction(); }
    Event<> OnAskedForMeleeAttackAnimStart;
    void CallMeleeAttackAnimStartEvent() { OnAskedForMeleeAttackAnimStart(); }
    Event<> OnAskedForMeleeAttackAnimStop;
    void CallMeleeAttackAnimStopEvent() { OnAskedForMeleeAttackAnimStop(); }
    Event<> OnMeleeAttackAnimEnd;
    void CallMeleeAttackAnimEndEvent() { OnMeleeAttackAnimEnd(); }
    Event<> OnMeleeAttackHitStart;
    void CallMeleeAttackHitStart() { OnMeleeAttackHitStart(); }
    Event<> OnMeleeAttackHitEnd;
    void CallMeleeAttackHitEnd() { OnMeleeAttackHitEnd(); }

    // Breaking things with the tool

    Ref<LootableController> Lootable;        // what it hits
    Ref<LootableController> SearchLootable;  // where a squad unit walks to

    Query<int> OnToolLevel;
    int GetToolLevel() const { return OnToolLevel(); }
    Event<> OnOverlapLoot;
    void CallOverlapLootEvent() { OnOverlapLoot(); }
    Event<> OnOverlapLootSearch;
    void CallOverlapLootSearchEvent() { OnOverlapLootSearch(); }
    /// Without waiting for the next regular look.
    Event<> OnOverlapLootImmediately;
    void CallOverlapLootImmediatelyEvent() { OnOverlapLootImmediately(); }

    Event<> OnLootCatched;
    void CallLootCatchedEvent(const Ref<LootableController>& lootable);
    /// Found, but the tool is too weak.
    Event<> OnLootFailedLootCaught;
    void CallLootFailedEvent(const Ref<LootableController>& lootable);
    /// Reserves a place around it.
    void CallOnLootFindEvent(const Ref<LootableController>& lootable);
    Event<> OnLootFind;
    void CallLootableLost();
    Event<> OnLootLost;
    Event<bool> OnLootOver;  // whether at once
    void CallLootOverEvent(bool isImmediately) { OnLootOver(isImmediately); }
    /// Again with every hit on nothing.
    Event<> OnLootDestroyed;
    bool CheckIsDestroyed();

    /// The tool lands on Lootable.
    void CallLootEvent();
    void LootableHitAction() { OnLootableHitAction(); }
    Event<> OnLootableHitAction;
    Event<> OnLootableDamaged;
    /// Every few hits one is critical: it has a swing of its own.
    Query<bool> IsToolCrit;
    void CallCritLootEvent();
    Event<> OnLootableCritHitAction;
    Event<> OnCritLootableDamaged;
    Event<> OnAskCritAnim;
    void AskCritAnim() { OnAskCritAnim(); }
    Event<> OnAskDisableCritAnim;
    void AskDisableCritAnim() { OnAskDisableCritAnim(); }
    Event<> OnCritHitAnimStart;
    void CallStartCritHitEvent() { OnCritHitAnimStart(); }
    Event<> OnAskResetHitInfo;
    void CallResetCritEvent();

    // The swing, as its clips tell it
    Event<> OnActivateLoot;
    void CallActivateLootEvent() { OnActivateLoot(); }
    Event<> OnDeactivateLoot;
    void CallDeactivateLootEvent() { OnDeactivateLoot(); }
    Event<> OnLootHitOver;
    void CallLootHitOverEvent() { OnLootHitOver(); }
    Event<> OnLootAnimEnd;
    void CallLootAnimEnd() { OnLootAnimEnd(); }
    Event<> OnFailStateEnter;
    void CallOnFailStateEnter() { OnFailStateEnter(); }
    Event<> OnLootableFailHitAction;
    void CallLootFailedHitEvent() { OnLootableFailHitAction(); }
    Event<> OnLootFailedOver;
    void CallLootFailedOverEvent() { OnLootFailedOver(); }

    // Squad and speech

    /// The place that a squad unit follows.
    Query<Ref<Transform>> OnAskSquadUnitTarget;
    Ref<Transform> GetSquadUnitTarget() const { return OnAskSquadUnitTarget(); }
    Event<> OnAskReleaseUnitTarget;
    void ReleaseUnitTarget() { OnAskReleaseUnitTarget(); }
    /// Where it waits to be called.
    Query<Ref<Transform>> OnAskWaitCallPoint;
    Ref<Transform> GetWaitCallUnitPoint() const { return OnAskWaitCallPoint(); }
    Event<> OnSquadCalled;
    void CallSquadActivity() { OnSquadCalled(); }
    Event<> OnSquadRelease;
    void ReleaseSquadActivity() { OnSquadRelease(); }
    Event<PlayerMonologType> OnMonologAsked;
    void CallMonologue(PlayerMonologType type) { OnMonologAsked(type); }

private:
    int MaxHealth() const;

    IMessagingService* _messagingService = nullptr;  // the hero's alone
    Ref<ArmorDamageResolver> _armorResolver;         // the hero's alone
    Ptr<PlayerHpRegenerationHandler> _hpRegenerationHandler;
    EnemyHuntingRegistry _enemyHuntingRegistry;
    Ref<LootableController> _advertisedLootable;
};

}  // namespace game
