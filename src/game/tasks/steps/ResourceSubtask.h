#pragma once

#include "engine/time/Timers.h"
#include "game/economy/resources/ResourceData.h"
#include "game/tasks/BaseSubtask.h"
#include "game/tasks/steps/StepServices.h"

namespace game {

struct ResourceValueUpdatedMessage;

/// To have so much of a resource. Spending it elsewhere takes the step back. While something is missing, the trail
/// leads to where it is to be had.
class ResourceSubtask : public BaseSubtask, public ICounterSubtask, public IResourceSubtask {
public:
    ResourceSubtask(const std::string& taskId, ResourceCapacity resource, StepServices services);

    bool CanAutoComplete() override { return CountAmount() >= TargetProgress(); }
    void Select() override;
    /// The camera shows her a source.
    void Hint(TaskHintType type) override;
    void Dispose() override;

    int LeftProgress() const override { return TargetProgress() - CurrentProgress(); }
    Ptr<ResourceData> Resource() const override { return _resource.Data; }
    bool HasMissingResource() const override { return CountAmount() < TargetProgress(); }
    int MissingAmount() const override { return TargetProgress() - CountAmount(); }

protected:
    void Initialize() override;
    /// For what the task is about.
    virtual int PaidAmount() const { return 0; }

    StepServices services;

private:
    int CountAmount() const;
    void HandleResource(const ResourceValueUpdatedMessage& message);
    void Recount();

    ResourceCapacity _resource;
    TimerHandle _recount;
};

/// Also counts what was paid for the repair already.
class RepairResourceSubtask final : public ResourceSubtask {
public:
    RepairResourceSubtask(const std::string& taskId, const ResourceCapacity& resource, std::string repairableId,
                          StepServices services)
        : ResourceSubtask(taskId, resource, std::move(services)), _repairableId(std::move(repairableId)) {}

private:
    int PaidAmount() const override;
    std::string _repairableId;
};

}  // namespace game
