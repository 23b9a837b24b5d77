/*
 * Completes when one particular enemy in the scene dies. CreateTask looks up the enemy's task
 * object by id and gives it to a single subtask, which listens for the death and also uses the
 * object for hints.
 */
#include "game/tasks/kinds/StaticEnemyDestroyTask.h"

#include "game/tasks/BaseSubtask.h"
#include "game/tasks/SingleStepTask.h"
#include "game/tasks/TaskEvents.h"
#include "game/tasks/objects/StaticEnemyTaskObject.h"

namespace game {

REGISTER_TYPE(StaticEnemyTaskObject);
DEFINE_REFLECTION(StaticEnemyDestroyTaskData, TaskData, _staticEnemyObjectID)
REGISTER_TYPE(StaticEnemyDestroyTaskData);

namespace {

class StaticEnemyDestroySubtask final : public BaseSubtask {
public:
    StaticEnemyDestroySubtask(const std::string& taskId, Ref<StaticEnemyTaskObject> object)
        : BaseSubtask(taskId), _object(std::move(object)) {}
    // The null checks come first, so IsDead is asked only of an enemy that exists. No object, no
    // enemy and a dead enemy all count as done.
    bool CanAutoComplete() override { return !_object || !_object->Enemy() || _object->Enemy()->IsDead(); }
    void Hint(TaskHintType type) override { RequestHint(type, _object); }

private:
    void Initialize() override {
        // Nothing to listen to here, and CanAutoComplete already answers true for this case.
        if (!_object || !_object->Enemy()) return;
        // One death fills the whole progress, whatever the target is.
        Heard.Add(_object->Enemy()->OnDead, Bind(this, [this] { UpdateProgress(TargetProgress()); }));
    }
    Ref<StaticEnemyTaskObject> _object;
};

}  // namespace

Ptr<ITask> StaticEnemyDestroyTaskData::CreateTask(Container& container) const {
    const auto& objects = container.Resolve<ITaskObjectsRegistry>();
    return New<SingleStepTask>(
        Id(), Info(),
        New<StaticEnemyDestroySubtask>(Id(), objects.TryGetObject<StaticEnemyTaskObject>(_staticEnemyObjectID)));
}

}  // namespace game
