/*
 * Records kills per spawner in the save data and moves a spawner from the unfinished list to the
 * completed one with its last kill. Callers should ask IsCompleted first, because GetKilledIndexes
 * gives an empty list both for a completed spawner and for one without kills.
 */
#include "game/entities/enemies/spawning/SpawnerKillProgress.h"

namespace game {

bool SpawnerKillProgressSaveHandler::IsCompleted(const std::string& spawnerId) const {
    return std::ranges::count(_record->CompletedSpawnerIds, spawnerId) > 0;
}

std::vector<int> SpawnerKillProgressSaveHandler::GetKilledIndexes(const std::string& spawnerId) const {
    const auto entry = std::ranges::find(_record->InProgressEntries, spawnerId, &SpawnerKillEntry::Id);
    return entry == _record->InProgressEntries.end() ? std::vector<int>() : entry->KilledRequestIndexes;
}

void SpawnerKillProgressSaveHandler::RecordKill(const std::string& spawnerId, int requestIndex, int totalRequests) {
    if (totalRequests < 1 || requestIndex < 0 || spawnerId.empty() || IsCompleted(spawnerId)) return;
    std::vector<SpawnerKillEntry>& entries = _record->InProgressEntries;
    auto entry = std::ranges::find(entries, spawnerId, &SpawnerKillEntry::Id);
    if (entry == entries.end()) entry = entries.insert(entries.end(), {.Id = spawnerId});
    std::vector<int>& killed = entry->KilledRequestIndexes;
    // A repeated index must not count twice. With 3 requests, the kills 0, 2 and 2 leave the
    // spawner unfinished until 1 is added.
    if (std::ranges::count(killed, requestIndex) > 0) return;
    killed.push_back(requestIndex);
    if (static_cast<int>(killed.size()) >= totalRequests) {
        // Neither entry nor killed may be used after this, since both refer to the erased element.
        entries.erase(entry);
        _record->CompletedSpawnerIds.push_back(spawnerId);
        _saves.SaveSoon();  // he may have been a boss
    }
    _record.Save();
}

}  // namespace game
