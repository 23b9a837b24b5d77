/*
 * Keeps the list of killed eggs free of duplicates and empty ids, and saves only when an id is
 * really new.
 */
#include "game/entities/enemies/EggOutpostKillSaveHandler.h"

namespace game {

bool EggOutpostKillSaveHandler::IsEggKilled(const std::string& eggId) const {
    return !eggId.empty() && std::ranges::count(_record->KilledEggIds, eggId) > 0;
}

void EggOutpostKillSaveHandler::MarkEggKilled(const std::string& eggId) {
    if (eggId.empty() || IsEggKilled(eggId)) return;
    _record->KilledEggIds.push_back(eggId);
    _record.Save();
    _saves.SaveSoon();
}

}  // namespace game
