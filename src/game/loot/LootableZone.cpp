/*
 * Opens a zone when its task is completed, and records that in the level save. Initialize relies
 * on the services from Construct: it takes over a saved opening, or checks the task and, if need
 * be, waits for OnTaskIndexUpdate.
 */
#include "game/loot/LootableZone.h"

#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/save/ILevelSaveService.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskData.h"

namespace game {

DEFINE_REFLECTION(LootableZone, NoBase, _zoneSaveID, _activatedAfterTask, _activeZoneCollider,
                  _isOverridePlayerSpawnPoint, _spawnPoint)
REGISTER_TYPE(LootableZone);

void LootableZone::Construct(ITaskProvider& taskProvider, ILevelSaveService& levelSave,
                             Optional<PlayerCharacterController> hero) {
    _taskProvider = &taskProvider;
    _levelSave = &levelSave;
    _hero = std::move(hero);
}
void LootableZone::FillUnset() {
    if (!_activeZoneCollider) _activeZoneCollider = Owner().Get<Collider>();
}

void LootableZone::Initialize() {
    // Done before the return below, so that open zones add their place too.
    if (_hero && _spawnPoint && !_isOverridePlayerSpawnPoint)
        _hero->AddPlaceToGetUp(GetBounds(), _spawnPoint->Position());
    _isActive = _levelSave->IsZoneActivated(_zoneSaveID);
    // A restored zone raises no OnZoneActivated and moves no checkpoint; both belong to the
    // opening itself.
    if (_isActive) return;
    CheckTask();
    // CheckTask may just have opened it; a subscription made now would let the next update open it
    // again.
    if (!_isActive) _subscriptions.Add(_taskProvider->OnTaskIndexUpdate, Bind<&LootableZone::CheckTask>(this));
}

void LootableZone::CheckTask() {
    if (_activatedAfterTask && _taskProvider->IsTaskCompleted(_activatedAfterTask->Id())) Open();
}

void LootableZone::Open() {
    _subscriptions.Clear();
    _isActive = true;
    _levelSave->ActivateZone(_zoneSaveID);
    if (_isOverridePlayerSpawnPoint && _spawnPoint) _levelSave->SaveCheckPoint(_spawnPoint->Position());
    OnZoneActivated(*this);
}

Bounds LootableZone::GetBounds() const { return _activeZoneCollider->WorldBounds(); }

}  // namespace game
