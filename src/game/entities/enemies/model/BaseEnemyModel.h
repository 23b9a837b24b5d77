#pragma once

#include "game/core/Throttle.h"
#include "game/entities/enemies/IEnemyData.h"
#include "game/entities/enemies/model/EnemyAppearType.h"
#include "game/entities/weapons/FighterModel.h"
#include "game/entities/weapons/IObstacle.h"

namespace game {

class AimTargetPoint;
class EnemyConfig;

/// The side from which a blow makes an enemy stagger, as its clips are numbered.
enum class PushDirection { Forward = 0, Backward = 1, Left = 2, Right = 3 };

/// The one channel between the parts of an enemy: its controller, states and views never call each other. Who wants
/// something calls an operation, which changes the data and raises an event; who is concerned follows that event.
/// Operations without a comment only raise the event above them.
///
/// Enemies come back from a pool, so a model has many lives. Each begins with OnInit.
class BaseEnemyModel final : public FighterModel {
public:
    ~BaseEnemyModel() override;

    // Who it is

    bool IsDebug = false;
    Ref<Transform> EnemyTransform;
    /// As it counts in this run. None before the first SetData.
    const Ptr<IEnemyData>& EnemyData() const { return _runtimeEnemyData ? _runtimeEnemyData : _serializedEnemyData; }
    void SetData(Ptr<IEnemyData> data);
    static const ::game::EnemyConfig& EnemyConfig();
    Query<Ref<IEnemyDamageable>> OnEnemyRequest;

    // Its lives

    /// A new life begins, healthy and without a target.
    Event<> OnInit;
    void InitData();
    /// It is put away: the last moment of the old life. OnInit follows.
    Event<> OnRestore;
    void Restore();

    bool IsDead = false;
    /// First the death itself, then the side to which it falls.
    Event<> OnDead;
    Event<> OnDeadFromLeft;
    Event<> OnDeadFromRight;
    void CallDeadEvent();

    // Health and blows

    bool IsDamageBlocked = false;  // nothing hurts, pushes or finds it
    bool IsRightLastHit = false;
    Vector3 LastHitDirection;  // along the ground, length 1; zero: from nowhere
    Ref<Transform> LastAttacker;

    int CurrentHealth() const { return _currentHealth; }
    void ResetHealth();
    Event<> OnHealthInit;
    Event<int, int> OnHealthUpdate;  // most, left
    Event<> OnHealthOver;
    Event<int, bool, int> OnDamageVisualize;  // damage, whether critical, of which level
    /// It reacts, but not to each of many hits.
    Event<> OnDamaged;
    /// Takes the damage and tells it in that order. What the hero deals counts in full, all other goes through boosts.
    void CallReceiveDamageEvent(int damage, bool isCharacter, bool isCritical, int critLevel);
    Event<> OnDamagedOver;
    void CallDamagedOverEvent() { OnDamagedOver(); }
    Event<PushDirection> OnPush;
    void CallPushEvent(PushDirection direction) { OnPush(direction); }
    Event<Vector3> OnSimplePush;
    void CallSimplePush(Vector3 direction) { OnSimplePush(direction); }

    // What it means to a character

    Event<> OnSetAsTarget;
    void CallSetAsTargetEvent() { OnSetAsTarget(); }
    Event<> OnNoticed;
    void CallNoticedEvent() { OnNoticed(); }
    Event<> OnLostAsTarget;
    void CallLostAsTargetEvent() { OnLostAsTarget(); }

    // What it is after: a character or an obstacle

    Ref<IDamageable> Target;
    /// Who died or is gone counts as none.
    bool IsTargetAlive() const { return Target && !Target->IsDead(); }
    /// None while it is after an obstacle.
    Ref<IDamageableCharacter> HuntedCharacter() const { return Cast<IDamageableCharacter>(Target); }
    bool IsOverlapActivated = true;  // it looks for characters, and they for it
    float EndAttackDistance = 0;     // from here it strikes
    void RefreshEndAttackDistance();
    /// How far its gun reaches.
    Query<float> AttackRadius{2};

    // Orders to look around
    Event<> OnCharacterOverlap;
    void CallCharacterOverlapEvent() { OnCharacterOverlap(); }
    Event<> OnCharacterWaveOverlap;
    void CallCharacterWaveOverlapEvent() { OnCharacterWaveOverlap(); }
    Event<> OnObstacleOverlap;
    void CallObstacleOverlapEvent() { OnObstacleOverlap(); }
    Event<> OnNearFenceOverlap;
    void CallNearFenceOverlapEvent() { OnNearFenceOverlap(); }

