#pragma once

namespace game {

/// What can be improved. The numbers are places in the save.
enum class TransportUpgradeCategory { FuelCapacity = 0, Engine = 1, Trunk = 2 };
REFLECT_ENUM(TransportUpgradeCategory, FuelCapacity, Engine, Trunk);

struct TransportStats {
    int MaxFuel = 0;
    int RefuelIntervalSeconds = 0;  // for each unit: less is better
    int TrunkBaseSlots = 0;
    int TrunkStackCapacity = 0;  // pieces in each slot
    int Hp = 0;
};

}  // namespace game
