#pragma once

#include "game/economy/resources/ResourceData.h"
#include "game/tasks/BaseSubtask.h"
#include "game/tasks/steps/StationJob.h"

namespace game {

/// To have so much of a resource. Spending it elsewhere takes the step back. While something is missing, the trail
/// leads to where it is to be had.
class ResourceSubtask : public BaseSubtask, public ICounterSubtask, public IResourceSubtask {
public:
    ResourceSubtask(const std::string& taskId, ResourceCapacity resource, StepServices services);

    bool CanAutoComplete() override { return MissingAmount() == 0; }
    void Select() override;
    /// The camera shows her a source.
    void Hint(TaskHintType type) override;
    void Dispose() override;

    int LeftProgress() const override { return TargetProgress() - CurrentProgress(); }
    Ptr<ResourceData> Resource() const override { return _resource.Data; }
    bool HasMissingResource() const override { return MissingAmount() > 0; }
    int MissingAmount() const override;

protected:
    void Initialize() override;
    /// What isn't paid yet.
    virtual int OwedAmount() const { return _resource.Capacity; }
    const ResourceCapacity& Needed() const { return _resource; }
    /// What is spent for the task itself is told before it is remembered as paid.
    void RecountSoon();

    StepServices services;

private:
    int CountAmount() const { return TargetProgress() - MissingAmount(); }
    void Recount();

    ResourceCapacity _resource;
    TimerHandle _recount;
};

/// What a job costs now. Once it is paid for, nothing is missing any longer.
class JobResourceSubtask final : public ResourceSubtask {
public:
    JobResourceSubtask(const std::string& taskId, const ResourceCapacity& resource, Ptr<const StationJob> job,
                       StepServices services)
        : ResourceSubtask(taskId, resource, std::move(services)), _job(std::move(job)) {}

private:
    void Initialize() override;
    int OwedAmount() const override { return _job->OwedOf(Needed()); }
    Ptr<const StationJob> _job;
};

/// Without what was paid for the repair already.
class RepairResourceSubtask final : public ResourceSubtask {
public:
    RepairResourceSubtask(const std::string& taskId, const ResourceCapacity& resource, Ptr<RepairableData> repairable,
                          StepServices services)
        : ResourceSubtask(taskId, resource, std::move(services)), _repairable(std::move(repairable)) {}

private:
    int OwedAmount() const override;
    Ptr<RepairableData> _repairable;
};

/// Pay these amounts for a repair, or more.
class RepairSpendSubtask final : public BaseSubtask {
public:
    RepairSpendSubtask(const std::string& taskId, std::vector<ResourceCapacity> parts, Ptr<RepairableData> repairable,
                       StepServices services);
    bool CanAutoComplete() override { return CountPaid() >= TargetProgress(); }
    void Select() override;
    void Hint(TaskHintType type) override;
    void Dispose() override;

private:
    void Initialize() override;
    void HandleResource(const ResourceValueUpdatedMessage& message);
    int CountPaid() const;

    std::vector<ResourceCapacity> _parts;
    Ptr<RepairableData> _repairable;
    StepServices _services;
    TimerHandle _recount;
};

}  // namespace game
