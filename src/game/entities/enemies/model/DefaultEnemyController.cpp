/*
 * Joins an enemy's model to the world around it: colliders, registry, sounds, experience and the
 * pool. Blows come in here, are turned into a direction and a side, and go to the model, which
 * does the counting. When the model reports death, listeners are told and a timed sequence
 * flattens the body and returns it to the pool; ImmediatelyRemove takes a shorter way to the same
 * ReturnToPool. Waking prepares the model once, while enabling connects and registers the enemy
 * and starts its states.
 */
#include "game/entities/enemies/model/DefaultEnemyController.h"

#include "engine/navigation/AvoidanceAgent.h"
#include "game/audio/SoundHandler.h"
#include "game/entities/enemies/EnemyColliderResolver.h"
#include "game/entities/enemies/EnemyConfig.h"
#include "game/entities/enemies/EnemyData.h"
#include "game/entities/enemies/EnemyRegistry.h"
#include "game/entities/enemies/EnemyRemoteData.h"
#include "game/entities/enemies/model/EnemyStatusEffectHandler.h"
#include "game/entities/enemies/spawning/EnemySpawnService.h"
#include "game/entities/enemies/states/StateSwitcherEnemyView.h"
#include "game/loot/observers/SearchObservers.h"
#include "game/progression/ICharacterLevelSystem.h"
#include "game/rendering/FXPoolProvider.h"

