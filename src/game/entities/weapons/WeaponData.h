#pragma once

#include "game/economy/BaseUpgradeData.h"
#include "game/entities/weapons/WeaponVisualType.h"

namespace game {

struct CombatStats;
class IFirePattern;
class IAttackRadiusResolver;
class IBulletSpawnPattern;
class ICritResolver;
class IDamageResolver;
class IDelayResolver;
class IPushForceResolver;
class RangeWeaponSetupData;
class SoundPackData;

/// How a gun is held.
enum class WeaponAnimationSet { Pistol, Rifle, Shotgun };
REFLECT_ENUM(WeaponAnimationSet, Pistol, Rifle, Shotgun);

enum class SpreadPatternType { Normal, Shotgun };
REFLECT_ENUM(SpreadPatternType, Normal, Shotgun);

/// A gun: how it looks and sounds, and what works out its shots.
class WeaponData : public BaseUpgradeData {
public:
    Ptr<SceneObject> BulletPrefab;  // with a WeaponBulletController
    Ptr<SoundPackData> Shots;
    Ptr<RangeWeaponSetupData> SetupData;  // copied below whoever's weapon it becomes
    WeaponAnimationSet AnimationSet = WeaponAnimationSet::Pistol;
    float ScaleImpact = 0;  // scale from which whoever was hit springs back
    // Between which pauses, and in which steps, an enemy's own data may choose.
    float MinFireRate = 0;
    float MaxFireRate = 0;
    float RangeWeaponFireRateStep = 0;
    Ptr<IFirePattern> FirePattern;  // none: evenly

    bool IsTwoHanded() const { return AnimationSet != WeaponAnimationSet::Pistol; }
    /// For whoever changes it for himself alone. The fire pattern, which counts shots, is copied too.
    Ptr<WeaponData> Clone() const;

    // Guns of the hero read her stats; all others need none.
    virtual std::unique_ptr<IDamageResolver> BuildDamageResolver(const CombatStats& stats) const = 0;
    virtual std::unique_ptr<IDelayResolver> BuildDelayResolver(const CombatStats& stats) const = 0;
    virtual std::unique_ptr<ICritResolver> BuildCritResolver(const CombatStats& stats) const = 0;
    virtual Ptr<const IBulletSpawnPattern> BuildBulletSpawnPattern(const CombatStats& stats) const = 0;
    virtual std::unique_ptr<IPushForceResolver> BuildPushForceResolver(const CombatStats& stats) const = 0;
    virtual std::unique_ptr<IAttackRadiusResolver> BuildAttackRadiusResolver(const CombatStats& stats) const = 0;

    // For those that are built from now on. The hero's guns ignore it.
    virtual void SetDamage(int) {}
    virtual void SetDelay(float) {}
    DECLARE_REFLECTION(WeaponData, BaseUpgradeData)
};

/// A gun of the hero. Its numbers come from her stats, and so from her equipment, at the moment of each shot.
class PlayerWeaponData final : public WeaponData {
public:
    SpreadPatternType SpreadPattern = SpreadPatternType::Normal;

    std::unique_ptr<IDamageResolver> BuildDamageResolver(const CombatStats& stats) const override;
    std::unique_ptr<IDelayResolver> BuildDelayResolver(const CombatStats& stats) const override;
    std::unique_ptr<ICritResolver> BuildCritResolver(const CombatStats& stats) const override;
    Ptr<const IBulletSpawnPattern> BuildBulletSpawnPattern(const CombatStats& stats) const override;
    std::unique_ptr<IPushForceResolver> BuildPushForceResolver(const CombatStats& stats) const override;
    std::unique_ptr<IAttackRadiusResolver> BuildAttackRadiusResolver(const CombatStats& stats) const override;
    DECLARE_REFLECTION(PlayerWeaponData, WeaponData)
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
    Ptr<IBulletSpawnPattern> BulletSpawnPattern;  // instead of these

    std::unique_ptr<IDamageResolver> BuildDamageResolver(const CombatStats& stats) const override;
    std::unique_ptr<IDelayResolver> BuildDelayResolver(const CombatStats& stats) const override;
    std::unique_ptr<ICritResolver> BuildCritResolver(const CombatStats& stats) const override;
    Ptr<const IBulletSpawnPattern> BuildBulletSpawnPattern(const CombatStats& stats) const override;
    std::unique_ptr<IPushForceResolver> BuildPushForceResolver(const CombatStats& stats) const override;
    std::unique_ptr<IAttackRadiusResolver> BuildAttackRadiusResolver(const CombatStats& stats) const override;
    void SetDamage(int damage) override { Damage = damage; }
    void SetDelay(float delay) override { Delay = delay; }
    DECLARE_REFLECTION(NpcWeaponData, WeaponData)
};

}  // namespace game
