#pragma once

#include "game/Engine.h"
#include "game/tasks/BaseSubtask.h"
#include "game/tasks/StagedTask.h"
#include "game/tasks/TaskData.h"
#include "game/tasks/objects/PlaceTaskObjects.h"

namespace engine {
class Container;
}

namespace game {

class IRepairableSaveHandler;

/// Somebody in the world who asks for something first.
class UnitRequestTaskObject final : public NamedTaskObject<UnitRequestTaskObject> {
public:
    std::string ID() const override { return _unitRequestId; }
    /// What was asked for was brought.
    void OnRequestComplete() { OnRequestCompleted(); }
    Event<> OnRequestCompleted;

private:
    std::string _unitRequestId;
    DECLARE_REFLECTION(UnitRequestTaskObject, NamedTaskObject)
};

/// Bring what somebody asks for.
class UnitRequestWaitSubstask final : public BaseSubtask {
public:
    UnitRequestWaitSubstask(const std::string& taskId, std::string requestId, const Ref<UnitRequestTaskObject>& object,
                            IRepairableSaveHandler& repairs);
    /// Also where nobody stands who asks.
    bool CanAutoComplete() override;
    void Hint(TaskHintType type) override;

private:
    void Initialize() override;
    std::string _requestId;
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
    std::string _requestId;
    DECLARE_REFLECTION(UnitRequestTaskData, TaskData)
};

}  // namespace game
