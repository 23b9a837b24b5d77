#pragma once

#include "engine/animation/AnimationSet.h"
#include "game/audio/AudioData.h"

// What all enemies have in common. Health, speed and damage of a kind are in its own data.

namespace game {

struct GeneralEnemyBlock {
    LayerMask EnemyLayer;
    float SpawnDelayRandomRange = 0;  // a group's delay varies by so much to both sides
    float DelayBeforePhysicsDeactivation = 0;
    DECLARE_REFLECTION(GeneralEnemyBlock)
};

/// The search for somebody to attack.
struct EnemyOverlapConfig {
    ::engine::LayerMask Layer;
    DECLARE_REFLECTION(EnemyOverlapConfig)
};

/// The search for obstacles in the way, which enemies attack too.
struct EnemyTargetDeterminationConfig {
    LayerMask DeterminationLayer;
    float Radius = 0;
    Vector3 Offset;
    DECLARE_REFLECTION(EnemyTargetDeterminationConfig)
};

struct EnemyDamageReceiveConfig {
    float DamageDelay = 0;  // how long a hit slows it down
    float DamageSpeedCoef = 0;
    float HighlightIntension = 0;
    float HighlightDuration = 0;
    AnimationSet ScaleAnim;
    Ease HighlightCurve = Ease::Unset;
    float DamageLayerWeight = 0;
    float DamageLayerFadeOutDuration = 0;
    AudioDataBundle HitSound;
    float HitSoundThreshold = 0;  // least time between two such sounds of all enemies
    DECLARE_REFLECTION(EnemyDamageReceiveConfig)
};

struct EnemyDeathConfig {
    float DeathDisappearDelay = 0;
    AudioDataBundle DeathSound;
    float DeathSoundThreshold = 0;
    Ptr<ParticleSystem> DeathParticles;
    DECLARE_REFLECTION(EnemyDeathConfig)
};

struct EnemySpawnConfig {
    Ptr<ParticleSystem> SpawnVfx;
    Vector3 SpawnVfxOffset;
    DECLARE_REFLECTION(EnemySpawnConfig)
};

struct EnemyPredictorConfig {
    LayerMask FencePredictionLayer;
    float FencePredictionRadius = 0;
    Vector3 Offset;  // where an enemy looks from: as high as the hero does, or one of them sees the other alone
    LayerMask PathToCharacterLayers;
    LayerMask HedgeLayer;  // lets enemies pass, but not the hero
    DECLARE_REFLECTION(EnemyPredictorConfig)
};

/// The floating numbers: they pop up tilted, rise and fade. Two values are a range from which each draws its own.
struct EnemyDamageVisualizingConfig {
    int QueueCapacity = 0;  // numbers at one time; then the oldest is used again
    float DefaultScale = 0;
    float DefaultCritScale = 0;
    Color MessageDefaultColor = Color::Clear;
    Color MessageCritColor = Color::Clear;
    float StartRotationRange = 0;
    float StartScaleCoef = 0;
    float CritScaleCoef = 0;
    Vector2 StartXOffset;
    Vector2 StartYOffset;
    float AnimationDuration = 0;
    Vector2 FromToYText;
    float MoveAnimationDuration = 0;
    float CritAnimationDuration = 0;
    Ease AnimationCurve = Ease::Unset;
    Ease CritAnimationCurve = Ease::Unset;
    RotateMode AnimationRotationMode = RotateMode::Fast;
    float DisappearDuration = 0;
    Ease DisappearCurve = Ease::Unset;
    DECLARE_REFLECTION(EnemyDamageVisualizingConfig)
};

struct EnemyHealthBarConfig {
    float HealthUpdateDuration = 0;
    Ease HealthUpdateCurve = Ease::Unset;
    float DamageUpdateDelay = 0;  // what was lost stays visible for so long
    float DamageUpdateDuration = 0;
    Ease DamageUpdateCurve = Ease::Unset;
    DECLARE_REFLECTION(EnemyHealthBarConfig)
};

/// The ring on the ground around an enemy.
struct EnemyTileConfig {
    float EnemyAttackTileRadius = 0;
    LayerMask GroundLayer;
    float YOffset = 0;
    float TileSegmentCount = 0;
    float HitPower = 0;
    float HitDuration = 0;
    Ease HitCurve = Ease::Unset;
    DECLARE_REFLECTION(EnemyTileConfig)
};

struct EnemyMotionBlock {
    float TargetRotationDuration = 0;
    Ease TargetRotationCurve = Ease::Unset;
    float AwaitZOffset = 0;  // how far from its target it waits for its turn
    float AwaitXRangeOffset = 0;
    float SpeedUpBlendLerp = 0;  // how quickly the animation follows, 1/s
    float SpeedDownBlendLerp = 0;
    float VelocitySmoothingSpeed = 0;
    float MaxSpeedChangeDuration = 0;
    Ease MaxSpeedChangeEase = Ease::Unset;
    Vector2 AttackSpeed;  // the first is the speed of enemies with guns
    Vector2 DefaultSpeed;
    float SpeedJitter = 0;      // part of its speed by which each one differs
    float PreAttackJitter = 0;  // up to so many seconds before a blow
    DECLARE_REFLECTION(EnemyMotionBlock)
};

struct EnemyCombatBlock {
    float HitScale = 0;        // from which a squad unit that was hit springs back
    float PlayerHitScale = 0;  // and the hero
    LayerMask LayerRangeAttack;
    float RangeAttackDistanceCoeficient = 0;  // of a gun's reach, from which it shoots
    float AttackBlendValue = 0;
    float RangeAttackExitDelay = 0;
    float AnimationLayerChangeDuration = 0;
    Ease AnimationLayerChangeEase = Ease::Unset;
    float EnemyDamageImpactReloadTime = 0;
    float FatalEnemyHitPushForce = 0;
    DECLARE_REFLECTION(EnemyCombatBlock)
};

class EnemyConfig final : public Asset {
public:
    GeneralEnemyBlock General;
    EnemyOverlapConfig Overlap;
    EnemyTargetDeterminationConfig TargetDetermination;
    EnemyDamageReceiveConfig EnemyDamageReceive;
    EnemyDeathConfig EnemyDeath;
    EnemySpawnConfig TowerDefenseRaidSpawn;
    EnemyPredictorConfig Predictor;
    EnemyDamageVisualizingConfig DamageVisualizing;
    EnemyHealthBarConfig HealthBar;
    EnemyTileConfig Tile;
    EnemyMotionBlock Motion;
    EnemyCombatBlock Combat;
    DECLARE_REFLECTION(EnemyConfig)
};

}  // namespace game
