#pragma once

#include "game/economy/resources/ResourceData.h"
#include "game/entities/squad/SquadTypes.h"

// What designers say of the crew: every unit, and what it gains with its levels. A level beyond a table repeats the
// table's last entry.

namespace game {

struct MainUnitAttributes {
    int Health = 0;
    int Damage = 0;         // of its gun
    float WeaponDelay = 0;  // seconds between two shots
    int ToolDamage = 0;
    int Power = 0;
};

/// The step from a level to the next one.
struct UpgradeDataByLevel {
    int Level = 0;
    int CardCount = 0;
    ResourceCapacity UpgradeCost;  // paid with the resource of the calls (GachaSquadInfo), whatever stands here
    int HpStep = 0;
    int ToolDamageStep = 0;
    int PowerStep = 0;
    DECLARE_REFLECTION(UpgradeDataByLevel)
};

class UpgradeUnitSquadData final : public Asset {
public:
    std::vector<UpgradeDataByLevel> LevelInfo;  // in rising order

    /// All that was gained on the way to a level. Guns have a table of their own.
    MainUnitAttributes GetStatsByLevel(int targetLevel) const;
    UpgradeDataByLevel GetLevelUpgradeData(int level) const;
    /// No step leads on from there.
    bool IsHighest(int level) const { return LevelInfo.empty() || level > LevelInfo.back().Level; }
    DECLARE_REFLECTION(UpgradeUnitSquadData)
};

struct UpgradeWeaponDataByLevel {
    int Level = 0;
    int Damage = 0;
    float Delay = 0;
    DECLARE_REFLECTION(UpgradeWeaponDataByLevel)
};

class UpgradeUnitWeaponData final : public Asset {
public:
    std::vector<UpgradeWeaponDataByLevel> LevelInfo;

    UpgradeWeaponDataByLevel GetLevelUpgradeData(int level) const;
    DECLARE_REFLECTION(UpgradeUnitWeaponData)
};

/// How a unit follows the hero.
class UnitSquadMovementData final : public Asset {
public:
    float VelocitySmoothingSpeed = 0;  // 1/s
    float MaxSpeedOverrideValue = 0;   // m/s
    float SpeedUpSquadUnitBlendLerp = 0;
    float SpeedDownSquadUnitBlendLerp = 0;
    float MaxAttackRadiusDistance = 0;
    DECLARE_REFLECTION(UnitSquadMovementData)
};

/// A perk that a unit brings from some level on.
struct PerkPerLevel {
    int OpenLevelLevel = 0;
    Ptr<::game::Perk> Perk;
    DECLARE_REFLECTION(PerkPerLevel)
};

class UnitSquadData final : public Asset {
public:
    std::string Id;  // stored in saves, so it never changes
    SquadUnitRarity Rarity = SquadUnitRarity::Common;
    SquadUnitRace Race = SquadUnitRace::Lunari;

    std::string ShowNameSimple;
    Ptr<LocalizationTextSetter> ShowNameLocalization;
    std::string DescriptionSimple;
    Ptr<LocalizationTextSetter> DescriptionLocalization;
    Ptr<Sprite> CardSprite;

    int StartHealth = 0;
    int StartToolDamage = 0;
    int StartPower = 0;
    Ptr<::game::UnitSquadMovementData> UnitSquadMovementData;
    std::vector<PerkPerLevel> PerksByLevel;  // in rising order
    Ptr<::game::ToolData> ToolData;
    bool IsRangeWeapon = false;
    Ptr<WeaponData> RangeWeaponData;
    Ptr<::game::UpgradeUnitSquadData> UpgradeUnitSquadData;
    Ptr<::game::UpgradeUnitWeaponData> UpgradeUnitWeaponData;

    Ptr<SceneObject> VisualPrefab;  // the body of the common unit
    bool IsOverrideDefaultPrefab = false;
    Ptr<SceneObject> WholeOverridePrefab;  // then the whole unit, instead of the common one
    float SpriteHeight = 0;
    Ptr<AnimationClip> FlyOutAnim;
    Ptr<AnimationClip> PoseAnim;
    bool IsDialogueData = false;

    /// A locked unit (level 0) has what its body starts with.
    MainUnitAttributes GetMainUnitAttributes(int level) const;
    Ptr<LocalizationTextSetter> ShowName() const;
    WeaponVisualType GetWeaponVisualType() const;
    DECLARE_REFLECTION(UnitSquadData)
};

/// All units there are, in the order in which players see them.
class UnitsDataContainer final : public Asset {
public:
    static constexpr std::string_view Key = "UnitsContainer";
    std::vector<Ptr<UnitSquadData>> AllUnitsData;
    DECLARE_REFLECTION(UnitsDataContainer)
};

}  // namespace game
