/*
 * Searches the saved list from front to back, and writes the record after each change.
 */
#include "game/loot/observers/ObserversSaveHandler.h"

namespace game {

bool ObserversSaveHandler::Contains(uint32_t id) const { return std::ranges::find(_data->IDs, id) != _data->IDs.end(); }

void ObserversSaveHandler::AddID(uint32_t id) {
    if (!Contains(id)) _data->IDs.push_back(id);
    // Saved even when the id was known already.
    Save();
}
void ObserversSaveHandler::Reset() {
    _data->IDs.clear();
    Save();
}
void ObserversSaveHandler::Save() {
    _data->Version = CurrentVersion;
    _data.Save();
}

}  // namespace game
