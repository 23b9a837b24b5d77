#include "game/tasks/kinds/RollGachaTask.h"

#include "game/entities/squad/SquadService.h"
#include "game/tasks/SingleStepTask.h"
#include "game/tasks/objects/SimpleTaskObject.h"

namespace game {

DEFINE_REFLECTION(RollGachaUnitTaskData, TaskData, _simpleTaskObjectId)
REGISTER_TYPE(RollGachaUnitTaskData);

RollGachaSubstask::RollGachaSubstask(const std::string& taskId, SquadService& squad, ITaskObjectsRegistry& objects,
                                     std::string objectId)
    : BaseSubtask(taskId), _squad(squad), _objects(objects), _objectId(std::move(objectId)) {}

void RollGachaSubstask::Initialize() {
    Heard.Add(_squad.OnAskReceiveVisualize, Bind(this, [this](const Ref<SceneObject>&, int, const Ptr<Sprite>&) {
                  if (!IsComplete()) Complete();
              }));
}

void RollGachaSubstask::Hint(TaskHintType type) {
    RequestHint(type, _objects.TryGetObject<SimpleTaskObject>(_objectId));
}

Ptr<ITask> RollGachaUnitTaskData::CreateTask(Container& container) const {
    return New<SingleStepTask>(Id(), Info(),
                               New<RollGachaSubstask>(Id(), container.Resolve<SquadService>(),
                                                      container.Resolve<ITaskObjectsRegistry>(), _simpleTaskObjectId));
}

}  // namespace game
