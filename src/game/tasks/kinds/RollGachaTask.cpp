/*
 * Runs a task that ends when the number of owned pulls rises above a baseline kept in the save.
 * The baseline is stored at the first start and cleared on completion, so progress outlasts a
 * restart. The squad's visualisation event tells when to compare again.
 */
#include "game/tasks/kinds/RollGachaTask.h"

#include "game/entities/squad/SquadService.h"
#include "game/gacha/IGachaSaveHandler.h"
#include "game/gacha/chances/SquadGachaInfoHandler.h"
#include "game/tasks/SingleStepTask.h"
#include "game/tasks/objects/SimpleTaskObject.h"

namespace game {

DEFINE_REFLECTION(RollGachaUnitTaskData, TaskData, _simpleTaskObjectId)
REGISTER_TYPE(RollGachaUnitTaskData);

RollGachaSubtask::RollGachaSubtask(const std::string& taskId, std::string objectId, Container& container)
    : BaseSubtask(taskId),
      _squad(container.Resolve<SquadService>()),
      _pulls(container.Resolve<SquadGachaInfoHandler>()),
      _saves(container.Resolve<IGachaSaveHandler>()),
      _objects(container.Resolve<ITaskObjectsRegistry>()),
      _objectId(std::move(objectId)) {}

// With a baseline of 12, a count of 13 is enough and 12 isn't. Without a baseline the task has not
// begun, so it can't be done.
bool RollGachaSubtask::CanAutoComplete() {
    const std::optional<int> before = _saves.TryGetShardTaskBaseline(TaskID());
    return before && _pulls.AllOwnedCount() > *before;
}

void RollGachaSubtask::Initialize() {
    // Stored just once. Overwriting it after a restart would swallow a roll made before: with 12
    // saved and 13 owned, the new baseline would be 13.
    if (!_saves.TryGetShardTaskBaseline(TaskID())) _saves.SetShardTaskBaseline(TaskID(), _pulls.AllOwnedCount());
    Heard.Add(_squad.OnAskReceiveVisualize, Bind(this, [this](const Ref<SceneObject>&, int, const Ptr<Sprite>&) {
                  if (!IsComplete() && CanAutoComplete()) Complete();  // else they were hers before
              }));
}

void RollGachaSubtask::Complete() {
    // A baseline left behind would be taken up if a task with this id began again.
    _saves.ClearShardTaskBaseline(TaskID());
    BaseSubtask::Complete();
}

void RollGachaSubtask::Hint(TaskHintType type) {
    RequestHint(type, _objects.TryGetObject<SimpleTaskObject>(_objectId));
}

Ptr<ITask> RollGachaUnitTaskData::CreateTask(Container& container) const {
    return New<SingleStepTask>(Id(), Info(), New<RollGachaSubtask>(Id(), _simpleTaskObjectId, container));
}

}  // namespace game
