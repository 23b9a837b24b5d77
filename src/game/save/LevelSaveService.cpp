/*
 * Changes one level record in memory and passes each change on through Save, which stamps the
 * version first. Only SetCheckPoint leaves the saving to its caller.
 */
#include "game/save/LevelSaveService.h"

namespace game {

void LevelSaveService::Save() {
    _data->Version = CurrentVersion;
    _data.Save();
}

void LevelSaveService::SetAsInitialized() {
    _data->IsInitialized = true;
    Save();
}

// Apart from Save so that DefaultCheckPoint can use it alone: the zero position then goes out with
// whatever is saved next.
void LevelSaveService::SetCheckPoint(Vector3 position) {
    _data->CheckPointX = position.X;
    _data->CheckPointY = position.Y;
    _data->CheckPointZ = position.Z;
}
void LevelSaveService::SaveCheckPoint(Vector3 position) {
    SetCheckPoint(position);
    Save();
}

void LevelSaveService::SaveCurrentScene(std::string sceneId) {
    _data->CurrentScene = std::move(sceneId);
    Save();
}

bool LevelSaveService::IsZoneActivated(int id) const {
    return std::ranges::find(_data->ActivatedLootableZones, id) != _data->ActivatedLootableZones.end();
}
void LevelSaveService::ActivateZone(int id) {
    _data->ActivatedLootableZones.push_back(id);
    Save();
}

}  // namespace game