    /// It hunts this character from now on, and signs in with it.
    Event<Ref<IDamageableCharacter>> OnCharacterCatched;
    void CallCharacterCatchedEvent(const Ref<IDamageableCharacter>& character);
    /// Who is hurt comes for whoever did it, also from out of sight. Many at once don't make it run to and fro.
    void CallProvokedEvent(const Ref<IDamageableCharacter>& character);
    bool IsAngry() const;
    /// It gives up, and has no target afterwards.
    Event<> OnTargetLost;
    void CallCharacterLostEvent();
    /// The character shook it off, and may be hunted again.
    Event<> OnAttackRelease;
    void CallAttackReleaseEvent();
    Event<> OnTargetDeterminated;
    void CallTargetDeterminatedEvent(const Ref<IDamageable>& obstacle);
    /// An obstacle without a free place: it keeps nobody from going on or from hunting a character.
    Event<> OnNullTargetDeterminated;
    void CallNullTargetDeterminatedEvent(const Ref<IDamageable>& obstacle);
    /// There is no obstacle near any more: the one at which it found no place is behind it.
    void ForgetFullObstacle();

    /// Its place at the obstacle that it attacks. It is given back with the obstacle, the life or the target.
    const std::optional<Vector3>& ClaimedAttackPoint() const { return _claimedAttackPoint; }
    void ClaimAttackPoint(const Ref<IObstacle>& obstacle);
    void ReleaseAttackPoint();

    bool IsObstacleAttackActive = false;
    Event<bool> OnObstacleAttackActiveChanged;
    void CallObstacleAttackStateChangedEvent(bool isActive);

    // Moving

    float Distance = 0;            // to the target or the end of the way, as measured last
    bool IsPathCompleted = false;  // the path on which it came
    void SetPathAsCompleted() { IsPathCompleted = true; }

    Event<> OnStartMotion;
    void CallStartMotionEvent() { OnStartMotion(); }
    Event<> OnStopMotion;
    void CallStopMoveEvent() { OnStopMotion(); }
    Event<Vector3> OnMoveTo;
    void CallMoveToEvent(Vector3 place) { OnMoveTo(place); }
    Event<> OnDynamicMoveStart;
    void CallStartDynamicMoveEvent() { OnDynamicMoveStart(); }
    Event<Vector3> OnAttackPlaceChoice;
    void CallAttackPlaceChoiceEvent(Vector3 place) { OnAttackPlaceChoice(place); }
    /// Place and direction.
    Event<Vector3, Vector3> OnSetAt;
    void CallSetAtEvent(Vector3 place, Vector3 direction) { OnSetAt(place, direction); }

    Query<Vector3> OnEnemyPositionRequest;
    Query<Vector3> OnEnemyVelocityRequest;
    Query<Ref<AimTargetPoint>> OnAimTargetPointRequest;
    Query<bool> IsTargetReached;
    Query<bool> IsWaypointReached;
    Query<bool> IsPathfindingActive{true};

    /// Where it walks slower, for a while.
    bool IsSlowDown = false;
    Event<float> OnSlowDownStart;
    void CallSlowDownStartEvent(float speedCoef);
    Event<> OnSlowDownStop;
    void CallSlowDownStopEvent();

    // Coming into the game

    EnemyAppearType AppearType = EnemyAppearType::Wall;
    bool IsGuard = false;      // else it came along a path
    Ref<Transform> ZonePoint;  // the guard's place
    Event<> OnZoneIdle;
    void CallZoneIdleEvent(const Ref<Transform>& point);
    Event<> OnZoneAppear;
    void CallZoneAppearEvent(const Ref<Transform>& point);
    Event<> OnAppear;
    void CallAppearEvent() { OnAppear(); }
    Event<> OnAppeared;
    void CallAppearedEvent() { OnAppeared(); }
    Event<> OnDefaultLayerSet;
    void CallDefaultLayerSetEvent() { OnDefaultLayerSet(); }
    Event<> OnEnemyLayerSet;
    void CallEnemyLayerSetEvent() { OnEnemyLayerSet(); }

