#pragma once

namespace game {

/// How far the player is with a raid. Stands in saves.
enum class RaidMapRaidState { Locked = 0, Opened = 1, Completed = 2 };
REFLECT_ENUM(RaidMapRaidState, Locked, Opened, Completed);

/// Not the kinds of RaidMainInfo, which count differently.
enum class RaidMapRaidType { None = 0, TowerDefense = 1, LootRaid = 2 };
REFLECT_ENUM(RaidMapRaidType, None, TowerDefense, LootRaid);

}  // namespace game
