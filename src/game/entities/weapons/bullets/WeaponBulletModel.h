#pragma once

#include "game/audio/AudioData.h"
#include "game/core/BaseController.h"
#include "game/entities/weapons/IDamageable.h"
#include "game/entities/weapons/shots/BulletContactResolver.h"

namespace game {

class IBulletDamageApplier;
class IEnemyRegistry;

/// How a kind of bullet flies and sounds.
class WeaponBulletData final : public Asset {
public:
    float LifeTimeOverDelay = 0;        // seconds that it stays where it stopped, for its effects
    float DurationPerDistanceUnit = 0;  // seconds for a metre
    Ease Curve = Ease::Linear;
    float Distance = 0;  // of one flight
    AudioDataBundle BodyHitAudioData;
    AudioDataBundle ObjectsHitAudioData;
    DECLARE_REFLECTION(WeaponBulletData)
};

/// What a bullet needs to know whom it touches. Whoever shoots asks for it.
struct BulletServices : Dependencies {
    Optional<SoundHandler> Sounds;
    Optional<EnemyColliderResolver> Colliders;
    Optional<IEnemyRegistry> Enemies;
};

/// All about one shot. A bullet comes back from its pool with a new one.
struct BulletShot {
    DamageInfo Hit = {};  // without its direction
    float PushForce = 0;
    bool IsMultiply = false;                                      // double damage
    Ref<IDamageable> Shooter = {};                                // whom those hunt who are hit
    std::shared_ptr<IBulletDamageApplier> DamageApplier = {};     // of the hero's gun; else it hurts as it is
    std::unique_ptr<BulletContactResolver> ContactResolver = {};  // none: it stops at the first it hits
    // Told to the shooter, who may be gone.
    Delegate<void()> OnHit = {};
    Delegate<void()> OnKill = {};
};

class WeaponBulletModel final : public BaseModel {
public:
    Ptr<WeaponBulletData> Data;
    BulletServices Services;
    BulletShot Shot;
    Vector3 MuzzlePosition;
    bool IsInteractable = false;  // from the shot until it stops

    Event<Vector3> OnFire;
    /// It flies on from where it is, to another enemy.
    Event<Vector3> OnUpdateMovementDirection;
    /// A flight has begun: look around at once, the bullet may begin within somebody.
    Event<> OnTriggerActivate;
    /// It was a living thing, with the place where hits show.
    Event<Ref<Transform>> OnEnemyVFXRequested;
    Event<> OnObstacleVFXRequested;
    /// It lies where it hit.
    Event<> OnBulletStopped;
    /// It goes back to its pool.
    Event<> OnLifeTimeOver;

    void CallFireEvent(Vector3 direction);
    void CallObstacleHitEvent();
    void CallBulletStoppedEvent();
    void CallLifeTimeOver();
    DECLARE_REFLECTION(WeaponBulletModel, BaseModel)
};

using WeaponBulletView = Initiable<WeaponBulletModel>;

}  // namespace game
