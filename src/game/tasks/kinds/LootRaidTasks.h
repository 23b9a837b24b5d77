#pragma once

#include "game/tasks/kinds/RaidTask.h"

namespace game {

/// Set out for a loot raid.
class LootRaidStartTaskData final : public RaidStartTaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;
    REFLECT_DERIVED(LootRaidStartTaskData, RaidStartTaskData)
};

/// Bring a haul home.
class LootRaidCompleteTaskData final : public RaidTaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;
    REFLECT_DERIVED(LootRaidCompleteTaskData, RaidTaskData)
};

/// Have the transport bring hauls home on its own. Without a raid's id any will do.
class AutoClaimLootRaidTaskData final : public RaidTaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    int _count = 3;
    DECLARE_REFLECTION(AutoClaimLootRaidTaskData, RaidTaskData)
};

/// Set out for a raid, again each time that this is asked. Without an id any will do.
class StartLootRaidComingSoonTaskData final : public RaidTaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;
    REFLECT_DERIVED(StartLootRaidComingSoonTaskData, RaidTaskData)
};

}  // namespace game
