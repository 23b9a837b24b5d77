/*
 * Gives each settings block of EnemyConfig its list of reflected fields, and registers EnemyConfig
 * itself. The small blocks come first and the last list names them as members, so the values form
 * a tree with one asset at its root. Nothing is computed here: the values are applied by those who
 * read them, as EnemyData does with Motion.AttackSpeed.
 */
#include "game/entities/enemies/EnemyConfig.h"

namespace game {

// These lists are kept by hand, apart from the declarations in the header: whoever adds, renames
// or removes a field there has to change its list here too. Only EnemyConfig is registered, since
// the other blocks live inside it by value and aren't assets of their own. A number that nobody
// sets stays at zero, and a curve at Ease::Unset.
DEFINE_REFLECTION(GeneralEnemyBlock, NoBase, EnemyLayer, SpawnDelayRandomRange, DelayBeforePhysicsDeactivation)
DEFINE_REFLECTION(EnemyOverlapConfig, NoBase, Layer)
DEFINE_REFLECTION(EnemyTargetDeterminationConfig, NoBase, DeterminationLayer, Radius, Offset)
DEFINE_REFLECTION(EnemyDamageReceiveConfig, NoBase, DamageDelay, DamageSpeedCoef, HighlightIntension, HighlightDuration,
                  ScaleAnim, HighlightCurve, DamageLayerWeight, DamageLayerFadeOutDuration, HitSound, HitSoundThreshold)
DEFINE_REFLECTION(EnemyDeathConfig, NoBase, DeathDisappearDelay, DeathSound, DeathSoundThreshold, DeathParticles)
DEFINE_REFLECTION(EnemySpawnConfig, NoBase, SpawnVfx, SpawnVfxOffset)
DEFINE_REFLECTION(EnemyPredictorConfig, NoBase, FencePredictionLayer, FencePredictionRadius, Offset,
                  PathToCharacterLayers, HedgeLayer)
DEFINE_REFLECTION(EnemyDamageVisualizingConfig, NoBase, QueueCapacity, DefaultScale, DefaultCritScale,
                  MessageDefaultColor, MessageCritColor, StartRotationRange, StartScaleCoef, CritScaleCoef,
                  StartXOffset, StartYOffset, AnimationDuration, FromToYText, MoveAnimationDuration,
                  CritAnimationDuration, AnimationCurve, CritAnimationCurve, AnimationRotationMode, DisappearDuration,
                  DisappearCurve)
DEFINE_REFLECTION(EnemyHealthBarConfig, NoBase, HealthUpdateDuration, HealthUpdateCurve, DamageUpdateDelay,
                  DamageUpdateDuration, DamageUpdateCurve)
DEFINE_REFLECTION(EnemyTileConfig, NoBase, EnemyAttackTileRadius, GroundLayer, YOffset, TileSegmentCount, HitPower,
                  HitDuration, HitCurve)
DEFINE_REFLECTION(EnemyMotionBlock, NoBase, TargetRotationDuration, TargetRotationCurve, AwaitZOffset,
                  AwaitXRangeOffset, SpeedUpBlendLerp, SpeedDownBlendLerp, VelocitySmoothingSpeed,
                  MaxSpeedChangeDuration, MaxSpeedChangeEase, AttackSpeed, DefaultSpeed, SpeedJitter, PreAttackJitter)
DEFINE_REFLECTION(EnemyCombatBlock, NoBase, HitScale, PlayerHitScale, LayerRangeAttack, RangeAttackDistanceCoeficient,
                  AttackBlendValue, RangeAttackExitDelay, AnimationLayerChangeDuration, AnimationLayerChangeEase,
                  EnemyDamageImpactReloadTime, FatalEnemyHitPushForce)
DEFINE_REFLECTION(EnemyConfig, NoBase, General, Overlap, TargetDetermination, EnemyDamageReceive, EnemyDeath,
                  TowerDefenseRaidSpawn, Predictor, DamageVisualizing, HealthBar, Tile, Motion, Combat)
REGISTER_TYPE(EnemyConfig);

}  // namespace game
