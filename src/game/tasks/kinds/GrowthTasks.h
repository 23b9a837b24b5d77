#pragma once

#include "game/economy/resources/ResourceData.h"
#include "game/tasks/BaseTask.h"
#include "game/tasks/TaskData.h"

namespace game {

/// Gather so much of a resource.
class CollectResourceTask final : public BaseTask, public IResourceSubtask {
public:
    /// What she has counts from the start, then everything that comes in. With `isRemovingResourceCheck` it is what she
    /// has now, so that spending takes her back.
    CollectResourceTask(std::string id, TaskInfo info, ResourceCapacity resource, bool isRemovingResourceCheck,
                        IResourcesService& resources, IMessagingService& messagingService);
    void Hint(TaskHintType type) override;
    void Dispose() override;

    Ptr<ResourceData> Resource() const override { return _resource.Data; }
    bool HasMissingResource() const override { return MissingAmount() > 0; }
    int MissingAmount() const override { return GetTargetProgress() - GetCurrentProgress(); }

private:
    bool CanAutoComplete() override { return !HasMissingResource(); }
    void Initialize() override;
    void HandleResource(const ResourceValueUpdatedMessage& message);
    void Count(int value);

    ResourceCapacity _resource;
    bool _isRemovingResourceCheck;
    IResourcesService& _resources;
    IMessagingService& _messagingService;
    int _lastKnownCount;
    Subscriptions _heard;
    TimerHandle _recount;
};

class CollectResourceTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    ResourceCapacity _resource;
    bool _isRemovingResourceCheck = false;
    Ptr<RepairableData> _repairableData;  // for which it is gathered: whoever has repaired that needs none
    DECLARE_REFLECTION(CollectResourceTaskData, TaskData)
};

/// Stands where the game's content ends, and shows the ways to grow stronger. Nothing completes it.
class GetPowerTask final : public BaseTask {
public:
    GetPowerTask(std::string id, TaskInfo info, IMessagingService& messagingService)
        : BaseTask(std::move(id), std::move(info)), _messagingService(messagingService) {}
    void Hint(TaskHintType type) override;
    void Dispose() override {}

private:
    bool CanAutoComplete() override { return false; }
    void Initialize() override {}
    IMessagingService& _messagingService;
};

class GetPowerTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;
    REFLECT_DERIVED(GetPowerTaskData, TaskData)
};

}  // namespace game
