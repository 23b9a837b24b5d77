/*
 * Declares the marker for something that requests a unit, the step that waits for it, and the task
 * and data around them. The marker takes its ID from the request it marks, and the task data names
 * the same ID. The step keeps both the marker, for its event and hints, and the repairs' save,
 * which can answer without the marker.
 */
#pragma once

#include "game/home/repairs/InformTriggerByUnitRequest.h"
#include "game/tasks/BaseSubtask.h"
#include "game/tasks/StagedTask.h"
#include "game/tasks/TaskData.h"
#include "game/tasks/TaskObject.h"

namespace game {

class IRepairableSaveHandler;

/// Beside something in the world that asks for crew first.
class UnitRequestTaskObject final : public TaskObjectOf<UnitRequestTaskObject, InformTriggerByUnitRequest> {
public:
    // Empty while nothing is marked, so the marked request has to be there for a lookup by its ID
    // to succeed.
    std::string ID() const override { return Marked() ? Marked()->RequestId() : ""; }
    const Ref<InformTriggerByUnitRequest>& Request() const { return Marked(); }
    REFLECT_DERIVED(UnitRequestTaskObject, TaskObjectOf)
};

/// Bring what somebody asks for.
class UnitRequestWaitSubtask final : public BaseSubtask {
public:
    UnitRequestWaitSubtask(const std::string& taskId, std::string requestId, const Ref<UnitRequestTaskObject>& object,
                           IRepairableSaveHandler& repairs);
    /// Also where nobody stands who asks.
    bool CanAutoComplete() override;
    void Hint(TaskHintType type) override;

private:
    void Initialize() override;
    std::string _requestId;
    // May be null when no object has that ID. CanAutoComplete doesn't need it.
    Ref<UnitRequestTaskObject> _object;
    IRepairableSaveHandler& _repairs;
};

class UnitRequestTask final : public StagedTask {
public:
    UnitRequestTask(std::string id, TaskInfo info, const std::string& requestId, ITaskObjectsRegistry& registry,
                    IRepairableSaveHandler& repairs);
};

class UnitRequestTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    // Has to equal the RequestId of the marked request, and is also the key for the claim in the
    // save.
    std::string _requestId;
    DECLARE_REFLECTION(UnitRequestTaskData, TaskData)
};

}  // namespace game
