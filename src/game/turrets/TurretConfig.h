#pragma once

#include "game/audio/AudioData.h"
#include "game/economy/stats/StatsRegistry.h"

namespace game {

/// Where it looks for targets.
struct TurretOverlapConfig {
    LayerMask TargetLayer;
    Vector3 Offset;       // of the centre, along the world's axes
    float BlindZone = 0;  // who is nearer than this isn't chosen
    REFLECT(TurretOverlapConfig, TargetLayer, Offset, BlindZone)
};

struct TurretProjectileConfig {
    Ptr<SceneObject> BulletPrefab;  // with a WeaponBulletController
    float PushForce = 0.1f;
    float ScaleImpact = 1.08f;
    DECLARE_REFLECTION(TurretProjectileConfig)
};

struct TurretReloadConfig {
    int AmmoWastePerAttack = 1;
    float ReloadStartDelay = 0;  // seconds on top of the reload itself
    float IdleRefillDelay = 2;   // seconds of rest, after which a used magazine is full again
    REFLECT(TurretReloadConfig, AmmoWastePerAttack, ReloadStartDelay, IdleRefillDelay)
};

/// All in degrees.
struct TurretRotationConfig {
    float RotationSpeed = 90;  // per second
    Vector3 TargetOffset;      // metres, from where the target wants to be aimed at
    float AimThresholdDegrees = 5;
    float VerticalLimitDegrees = 45;
    REFLECT(TurretRotationConfig, RotationSpeed, TargetOffset, AimThresholdDegrees, VerticalLimitDegrees)
};

enum class TurretAttackSoundMode { ProjectileSequence = 1, ZoneLoop = 2 };
REFLECT_ENUM(TurretAttackSoundMode, ProjectileSequence, ZoneLoop);

struct TurretAudioConfig {
    TurretAttackSoundMode AttackSoundMode = TurretAttackSoundMode::ProjectileSequence;
    AudioDataBundle ProjectileShotSounds;  // one a bullet
    Ptr<AudioData> ZoneLoopShotSound;      // for as long as it attacks
    Ptr<AudioData> ReloadSound;
    REFLECT(TurretAudioConfig, AttackSoundMode, ProjectileShotSounds, ZoneLoopShotSound, ReloadSound)
};

/// How a kind of turret fights. Upgrades change its stats, and nothing else.
class TurretConfig final : public Asset {
public:
    std::vector<StatData> Stats;
    TurretOverlapConfig Overlap;
    TurretProjectileConfig Projectile;
    std::optional<TurretReloadConfig> Reload;  // without it the magazine never gets empty
    TurretRotationConfig Rotation;
    TurretAudioConfig Audio;
    DECLARE_REFLECTION(TurretConfig)
};

}  // namespace game
