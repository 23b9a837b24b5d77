#pragma once

#include "game/raids/RaidMainInfo.h"

namespace game {

class ILootRaidService;

/// What ends a loot raid.
enum class LootRaidTaskType { Looting = 0, KillEnemies = 1 };
REFLECT_ENUM(LootRaidTaskType, Looting, KillEnemies);

class BaseLootRaidInfo : public RaidMainInfo {
public:
    std::vector<ResourceCapacity> TargetResources;  // what must be brought when looting is the task
    ResourceCapacity AutoLootEnergyPrice;
    int AutoLootRequiredCompletionCount = 2;  // before the transport may go alone
    ::game::RaidType RaidType() const override { return RaidType::LootRaid; }
    REFLECT_DERIVED(BaseLootRaidInfo, RaidMainInfo, TargetResources, AutoLootEnergyPrice,
                    AutoLootRequiredCompletionCount)
};

class LootRaidInfo final : public BaseLootRaidInfo {
public:
    std::vector<LootRaidTaskType> RaidTaskTypes;               // of one visit after the other, in turn
    std::vector<Ptr<ResourceData>> AutoClaimPriorityLootData;  // what goes into the trunk first

    LootRaidTaskType GetCurrentTaskType(const ILootRaidService& lootRaidService) const;
    REFLECT_DERIVED(LootRaidInfo, BaseLootRaidInfo, RaidTaskTypes, AutoClaimPriorityLootData)
};

}  // namespace game
