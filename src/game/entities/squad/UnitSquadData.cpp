/*
 * Computes what a unit has at a given level and how it is shown. GetMainUnitAttributes brings two
 * tables together: body values are the start values plus all steps passed so far, while damage and
 * delay are taken whole from one entry of the weapon table. Name and weapon type each have a
 * fallback, so callers get an answer for units that are only partly filled in.
 */
#include "game/entities/squad/UnitSquadData.h"

#include "engine/animation/AnimationClip.h"
#include "game/entities/tools/ToolData.h"
#include "game/entities/weapons/WeaponData.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/progression/Perk.h"

namespace game {

DEFINE_REFLECTION(UpgradeDataByLevel, NoBase, Level, CardCount, UpgradeCost, HpStep, ToolDamageStep, PowerStep)
DEFINE_REFLECTION(UpgradeUnitSquadData, NoBase, LevelInfo)
REGISTER_TYPE(UpgradeUnitSquadData);
DEFINE_REFLECTION(UpgradeWeaponDataByLevel, NoBase, Level, Damage, Delay)
DEFINE_REFLECTION(UpgradeUnitWeaponData, NoBase, LevelInfo)
REGISTER_TYPE(UpgradeUnitWeaponData);
DEFINE_REFLECTION(UnitSquadMovementData, NoBase, VelocitySmoothingSpeed, MaxSpeedOverrideValue,
                  SpeedUpSquadUnitBlendLerp, SpeedDownSquadUnitBlendLerp, MaxAttackRadiusDistance)
REGISTER_TYPE(UnitSquadMovementData);
DEFINE_REFLECTION(PerkPerLevel, NoBase, OpenLevelLevel, Perk)
DEFINE_REFLECTION(UnitSquadData, NoBase, Id, Rarity, Race, ShowNameSimple, ShowNameLocalization, DescriptionSimple,
                  DescriptionLocalization, CardSprite, StartHealth, StartToolDamage, StartPower, UnitSquadMovementData,
                  PerksByLevel, ToolData, IsRangeWeapon, RangeWeaponData, UpgradeUnitSquadData, UpgradeUnitWeaponData,
                  VisualPrefab, IsOverrideDefaultPrefab, WholeOverridePrefab, SpriteHeight, FlyOutAnim, PoseAnim,
                  IsDialogueData)
REGISTER_TYPE(UnitSquadData);
DEFINE_REFLECTION(UnitsDataContainer, NoBase, AllUnitsData)
REGISTER_TYPE(UnitsDataContainer);

namespace {

// Looks for the exact level, not the nearest: with entries for 1, 2 and 5, level 3 gets the entry
// of 5, as the last one stands in for whatever isn't listed. An empty table gives a default entry,
// which is why the result is a copy and not a reference.
template <class Entry>
Entry EntryOf(const std::vector<Entry>& entries, int level) {
    const auto found = std::ranges::find(entries, level, &Entry::Level);
    if (found != entries.end()) return *found;
    return entries.empty() ? Entry() : entries.back();
}

}  // namespace

MainUnitAttributes UpgradeUnitSquadData::GetStatsByLevel(int targetLevel) const {
    MainUnitAttributes gained;
    for (const UpgradeDataByLevel& step : LevelInfo) {
        // A step counts once its level has been left. With HpStep 10, 15 and 20 at levels 1, 2 and
        // 3, level 1 has gained 0 and level 3 has gained 25. Stopping here relies on the rising
        // order; a low level placed after a higher one would be skipped.
        if (step.Level >= targetLevel) break;
        gained.Health += step.HpStep;
        gained.ToolDamage += step.ToolDamageStep;
        gained.Power += step.PowerStep;
    }
    return gained;
}

UpgradeDataByLevel UpgradeUnitSquadData::GetLevelUpgradeData(int level) const { return EntryOf(LevelInfo, level); }
UpgradeWeaponDataByLevel UpgradeUnitWeaponData::GetLevelUpgradeData(int level) const {
    return EntryOf(LevelInfo, level);
}

MainUnitAttributes UnitSquadData::GetMainUnitAttributes(int level) const {
    MainUnitAttributes attributes;
    // Without this table the unit keeps its start values at every level.
    if (UpgradeUnitSquadData) attributes = UpgradeUnitSquadData->GetStatsByLevel(level);
    attributes.Health += StartHealth;
    attributes.ToolDamage += StartToolDamage;
    attributes.Power += StartPower;
    if (UpgradeUnitWeaponData) {
        const UpgradeWeaponDataByLevel weapon = UpgradeUnitWeaponData->GetLevelUpgradeData(level);
        // Set, not added: the table holds totals for each level, unlike the steps above. Without a
        // table both stay 0, and so does the damage per second on the card.
        attributes.Damage = weapon.Damage;
        attributes.WeaponDelay = weapon.Delay;
    }
    return attributes;
}

// The plain name steps in when there is no localization or its text is null. It is wrapped in a
// new setter on each call, so callers handle both cases alike.
Ptr<LocalizationTextSetter> UnitSquadData::ShowName() const {
    if (ShowNameLocalization && !ShowNameLocalization->IsLocalizationTextNull()) return ShowNameLocalization;
    return New<EmptyLocalizationTextSetter>(ShowNameSimple);
}

// A gun in RangeWeaponData counts only while IsRangeWeapon is set. Without the flag, or with a
// weapon that is no NpcWeaponData, the unit shows as melee.
WeaponVisualType UnitSquadData::GetWeaponVisualType() const {
    const auto* gun = IsRangeWeapon ? dynamic_cast<const NpcWeaponData*>(RangeWeaponData.Get()) : nullptr;
    return gun ? gun->WeaponVisualType : WeaponVisualType::Melee;
}

}  // namespace game
