#pragma once

#include "game/base/stations/BaseUpgradeData.h"
#include "game/entities/weapons/WeaponVisualType.h"

namespace game {

class SoundPackData;

/// How a gun is held.
enum class WeaponAnimationSet { Pistol, Rifle, Shotgun };
REFLECT_ENUM(WeaponAnimationSet, Pistol, Rifle, Shotgun);

enum class SpreadPatternType { Normal, Shotgun };
REFLECT_ENUM(SpreadPatternType, Normal, Shotgun);

class WeaponData : public BaseUpgradeData {
public:
    Ptr<SoundPackData> Shots;
    WeaponAnimationSet AnimationSet = WeaponAnimationSet::Pistol;
    float ScaleImpact = 0;  // scale from which whoever was hit springs back
    // Between which pauses, and in which steps, an enemy's own data may choose.
    float MinFireRate = 0;
    float MaxFireRate = 0;
    float RangeWeaponFireRateStep = 0;

    bool IsTwoHanded() const { return AnimationSet != WeaponAnimationSet::Pistol; }
    DECLARE_REFLECTION(WeaponData, BaseUpgradeData)
};

/// A gun of squad units and enemies: its numbers are fixed.
class NpcWeaponData final : public WeaponData {
public:
    ::game::WeaponVisualType WeaponVisualType = ::game::WeaponVisualType::Melee;
    int Damage = 0;
    float Delay = 1;
    float CritChance = 0;  // percent
    float CritDamageMultiplier = 1.5f;
    float PushForce = 0;
    float Radius = 2;
    SpreadPatternType SpreadPattern = SpreadPatternType::Normal;
    float SpreadAngle = 10;  // of Normal
    int BulletCount = 6;     // of Shotgun, as the next
    float ConeHalfAngle = 15;
    DECLARE_REFLECTION(NpcWeaponData, WeaponData)
};

}  // namespace game
