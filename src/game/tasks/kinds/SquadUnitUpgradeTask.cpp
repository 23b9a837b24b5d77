/*
 * Asks for one unit of the squad, whichever it is, to reach a target level. CreateTask wraps a
 * single subtask whose progress is the highest level found among the units. That level is read
 * when the subtask starts and again whenever card data changes.
 */
#include "game/tasks/kinds/SquadUnitUpgradeTask.h"

#include "game/entities/squad/SquadSaveData.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/tasks/ITaskObjectsRegistry.h"
#include "game/tasks/SingleStepTask.h"
#include "game/tasks/objects/UITaskPointerObject.h"

namespace game {

DEFINE_REFLECTION(SquadUnitUpgradeTaskData, TaskData, _targetLevel)
REGISTER_TYPE(SquadUnitUpgradeTaskData);

// A configured target of 0 or less is raised to 1, so an empty squad, whose highest level is 0,
// never meets it.
SquadUnitUpgradeSubtask::SquadUnitUpgradeSubtask(const std::string& taskId, SquadService& squad,
                                                 ITaskObjectsRegistry& objects, int targetLevel)
    : BaseSubtask(taskId, std::max(1, targetLevel)), _squad(squad), _objects(objects) {}

void SquadUnitUpgradeSubtask::Hint(TaskHintType type) {
    RequestHint(type, _objects.TryGetObject<UITaskPointerObject>("squad_button_task_object_id"));
}

// Null entries are skipped, and a unit without card data counts as level 1. Levels 3 and 7 plus a
// unit with no card give 7.
int SquadUnitUpgradeSubtask::HighestLevel() const {
    int highest = 0;
    for (const UnitSquadData* unit : _squad.GetAllUnitData()) {
        const UnitCardData* card = unit ? _squad.TryGetCardDataById(unit->Id) : nullptr;
        if (unit) highest = std::max(highest, card ? card->Level : 1);
    }
    return highest;
}

void SquadUnitUpgradeSubtask::Initialize() {
    SetInitialProgress(HighestLevel());
    // The id in the event is ignored and all units are gone through again, as the highest level
    // may belong to another one.
    Heard.Add(_squad.OnUnitCardDataChanged, Bind(this, [this](const std::string&) { UpdateProgress(HighestLevel()); }));
}

Ptr<ITask> SquadUnitUpgradeTaskData::CreateTask(Container& container) const {
    return New<SingleStepTask>(Id(), Info(),
                               New<SquadUnitUpgradeSubtask>(Id(), container.Resolve<SquadService>(),
                                                            container.Resolve<ITaskObjectsRegistry>(), _targetLevel));
}

}  // namespace game
