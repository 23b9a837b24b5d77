#pragma once

#include "game/tasks/BaseSubtask.h"

namespace game {

class ILootRaidService;
class ISceneTaskObject;
class TowerDefenseRaidSaveHandler;

/// The raid that a task is about.
struct RaidGoal {
    static RaidGoal Defense(Container& container, const std::string& raidId);
    static RaidGoal Loot(Container& container, const std::string& raidId);

    bool IsRunning() const;
    /// At least once.
    bool IsWon() const;
    /// Opens the raid map at that raid. Not unless she asks, nor when any raid will do.
    bool TryOpenMap(TaskHintType type) const;
    /// Opens the map. None while it isn't on the screen.
    Ref<ISceneTaskObject> Button() const;

    std::string RaidId;
    Ref<RaidSessionController> Session;

private:
    RaidGoal(Container& container, const std::string& raidId);
    Ref<IMessagingService> _messages;
    Ref<ITaskObjectsRegistry> _objects;
    // One of them
    Ref<TowerDefenseRaidSaveHandler> _defenses;
    Ref<ILootRaidService> _hauls;
};

/// Leads to the button of the raid map, or opens the map at the raid when she asks.
class RaidSubtask : public BaseSubtask {
public:
    void Hint(TaskHintType type) override;

protected:
    RaidSubtask(const std::string& taskId, RaidGoal goal) : BaseSubtask(taskId), goal(std::move(goal)) {}
    RaidGoal goal;
};

/// Set out for it.
class RaidStartSubtask : public RaidSubtask {
public:
    RaidStartSubtask(const std::string& taskId, RaidGoal goal) : RaidSubtask(taskId, std::move(goal)) {}
    bool CanAutoComplete() override { return goal.IsRunning() || goal.IsWon(); }

private:
    void Initialize() override;
};

/// Is silent unless she asks.
class LootRaidStartSubtask final : public RaidStartSubtask {
public:
    using RaidStartSubtask::RaidStartSubtask;
    void Hint(TaskHintType type) override;
};

/// Looks only when it starts: the raid is won in another scene.
class RaidCompleteSubtask final : public RaidSubtask {
public:
    RaidCompleteSubtask(const std::string& taskId, RaidGoal goal) : RaidSubtask(taskId, std::move(goal)) {}
    bool CanAutoComplete() override { return goal.IsWon(); }

private:
    void Initialize() override {}
};

}  // namespace game
