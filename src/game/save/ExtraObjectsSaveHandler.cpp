/*
 * Keeps a list of object ids in a saved record, where being listed is the whole fact; changes are
 * saved at once.
 */
#include "game/save/ExtraObjectsSaveHandler.h"

namespace game {

bool ExtraObjectsSaveHandler::IsSaved(const std::string& id) const {
    return std::ranges::find(_data->SimpleSavedData, id) != _data->SimpleSavedData.end();
}

void ExtraObjectsSaveHandler::SaveObject(const std::string& id) {
    if (id.empty()) return Log::Error("An object without an id can't be saved: all of them would share one fact");
    // Keeps ids unique, though the record is saved either way.
    if (!IsSaved(id)) _data->SimpleSavedData.push_back(id);
    Save();
}
void ExtraObjectsSaveHandler::ResetObject(const std::string& id) {
    // An id that wasn't listed causes no save.
    if (std::erase(_data->SimpleSavedData, id)) Save();
}
void ExtraObjectsSaveHandler::Reset() {
    _data->SimpleSavedData.clear();
    Save();
}

void ExtraObjectsSaveHandler::Save() {
    _data->Version = CurrentVersion;
    _data.Save();
}

}  // namespace game
