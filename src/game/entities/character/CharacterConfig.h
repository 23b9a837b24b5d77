#pragma once

#include "engine/animation/AnimationSet.h"

// The hero's tuning. Squad units share much of it; what is their own is in SquadsConfig.

namespace game {

struct CharacterAttributesConfig {
    int Health = 0;  // of characters without a stat for it
    int RecoveryValue = 0;
    float DelayPerRecovery = 0;
    int MaxHunters = 0;  // enemies that hunt the hero at one time
    DECLARE_REFLECTION(CharacterAttributesConfig)
};

/// What the running animation follows: the real speed, or how far the joystick is pressed.
enum class MotionJoystickType { Velocity, Joystick };
REFLECT_ENUM(MotionJoystickType, Velocity, Joystick);

/// The speed fraction below is the present speed as a part of full speed, which is MotionSpeed times MotionCurve at 1.
/// Who stops after a full run slides on a little, in a way that depends on the leg in front.
struct CharacterMotionConfig {
    float MinMotionForce = 0;                 // joystick force up to which she stands
    float MotionSpeed = 0;                    // m/s
    float MotionLerp = 0;                     // how quickly the speed follows what is asked, 1/s
    float RotateSmoothDirectionRotation = 0;  // degrees/s
    Curve MotionCurve;                        // joystick force to part of MotionSpeed
    float StopSlideDurationMultiplier = 0;
    float StopSlideDurationMultiplierLeftLegFront = 0;
    Curve MotionOverCurve;          // the slide's way over its time
    Curve MotionOverBlendingCurve;  // speed fraction to seconds, before the multiplier
    float MinStopSlideDistance = 0;
    float MaxStopSlideDistance = 0;
    float MaxStopSlideDistanceLeftLegFront = 0;
    float FullMotionDelay = 0;  // a shorter run stops without a slide
    ::game::MotionJoystickType MotionJoystickType = ::game::MotionJoystickType::Velocity;
    float SpeedUpBlendLerp = 0;  // how quickly the animation follows, 1/s
    float SpeedDownBlendLerp = 0;
    Curve SprintBlendCurve;          // speed as a part of MaxSprintSpeed to the animation's velocity
    float MaxSprintSpeed = 0;        // m/s
    float SpeedSmoothing = 0;        // 1/s
    float SmoothRotationTarget = 0;  // degrees that count as turned
    float LootRotaitonDuration = 0;  // of the turn towards what she is going to hit
    Ease LootCurve = Ease::Unset;
    float DeathMainColliderRadius = 0;
    float DefaultMainColliderRadius = 0;

    void SetupMaxSpeed(float maxSpeed);
    DECLARE_REFLECTION(CharacterMotionConfig)
};

/// The search for enemies and for things to hit.
struct CharacterOverlapConfig {
    LayerMask Layer;  // of enemies
    LayerMask LootLayer;
    float EnemyOverlapExtraRadius = 0;  // beyond the weapon's reach
    float LootRadius = 0;
    float FailedLootRadius = 0;           // how near a thing must be that the tool can't break, to be told so
    Vector3 Offset;                       // of the centre, as seen from the character
    float MinDistanceToChangeTarget = 0;  // another enemy nearer to the present one doesn't take its place
    DECLARE_REFLECTION(CharacterOverlapConfig)
};

/// Looks ahead for walls, and along the way to an enemy.
struct CharacterPathPredictor {
    float HeightOffset = 0;
    float Distance = 0;
    LayerMask Layers;
    float RotationCoef = 0;  // an obstacle further to the side than this can be passed
    float HeightEnemyOffset = 0;
    LayerMask PathToEnemyLayers;
    LayerMask DividingLayers;  // bar steps, but no shots: rivers and hedges
    float AdditionalLenght = 0;
    DECLARE_REFLECTION(CharacterPathPredictor)
};

/// The ring on the ground that shows how far an attack reaches. Rings of enemies and turrets take their times from
/// here.
struct CharacterTileConfig {
    float YOffset = 0;
    float DisappearDuration = 0;
    float ChangeRadiusDuration = 0;
    Ease ChangeRadiusOutCurve = Ease::Unset;
    Ease ChangeRadiusInCurve = Ease::Unset;
    float ChangeTilingScaleDuration = 0;
    Ease ChangeTilingScaleCurve = Ease::Unset;
    float HitPowerRange = 0;  // how far it jumps when the hero is hit with a gun in her hands
    float HitPower = 0;       // and with a tool
    float HitDuration = 0;
    Ease HitCurve = Ease::Unset;
    DECLARE_REFLECTION(CharacterTileConfig)
};

struct CharacterCombatConfig {
    float MeleeWeaponReadyMinDelay = 0.2f;
    float MeleeAttackRadius = 0;
    float PushForce = 0;
    float ScaleImpact = 0;               // scale from which an enemy that was hit springs back
    float MeleeOverlapAttackRadius = 0;  // up to half a metre beyond it the tool is the weapon
    bool DisableMeleeSwitch = false;
    float AnimationLayerChangeDuration = 0;
    Ease AnimationLayerChangeEase = Ease::Unset;
    float RangeWeaponTakeOutDelay = 0;
    float RangeWeaponPutDownDelay = 0;
    float AttackMotionSpeed = 0;    // m/s
    float AttackRotationSpeed = 0;  // degrees/s
    float SquadAttackRotationSpeed = 0;
    float AttackBlendValue = 0;       // how quickly the strafing follows the direction, 1/s
    Curve SprintMotionBlendCurve;     // joystick force to part of AttackMotionSpeed
    Curve SprintAnimationBlendCurve;  // joystick force to the strafing's strength
    float BackScale = 0;              // of a weapon on the back
    AnimationSet RotationBackAfterCombat;
    // Seconds between a state and the one before or behind it; 0 switches at once.
    float AttackRangeEnterTime = 0;
    float AttackMeleeEnterTime = 0;
    float AttackRangeExitTime = 0;
    float AttackMeleeExitTime = 0;
    DECLARE_REFLECTION(CharacterCombatConfig)
};

/// How damage shows. The reload times keep each sign from coming more often.
struct CharacterDamageReceiveConfig {
    float HighlightIntension = 0;
    float HighlightDuration = 0;
    float EnemyDamageImpactReloadTime = 0;
    float EnemyDamageAnimationImpactReloadTime = 0;
    float EnemyDamagesScaleImpactReloadTime = 0;
    float EnemyDamageScreenImpactReloadTime = 0;
    float EnemyDamageHighlightImpactReloadTime = 0;
    Ease HighlightCurve = Ease::Unset;
    AnimationSet ScaleAnim;
    Vector3 DamageOffset;  // of the floating numbers
    Color DamageTextColor = Color::Clear;
    DECLARE_REFLECTION(CharacterDamageReceiveConfig)
};

class CharacterConfig final : public Asset {
public:
    CharacterAttributesConfig Attributes;
    CharacterMotionConfig Motion;
    CharacterOverlapConfig Overlap;
    CharacterPathPredictor PathPredictor;
    CharacterTileConfig Tile;
    CharacterCombatConfig CharacterCombat;
    CharacterDamageReceiveConfig CharacterDamageReceive;

    /// For developers who try out animations: holds for the rest of the run.
    void SetupMaxSpeed(float maxSpeed) { Motion.SetupMaxSpeed(maxSpeed); }
    DECLARE_REFLECTION(CharacterConfig)
};

}  // namespace game
