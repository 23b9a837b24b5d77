#pragma once

#include "game/economy/resources/ResourceData.h"
#include "game/entities/enemies/IEnemyData.h"

namespace game {

struct EnemyRemoteCell;

/// All about one kind of enemy. Whoever wants it changed for some enemies, as raids do, clones it first.
class EnemyData final : public Asset {
public:
    std::string Id;
    Ptr<SceneObject> Prefab;  // with a DefaultEnemyController
    Ptr<Sprite> Icon;
    std::vector<ResourceCapacity> Resources;  // what it drops
    int XP = 0;
    Vector3 Offset;  // from its feet to the centre of its search
    int Health = 0;
    bool ChangeMaxHpByIq = false;  // by the next but one, else by 1
    bool IsBoss = false;           // the multipliers of bosses count
    bool SeeksHero = false;        // past her crew, who stand nearer
    int HpEachIqByLevel = 0;
    float AimHeight = 0;  // above its feet, where shots go
    int Damage = 0;       // of a blow; per second for those who shoot
    bool ChangeDamageByIq = false;
    int DamageEachIqByLevel = 0;
    float RotationSpeed = 0;
    float MaxSpeed = 0;
    int RunningPossibility = 0;       // percent
    float MaxSpeedOverrideValue = 0;  // speed at which it is seen to run
    float FenceClimbOffset = 0;
    float FenceClimbDuration = 0;
    bool IsRangeWeapon = false;
    Ptr<WeaponData> RangeWeaponData;
    Ptr<ToolData> MeleeWeaponData;  // needed by all who don't shoot
    float MeleeWeaponRadius = 0;
    float MaxPushVelocity = 2;  // of shoves that add up; 0: no limit

    int GetMaxHp() const;
    int GetMeleeDamage() const;
    /// A shot and the pause after it come out at Damage per second, as near as the gun's own limits allow.
    int GetRangeDamage() const { return RangeStats().DamagePerShot; }
    float GetRangeFireRate() const { return RangeStats().FireRate; }

    /// Without the modifiers below.
    Ptr<EnemyData> Clone() const;
    /// With everything, and the remote values on top. Shots stay as they were.
    Ptr<EnemyData> WithRemote(const EnemyRemoteCell& cell) const;
    void SetRaidMultiplier(float hp, float damage);
    void SetExtraModifier(float modifier) { _extraGlobalHpModifier = modifier; }
    /// Makes it one who shoots.
    void SetRangeWeaponData(Ptr<WeaponData> rangeWeapon);

private:
    struct RangeWeaponStats {
        float FireRate = 0;  // pause between two shots; 0: not worked out yet
        int DamagePerShot = 0;
    };
    const RangeWeaponStats& RangeStats() const;
    RangeWeaponStats CalculateRangeWeaponStats() const;
    RangeWeaponStats FindRangeWeaponStats(int damagePerSecond) const;

    bool _isRuntime = false;  // made by WithRemote
    float _extraGlobalHpModifier = 1;
    float _raidHpModifier = 1;
    float _raidDamageModifier = 1;
    mutable RangeWeaponStats _rangeStats;

    DECLARE_REFLECTION(EnemyData)
};

}  // namespace game
