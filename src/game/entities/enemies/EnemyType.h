/*
 * Lists the kinds of enemies twice: as an enum and, in the same order, for reflection.
 */
#pragma once

namespace game {

/// The kinds of enemies, for the experience that they leave.
enum class EnemyType {
    // The values count up from 0, so a kind put in the middle shifts the number of those after it.
    DefaultZombie,
    QuickZombie,
    HugeZombie,
    Guard_1,
    Guard_2,
    Guard_3,
    Guard_4,
    Guard_5,
    Guard_6,
    Boss_1_zone_1,
    Boss_2_zone_1,
    Boss_1_zone_2,
    Boss_2_zone_2,
    Boss_3_zone_2,
    Boss_4_zone_2,
    Keeper_1,
    Keeper_2,
    Police_1,
    Police_2,
    Soldier_1,
    Soldier_2,
    Big_Keeper_1,
    Big_Keeper_2,
    Guard_Range,
    Boss_Doctor,
    Winter_Male,
    Winter_Female,
    Boss_6_Minion,
    Boss_7_Winter,
};
// The macro knows just the names given here, so a new kind has to go into both lists.
REFLECT_ENUM(EnemyType, DefaultZombie, QuickZombie, HugeZombie, Guard_1, Guard_2, Guard_3, Guard_4, Guard_5, Guard_6,
             Boss_1_zone_1, Boss_2_zone_1, Boss_1_zone_2, Boss_2_zone_2, Boss_3_zone_2, Boss_4_zone_2, Keeper_1,
             Keeper_2, Police_1, Police_2, Soldier_1, Soldier_2, Big_Keeper_1, Big_Keeper_2, Guard_Range, Boss_Doctor,
             Winter_Male, Winter_Female, Boss_6_Minion, Boss_7_Winter);

}  // namespace game
