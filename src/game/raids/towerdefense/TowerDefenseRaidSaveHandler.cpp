/*
 * Keeps the progress of defense raids in one record: the wins of each raid, which stay, and the
 * running visit, which is wiped when a session starts or is cleared. The methods that change
 * something do so in memory, and callers finish with Save or InstantlySave. The TryMark methods
 * return false on a repeat, so a caller can act just once per visit.
 */
#include "game/raids/towerdefense/TowerDefenseRaidSaveHandler.h"

namespace game {

namespace {

template <class List, class Value>
bool Contains(const List& list, const Value& value) {
    return std::ranges::find(list, value) != list.end();
}
template <class List, class Value>
bool AddNew(List& list, const Value& value) {
    if (Contains(list, value)) return false;
    list.push_back(value);
    return true;
}

}  // namespace

void TowerDefenseRaidSaveHandler::Save() {
    _record->Version = TowerDefenseRaidSaveData::CurrentVersion;
    _record.Save();
}

void TowerDefenseRaidSaveHandler::InstantlySave() {
    Save();
    // Save comes first, so that the write asked for here has the latest changes.
    _saveService.SaveSoon();
}

void TowerDefenseRaidSaveHandler::StartSession(const std::string& raidId) {
    // Has to run before the id is set, because it empties ActiveRaidId as well.
    ClearSession();
    _record->ActiveRaidId = raidId;
}

void TowerDefenseRaidSaveHandler::ClearSession() {
    // A fresh record resets the visit as a whole, so a new field of the visit needs no line here.
    // One that must outlive the visit has to be carried over like CompletedRaids. Version is reset
    // too, and Save stamps it again.
    TowerDefenseRaidSaveData cleared;
    cleared.CompletedRaids = std::move(_record->CompletedRaids);
    *_record = std::move(cleared);
}

int TowerDefenseRaidSaveHandler::GetCompletedCount(std::string_view raidId) const {
    return RaidCompletionEntry::Find(_record->CompletedRaids, raidId);
}

int TowerDefenseRaidSaveHandler::GetTotalCompletedCount() const {
    // Repeats count: two wins of one raid give 2, which is enough to end the lessons of
    // IsTutorRaid.
    int sum = 0;
    for (const RaidCompletionEntry& entry : _record->CompletedRaids) sum += entry.Count;
    return sum;
}

void TowerDefenseRaidSaveHandler::IncrementCompleted(const std::string& raidId) {
    RaidCompletionEntry::Increment(_record->CompletedRaids, raidId);
}

bool TowerDefenseRaidSaveHandler::TryMarkWaveStarted(int waveNumber) {
    // With 3 waves started, 2 or 3 returns false and changes nothing, while 4 is stored and
    // returns true.
    if (_record->StartedWaveCount >= waveNumber) return false;
    _record->StartedWaveCount = waveNumber;
    return true;
}

bool TowerDefenseRaidSaveHandler::IsTaskCompleted(std::string_view taskId) const {
    return Contains(_record->CompletedTaskIds, taskId);
}
bool TowerDefenseRaidSaveHandler::TryMarkTaskCompleted(const std::string& taskId) {
    return AddNew(_record->CompletedTaskIds, taskId);
}

bool TowerDefenseRaidSaveHandler::IsFirstSpawnEnemyKilled(int spawnIndex) const {
    return Contains(_record->KilledFirstEnemySpawnIndices, spawnIndex);
}
bool TowerDefenseRaidSaveHandler::TryMarkFirstSpawnEnemyKilled(int spawnIndex) {
    return AddNew(_record->KilledFirstEnemySpawnIndices, spawnIndex);
}

std::optional<int> TowerDefenseRaidSaveHandler::TryGetRaidLootable(uint32_t id) const {
    const auto entry = std::ranges::find(_record->RaidLootables, id, &RaidLootableEntry::LootableId);
    return entry == _record->RaidLootables.end() ? std::nullopt : std::optional(entry->Health);
}

void TowerDefenseRaidSaveHandler::SaveRaidLootable(uint32_t id, int health) {
    std::vector<RaidLootableEntry>& lootables = _record->RaidLootables;
    const auto entry = std::ranges::find(lootables, id, &RaidLootableEntry::LootableId);
    // Each id has one entry, so a later hit overwrites the health instead of adding a second one.
    if (entry == lootables.end()) {
        lootables.push_back({id, health});
    } else {
        entry->Health = health;
    }
}

}  // namespace game
