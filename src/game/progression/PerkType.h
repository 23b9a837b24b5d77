/*
 * Numbers the kinds of perk. PerksBonusProvider uses the numbers as indexes into its tables, so
 * each has to stay below PerkTypeCount. A new kind belongs in the enum and in the reflected list.
 */
#pragma once

namespace game {

/// What a perk changes.
enum class PerkType {
    GunDamage = 0,
    ToolDamage = 1,
    GunShootingSpeed = 2,
    ToolCraftingSpeed = 3,
    GunCraftingSpeed = 4,
    ResourcesCraftSpeed = 5,
    TurretBuildingSpeed = 6,
    TurretUpgradingSpeed = 7,
    ToolBoosterTime = 8,
    GunBoosterTime = 9,
    CharacterMaxHP = 10,
    TransportMaxHP = 11,
    CheaperToolPrice = 12,
    CheaperGunPrice = 13,
    CheaperTurretBuildPrice = 14,
    CheaperTurretUpgradePrice = 15,
    ExtraResources = 16,
    // 17 to 20 belong to no kind, so their places in the tables stay empty.
    ExtraEXP = 21,
    TurretDamage = 22,
    TurretAtkRange = 23,
    PowerFromGun = 24,
    PowerFromTurrets = 25,
    ExtraGem = 26,
    SquadGunDamage = 27,
    PowerFromSquad = 28,
    SquadToolDamage = 29,
    CallSquadTime = 30,
    SquadMaxHp = 31,
    UpgradeIqSpeed = 32,
    SavingApesSpeed = 33,
};
REFLECT_ENUM(PerkType, GunDamage, ToolDamage, GunShootingSpeed, ToolCraftingSpeed, GunCraftingSpeed,
             ResourcesCraftSpeed, TurretBuildingSpeed, TurretUpgradingSpeed, ToolBoosterTime, GunBoosterTime,
             CharacterMaxHP, TransportMaxHP, CheaperToolPrice, CheaperGunPrice, CheaperTurretBuildPrice,
             CheaperTurretUpgradePrice, ExtraResources, ExtraEXP, TurretDamage, TurretAtkRange, PowerFromGun,
             PowerFromTurrets, ExtraGem, SquadGunDamage, PowerFromSquad, SquadToolDamage, CallSquadTime, SquadMaxHp,
             UpgradeIqSpeed, SavingApesSpeed);
// The highest number plus one, 33 + 1, and not how many kinds there are. Raise it along with a new
// highest number, or the loops that sum up bonuses miss that kind.
constexpr int PerkTypeCount = 34;

}  // namespace game
