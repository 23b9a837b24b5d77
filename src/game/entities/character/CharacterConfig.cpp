/*
 * Lists the fields of the hero's tuning for reflection, one block at a time, and then the
 * CharacterConfig asset that holds the blocks as members. Apart from that there is only one piece
 * of logic, which sets the running speed and the speed that the animation measures itself against
 * together, so that they stay in step.
 */
#include "game/entities/character/CharacterConfig.h"

namespace game {

// The names have to match the members in the header letter by letter, odd spellings included. A
// field added there needs its entry here too, or reflection isn't told of it.
DEFINE_REFLECTION(CharacterAttributesConfig, NoBase, Health, RecoveryValue, DelayPerRecovery, MaxHunters)
DEFINE_REFLECTION(CharacterMotionConfig, NoBase, MinMotionForce, MotionSpeed, MotionLerp, RotateSmoothDirectionRotation,
                  MotionCurve, StopSlideDurationMultiplier, StopSlideDurationMultiplierLeftLegFront, MotionOverCurve,
                  MotionOverBlendingCurve, MinStopSlideDistance, MaxStopSlideDistance, MaxStopSlideDistanceLeftLegFront,
                  FullMotionDelay, MotionJoystickType, SpeedUpBlendLerp, SpeedDownBlendLerp, SprintBlendCurve,
                  MaxSprintSpeed, SpeedSmoothing, SmoothRotationTarget, LootRotaitonDuration, LootCurve,
                  DeathMainColliderRadius, DefaultMainColliderRadius)
DEFINE_REFLECTION(CharacterOverlapConfig, NoBase, Layer, LootLayer, EnemyOverlapExtraRadius, LootRadius,
                  FailedLootRadius, Offset, MinDistanceToChangeTarget)
DEFINE_REFLECTION(CharacterPathPredictor, NoBase, HeightOffset, Distance, Layers, RotationCoef, HeightEnemyOffset,
                  PathToEnemyLayers, DividingLayers, AdditionalLenght)
DEFINE_REFLECTION(CharacterTileConfig, NoBase, YOffset, DisappearDuration, ChangeRadiusDuration, ChangeRadiusOutCurve,
                  ChangeRadiusInCurve, ChangeTilingScaleDuration, ChangeTilingScaleCurve, HitPowerRange, HitPower,
                  HitDuration, HitCurve)
DEFINE_REFLECTION(CharacterCombatConfig, NoBase, MeleeWeaponReadyMinDelay, MeleeAttackRadius, PushForce, ScaleImpact,
                  MeleeOverlapAttackRadius, DisableMeleeSwitch, AnimationLayerChangeDuration, AnimationLayerChangeEase,
                  RangeWeaponTakeOutDelay, RangeWeaponPutDownDelay, AttackMotionSpeed, AttackRotationSpeed,
                  SquadAttackRotationSpeed, AttackBlendValue, SprintMotionBlendCurve, SprintAnimationBlendCurve,
                  BackScale, RotationBackAfterCombat, AttackRangeEnterTime, AttackMeleeEnterTime, AttackRangeExitTime,
                  AttackMeleeExitTime)
DEFINE_REFLECTION(CharacterDamageReceiveConfig, NoBase, HighlightIntension, HighlightDuration,
                  EnemyDamageImpactReloadTime, EnemyDamageAnimationImpactReloadTime, EnemyDamagesScaleImpactReloadTime,
                  EnemyDamageScreenImpactReloadTime, EnemyDamageHighlightImpactReloadTime, HighlightCurve, ScaleAnim,
                  DamageOffset, DamageTextColor)
DEFINE_REFLECTION(CharacterConfig, NoBase, Attributes, Motion, Overlap, PathPredictor, Tile, CharacterCombat,
                  CharacterDamageReceive)
REGISTER_TYPE(CharacterConfig);

// Overwrites both speeds in place and keeps no former values, so going back means calling it again
// with the old number. With 5 m/s, MotionSpeed is 5 and MaxSprintSpeed 4.95: a full run comes to
// about 1.01 of the latter, and the animation gets there even if the smoothed speed stays a little
// short of 5. maxSpeed has to be above 0.05, as MaxSprintSpeed is what the speed is divided by.
void CharacterMotionConfig::SetupMaxSpeed(float maxSpeed) {
    MotionSpeed = maxSpeed;
    MaxSprintSpeed = maxSpeed - 0.05f;  // so that the running animation surely reaches its fullest
}

}  // namespace game