namespace game {

DEFINE_REFLECTION(DefaultEnemyController, ControllerBase, _bodyCollider, _hitEffectPoint)
REGISTER_TYPE(DefaultEnemyController);

void DefaultEnemyController::OnControllerAwake() {
    if (!_bodyCollider) _bodyCollider = Owner().Get<Collider>();
    _rvoController = Owner().Get<AvoidanceAgent>();
    _statusEffectHandler = Owner().Get<EnemyStatusEffectHandler>();
    _stateSwitcher = Owner().Get<StateSwitcherEnemyView>();
    model.EnemyTransform = GetTransform();
    // Takes health and reach from EnemyData(), so without an earlier SetData the serialized data
    // has to be there.
    model.InitData();
    if (_statusEffectHandler) _statusEffectHandler->Init(model);
}

void DefaultEnemyController::OnControllerEnable() {
    subscriptions.Add(model.OnDead, Bind<&DefaultEnemyController::HandleDead>(this));
    subscriptions.Add(model.OnObstacleAttackActiveChanged,
                      Bind(this, [this](bool isActive) { OnObstacleAttackActiveChanged(isActive); }));
    // The model signs in and out with characters under this answer. Without it ReleaseCharacter
    // would find no self to remove and leave the hunter on the character's list.
    subscriptions.Answer(model.OnEnemyRequest, Bind(this, [this] { return Ref<IEnemyDamageable>(this); }));
    _services.ColliderResolver->Register(this, _bodyCollider);
    _services.Registry->Register(this, EnemyRegistrationScope::Scene);
    if (_rvoController) _rvoController->SetPriority(EnemyRvoPriorityCounter::Next());
    // Comes last, so that whatever the first state raises finds the subscriptions and
    // registrations in place.
    _stateSwitcher->BeginAnew();
}

void DefaultEnemyController::OnControllerDisable() {
    _services.Registry->Unregister(this);
    model.CallLostAsTargetEvent();
}

// Where it is

Vector3 DefaultEnemyController::GetPosition() const { return Owner().Transform().Position(); }
Ref<Transform> DefaultEnemyController::GetTransform() const { return Ref<Transform>(Owner().Transform()); }
// Both are asked because a dead enemy stays active until its death sequence is over.
bool DefaultEnemyController::IsAvailable() const { return !model.IsDead && Owner().IsActive(); }
Vector3 DefaultEnemyController::GetAimPosition() const {
    return GetPosition() + Vector3::Up * model.EnemyData()->AimHeight;
}
Ref<Transform> DefaultEnemyController::GetHitEffectPoint() const {
    return _hitEffectPoint ? _hitEffectPoint : GetTransform();
}
Ref<Animator> DefaultEnemyController::Animator() const {
    return Owner().GetBelow<::engine::Animator>(Inactive::Include);
}
std::string DefaultEnemyController::ObservableID() const {
    const Ref<SimpleObserverById> observer = Owner().GetAbove<SimpleObserverById>(Inactive::Include);
    return observer ? observer->ID() : std::string();
}

// Blows

void DefaultEnemyController::ApplyDamage(const DamageInfo& info) {
    if (model.IsDamageBlocked) return;
    // Known before the damage, for whoever dies of it falls and flies accordingly.
    if (info.AttackerTransform) model.LastAttacker = info.AttackerTransform;
    KeepHitDirection(info.HitDirection);
    if (info.ScaleImpact > 0) model.CallSimpleScale(info.ScaleImpact);
    model.CallReceiveDamageEvent(info.Damage, info.IsCharacter, info.IsCritical, info.CritLevel);
    const EnemyDamageReceiveConfig& config = model.EnemyConfig().EnemyDamageReceive;
    if (_services.Sounds) {
        _services.Sounds->PlayEnemyHit(config.HitSound.GetNext(), GetPosition(), config.HitSoundThreshold);
    }
    OnDamageReceived();
}

void DefaultEnemyController::KeepHitDirection(Vector3 direction) {
    const Vector3 flat = ProjectOnPlane(direction, Vector3::Up);
    // A blow straight from above, or one without direction, leaves almost nothing along the ground
    // (less than 0.01 long). The direction and side of the earlier blow then stay.
    if (flat.SqrLength() < 0.0001f) return;
    model.LastHitDirection = flat.Normalized();
    // The direction is the way the blow travels, so one that flies to the enemy's left came from
    // its right: with Right at (1, 0, 0) and a blow along (-1, 0, 0) the product is -1, and the
    // flag is true.
    model.IsRightLastHit = Dot(Owner().Transform().Right(), flat) < 0;
}

void DefaultEnemyController::Push(Vector3 direction) {
    if (model.IsDamageBlocked) return;
    const float forward = Dot(Owner().Transform().Forward(), direction);
    const float right = Dot(Owner().Transform().Right(), direction);
    // The stronger axis decides: forward 0.3 and right -0.8 give Left. With equal strength the
    // side wins.
    if (std::abs(forward) > std::abs(right)) {
        model.CallPushEvent(forward > 0 ? PushDirection::Forward : PushDirection::Backward);
    } else {
        model.CallPushEvent(right > 0 ? PushDirection::Right : PushDirection::Left);
    }
}

void DefaultEnemyController::SimplePush(Vector3 direction) {
    // Gunners are left out here, though Push still moves them to react.
    if (!model.IsDamageBlocked && !model.EnemyData()->IsRangeWeapon) model.CallSimplePush(direction);
}

void DefaultEnemyController::StartEffect(EffectFX effect, const EffectContext& context) {
    if (_statusEffectHandler) _statusEffectHandler->Apply(effect, context);
}
void DefaultEnemyController::StopEffect(EffectFX effect) {
    if (_statusEffectHandler) _statusEffectHandler->Remove(effect);
}

void DefaultEnemyController::TrySetTarget(const Ref<IDamageable>& target) {
    const Ref<IDamageableCharacter> character = Cast<IDamageableCharacter>(target);
    // Only characters provoke; an obstacle passed as target is ignored. The model may still refuse
    // while it is angry at someone else.
    if (character && !model.IsDead) model.CallProvokedEvent(character);
}

// Into the game

void DefaultEnemyController::SetData(const Ptr<EnemyData>& data) {
    model.SetData(_services.RemoteContainer->GetData(data));
}

void DefaultEnemyController::WaveAttackSpawn() { _stateSwitcher->SetState(EnemyState::SpawnAppear); }

// Out of it

void DefaultEnemyController::HandleDead() {
    // The body lies there for a while yet, and from now on its collider no longer leads to this
    // enemy.
    _services.ColliderResolver->Unregister(_bodyCollider);
    IDamageable::OnDead();
    if (_services.LevelSystem) _services.LevelSystem->SpawnExperience(model.EnemyData()->XP, GetPosition());
    OnEnemyKilled(this);
    OnDeactivateAsWaypointTarget(*this);
    if (_statusEffectHandler) _statusEffectHandler->ResetAll();
    StartDeathSequence();
}

void DefaultEnemyController::StartDeathSequence() {
    const EnemyDeathConfig& config = model.EnemyConfig().EnemyDeath;
    // Tweens of an earlier sequence must not run on, or the old timer could return the enemy to
    // the pool too early.
    _deadSequence.Kill();
    _deathReturnTween.Kill();
    if (_services.Sounds) {
        _services.Sounds->PlayEnemyDeath(config.DeathSound.GetNext(), GetPosition(), config.DeathSoundThreshold);
    }
    PooledVfxSpawner::Play(config.DeathParticles, GetPosition(), {});
    _deathReturnTween =
        DelayedCall(config.DeathDisappearDelay, Bind<&DefaultEnemyController::ReturnToPool>(this)).SetUnscaled();
    // With a delay of 2 seconds the body lies for 1, then shrinks to a tenth of its height during
    // the other, and is flat when the return is due.
    const float half = config.DeathDisappearDelay / 2;
    _deadSequence = Tween::ScaleY(GetTransform(), 0.1f, half).SetDelay(half);
}

void DefaultEnemyController::ReturnToPool() {
    _deadSequence.Kill();
    // ImmediatelyRemove can come in the middle of the death sequence; a timer left running would
    // return the enemy a second time.
    _deathReturnTween.Kill();
    // The death sequence has flattened the body, and the next life needs its full height.
    Owner().Transform().SetLocalScale(Vector3::One);
    // Runs while the enemy is still active and its listeners are attached, so OnRestore and the
    // signing out reach them. It also begins the new life: whoever hears OnDespawned finds IsDead
    // false and full health.
    model.Restore();
    Deactivate();
    OnDespawned(this);
    // After OnDespawned, which would otherwise reach nobody, and before the return, so that the
    // next user of this enemy doesn't inherit old listeners. A new event on this controller that
    // outsiders follow for one life belongs in this list too.
    ForgetListeners();
    _services.SpawnService->Return(*this);
}

void DefaultEnemyController::ForgetListeners() {
    IDamageable::OnDead.Clear();
    OnDamageReceived.Clear();
    OnEnemyKilled.Clear();
    OnDespawned.Clear();
    OnObstacleAttackActiveChanged.Clear();
    OnDeactivateAsWaypointTarget.Clear();
}

void DefaultEnemyController::ImmediatelyRemove() {
    _services.ColliderResolver->Unregister(_bodyCollider);
    // An enemy that is already dying has told this in HandleDead, so the kill isn't reported
    // twice. Experience, death sound and particles are left out on this way.
    if (!IsDead()) OnEnemyKilled(this);
    if (_statusEffectHandler) _statusEffectHandler->ResetAll();
    ReturnToPool();
}

}  // namespace game