    // Waiting in a wave
    Event<> OnWaveAttackSpawn;
    void CallWaveAttackSpawnEvent() { OnWaveAttackSpawn(); }
    Event<> OnWaveAwaitSpawn;
    void CallWaveAwaitSpawnEvent() { OnWaveAwaitSpawn(); }
    Event<> OnAwaitPositionSet;
    void CallAwaitPositionSetEvent() { OnAwaitPositionSet(); }
    Event<> OnAwaitSeekingStart;
    void CallAwaitSeekingStartEvent() { OnAwaitSeekingStart(); }
    Event<> OnAwaitSeekingComplete;
    void CallAwaitSeekingCompleteEvent() { OnAwaitSeekingComplete(); }
    Event<> OnAwaitTargetSeeked;
    void CallAwaitTargetSeekedEvent() { OnAwaitTargetSeeked(); }

    // Over a fence
    Event<> OnFenceScan;
    Event<> OnFenceExist;
    void CallFenceExistEvent() { OnFenceExist(); }
    Event<> OnFenceNotExist;
    /// Where nobody looks for fences there are none.
    void CallFenceScanEvent();
    Event<> OnMotionToFence;
    void CallMotionToFenceEvent() { OnMotionToFence(); }
    Event<> OnClimbFence;
    void CallClimbFenceEvent() { OnClimbFence(); }
    Event<> OnClimbFenceOver;
    void CallClimbFenceOverEvent() { OnClimbFenceOver(); }

    // Attacking

    bool IsAttacking = false;  // in this moment, whomever
    Event<> OnEnemyAttackStart;
    void CallEnemyAttackStartEvent() { OnEnemyAttackStart(); }
    Event<> OnTargetRotate;
    void CallTargetRotateEvent() { OnTargetRotate(); }
    /// It swings, and goes on by itself until it walks.
    Event<> OnTargetMeleeAttack;
    void CallTargetMeleeAttackEvent() { OnTargetMeleeAttack(); }
    /// Between the two its weapon hits what it touches.
    Event<> OnMeleeAttackHitStart;
    void CallEnemyMeleeHitStartEvent() { OnMeleeAttackHitStart(); }
    Event<> OnMeleeAttackHitEnd;
    void CallEnemyMeleeHitEndEvent() { OnMeleeAttackHitEnd(); }
    /// One swing is over.
    Event<> OnCharacterAttackComplete;
    void CallCharacterAttackCompleteEvent() { OnCharacterAttackComplete(); }
    Event<> OnCharacterAttackStop;
    void CallCharacterAttackStopEvent() { OnCharacterAttackStop(); }
    Event<> OnTargetAttackOver;
    void CallTargetAttackOverEvent() { OnTargetAttackOver(); }
    /// A boss that can't be fought yet strikes the ground before her.
    Event<Vector3> OnForcePlayerAnimation;
    void CallForcePlayerAnim(Vector3 direction) { OnForcePlayerAnimation(direction); }

    // Weapons

    void CallChangeShootingState(bool canShoot) { CanShoot = canShoot; }
    Event<> ResetWeaponDamage;
    void CallResetWeaponDamage() { ResetWeaponDamage(); }
    Event<> OnWeaponActivate;
    void CallWeaponActivateEvent() { OnWeaponActivate(); }
    Event<> OnWeaponDeactivate;
    void CallWeaponDeactivateEvent() { OnWeaponDeactivate(); }
    Event<> OnRangeAttackEnter;
    void CallRangeAttackEnterEvent() { OnRangeAttackEnter(); }
    Event<> OnRangeWeaponTakeOut;
    /// Only with a gun.
    void CallTakeOutRangeWeaponEvent();
    Event<> OnRangeWeaponTakeDown;
    void CallTakeDownRangeWeaponEvent() { OnRangeWeaponTakeDown(); }

private:
    /// Signs out with the character that it hunts. The target stays.
    void ReleaseCharacter();
    /// Another target than the obstacle at which it has a place: the place is free again.
    void SetTarget(const Ref<IDamageable>& target);

    Ptr<IEnemyData> _runtimeEnemyData;
    Ptr<IEnemyData> _serializedEnemyData;  // of one that a scene holds by itself
    int _currentHealth = 0;
    int _maxHealth = 0;
    Ref<IObstacle> _claimedObstacle;
    std::optional<Vector3> _claimedAttackPoint;
    float _angryUntil = 0;
    Throttle _reactions;

    DECLARE_REFLECTION(BaseEnemyModel, FighterModel)
};

}  // namespace game
