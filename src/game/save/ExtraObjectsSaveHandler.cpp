#include "game/save/ExtraObjectsSaveHandler.h"

#include "game/save/ISaveService.h"

namespace game {

void ExtraObjectsSaveHandler::Initialize() {
    _save = _saveService.Load<ExtraObjectsSaveData>(ExtraObjectsDataKey);
    _data.clear();
    for (const std::string& id : _save.SimpleSavedData) _data.insert(id);
}

void ExtraObjectsSaveHandler::SaveObject(const std::string& id) {
    _data.insert(id);
    Save();
}
void ExtraObjectsSaveHandler::ResetObject(const std::string& id) {
    if (_data.erase(id)) Save();
}
void ExtraObjectsSaveHandler::Reset() {
    _data.clear();
    Save();
}

void ExtraObjectsSaveHandler::Save() {
    _save.SimpleSavedData.assign(_data.begin(), _data.end());
    _save.Version = CurrentVersion;
    _saveService.Save(ExtraObjectsDataKey, _save);
}

}  // namespace game
