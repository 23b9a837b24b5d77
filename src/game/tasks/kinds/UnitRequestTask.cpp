/*
 * Waits until a request for crew has been met, in a task of one stage with one step. The request
 * ID ties everything together: it finds the object in the registry and the claim in the saved
 * repairs. A running step ends through the object's event, while a claim made earlier is found
 * through the save.
 */
#include "game/tasks/kinds/UnitRequestTask.h"

#include "game/home/repairs/IRepairableSaveHandler.h"

namespace game {

REGISTER_TYPE(UnitRequestTaskObject);
DEFINE_REFLECTION(UnitRequestTaskData, TaskData, AS(_requestId, "RequestID"))
REGISTER_TYPE(UnitRequestTaskData);

UnitRequestWaitSubtask::UnitRequestWaitSubtask(const std::string& taskId, std::string requestId,
                                               const Ref<UnitRequestTaskObject>& object,
                                               IRepairableSaveHandler& repairs)
    : BaseSubtask(taskId), _requestId(std::move(requestId)), _object(object), _repairs(repairs) {}

// Goes by the ID alone, so it works without the object.
bool UnitRequestWaitSubtask::CanAutoComplete() { return _repairs.IsUnitClaimed(_requestId); }

void UnitRequestWaitSubtask::Initialize() {
    // Without the object there is no event to wait for, so the step goes on unsubscribed.
    if (!_object) return Log::Error("[UnitRequestWaitSubtask] UnitRequestTaskObject is null");
    Heard.Add(_object->Request()->OnComplete, Bind(this, [this] {
                  // Keeps a repeated event from completing the step twice.
                  if (!IsComplete()) Complete();
              }));
}

void UnitRequestWaitSubtask::Hint(TaskHintType type) { RequestHint(type, _object); }

UnitRequestTask::UnitRequestTask(std::string id, TaskInfo info, const std::string& requestId,
                                 ITaskObjectsRegistry& registry, IRepairableSaveHandler& repairs)
    : StagedTask(std::move(id), std::move(info)) {
    // Looked up once, here, so the object has to be registered before the task is created.
    AddStage({New<UnitRequestWaitSubtask>(ID(), requestId, registry.TryGetObject<UnitRequestTaskObject>(requestId),
                                          repairs)});
}

Ptr<ITask> UnitRequestTaskData::CreateTask(Container& container) const {
    return New<UnitRequestTask>(Id(), Info(), _requestId, container.Resolve<ITaskObjectsRegistry>(),
                                container.Resolve<IRepairableSaveHandler>());
}

}  // namespace game
