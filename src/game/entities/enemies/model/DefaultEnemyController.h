#pragma once

#include "game/entities/enemies/IEnemyDamageable.h"
#include "game/entities/enemies/model/GeneralEnemyView.h"
#include "game/entities/weapons/ITurretTarget.h"
#include "game/loot/SourceInterfaces.h"

namespace game {

class EnemySpawnService;
class EnemyStatusEffectHandler;
class ICharacterLevelSystem;
class IEnemyRegistry;
class IEnemyRemoteContainer;
class StateSwitcherEnemyView;

/// An enemy that moves, as the rest of the game meets it: weapons hurt and push it, characters choose it, spawners send
/// it into the game. What happens then is up to its states and views, which follow its model. Once dead it lies for a
/// while, and goes back to its pool.
class DefaultEnemyController final : public BaseController<BaseEnemyModel, GeneralEnemyView>,
                                     public IEnemyDamageable,
                                     public IObstacleAttacker,
                                     public IIdObservable,
                                     public ITurretTarget {
public:
    struct Services : Dependencies {
        Ref<EnemyColliderResolver> ColliderResolver;
        Ref<EnemySpawnService> SpawnService;
        Ref<IEnemyRegistry> Registry;
        Ref<IEnemyRemoteContainer> RemoteContainer;
        Optional<ICharacterLevelSystem> LevelSystem;
        Optional<SoundHandler> Sounds;
    };
    void Construct(Services services) { _services = std::move(services); }

    BaseEnemyModel& Model() { return model; }

    // IEnemyDamageable
    bool IsDead() const override { return model.IsDead; }
    Vector3 GetPosition() const override;
    Ref<Transform> GetTransform() const override;
    void ApplyDamage(const DamageInfo& info) override;
    void SimpleScale(float strength) override { model.CallSimpleScale(strength); }
    Ptr<IEnemyData> Data() const override { return model.EnemyData(); }
    bool IsAvailable() const override;
    bool IsActivated() const override { return model.IsOverlapActivated; }
    void SetOverlapActivated(bool isActivated) override { model.IsOverlapActivated = isActivated; }
    bool IsHunting() const override { return model.HuntedCharacter() && model.IsTargetAlive(); }
    bool IsDamageBlocked() const override { return model.IsDamageBlocked; }
    Ref<AimTargetPoint> GetTargetPoint() const override { return model.OnAimTargetPointRequest(); }
    Vector3 GetAimPosition() const override;
    Vector3 GetAimVelocity() const override { return model.OnEnemyVelocityRequest(); }
    Ref<Transform> GetHitEffectPoint() const override;
    void Push(Vector3 direction) override;
    void SimplePush(Vector3 direction) override;
    void StartEffect(EffectFX effect, const EffectContext& context) override;
    void StopEffect(EffectFX effect) override;
    void SetAsTarget() override { model.CallSetAsTargetEvent(); }
    void Noticed() override { model.CallNoticedEvent(); }
    void LostAsTarget() override { model.CallLostAsTargetEvent(); }
    void TrySetTarget(const Ref<IDamageable>& target) override;
    void AttackRelease() override { model.CallAttackReleaseEvent(); }

    // A life begins. EnemySpawnService::Send does these in their order.
    void SetData(const Ptr<EnemyData>& data);
    void ResetHealth() { model.ResetHealth(); }
    void ResetDamage() { model.CallResetWeaponDamage(); }
    void SetAt(Vector3 position, Vector3 direction) { model.CallSetAtEvent(position, direction); }

    // What it does first is up to whoever sends it.
    void SetAppearType(EnemyAppearType type) { model.AppearType = type; }
    /// Comes out and walks the scene's paths.
    void WaveAttackSpawn();
    /// Guards that point.
    void ZoneIdle(const Ref<Transform>& point) { model.CallZoneIdleEvent(point); }
    /// Comes out, and walks to the point that it guards.
    void ZoneAppear(const Ref<Transform>& point) { model.CallZoneAppearEvent(point); }

    bool IsObstacleAttackActive() const override { return model.IsObstacleAttackActive; }
    /// That of an observer on it or above it.
    std::string ObservableID() const override;
    Ref<::engine::Animator> Animator() const;

    /// A blow that kills is harder.
    bool IsCurrentHp() const { return model.CurrentHealth() > 0; }
    void CallForcePlayerAnim(Vector3 direction) { model.CallForcePlayerAnim(direction); }
    /// Puts a living one away, without death and experience.
    void ImmediatelyRemove();

    DECLARE_REFLECTION(DefaultEnemyController, ControllerBase)

protected:
    void OnControllerAwake() override;
    void OnControllerEnable() override;
    void OnControllerDisable() override;

private:
    void HandleDead();
    void StartDeathSequence();
    void ReturnToPool();
    void ForgetListeners();
    void KeepHitDirection(Vector3 direction);

    Services _services;
    Optional<Collider> _bodyCollider;
    Ref<AvoidanceAgent> _rvoController;
    Ref<Transform> _hitEffectPoint;
    Ref<EnemyStatusEffectHandler> _statusEffectHandler;
    Ref<StateSwitcherEnemyView> _stateSwitcher;
    Tween _deadSequence;
    Tween _deathReturnTween;
};

}  // namespace game
