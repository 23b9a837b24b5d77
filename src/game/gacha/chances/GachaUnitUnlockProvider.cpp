/*
 * Tells whether a unit is still held back by an unfinished task. The pairs of unit and task are
 * read once, but the state of the task is asked at each call, so a unit comes free as soon as its
 * task is completed.
 */
#include "game/gacha/chances/GachaUnitUnlockProvider.h"

#include "game/assets/SOLoader.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskData.h"

namespace game {

DEFINE_REFLECTION(GachaUnitUnlockConfig::GachaUnitUnlockEntry, NoBase, UnitData, UnlockTask)
DEFINE_REFLECTION(GachaUnitUnlockConfig, NoBase, Entries)
REGISTER_TYPE(GachaUnitUnlockConfig);

GachaUnitUnlockProvider::TaskIds GachaUnitUnlockProvider::Load() const {
    TaskIds ids;
    if (const auto config = _loader.Load<GachaUnitUnlockConfig>(GachaUnitUnlockConfig::ConfigKey, true)) {
        for (const auto& entry : config->Entries) {
            // An entry that lacks either half locks nobody. Of two entries for one unit the last
            // counts.
            if (entry.UnitData && entry.UnlockTask) ids[entry.UnitData->Id] = entry.UnlockTask->Id();
        }
    }
    return ids;
}

bool GachaUnitUnlockProvider::IsLocked(std::string_view unitId) const {
    if (!_taskIdByUnitId) _taskIdByUnitId = Load();
    const auto task = _taskIdByUnitId->find(unitId);
    return task != _taskIdByUnitId->end() && !_tasks.IsTaskCompleted(task->second);
}

}  // namespace game
