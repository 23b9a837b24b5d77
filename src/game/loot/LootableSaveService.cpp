/*
 * Keeps lootable health in one saved record with two lists: ids that still have health, and ids
 * that are broken. Save moves an id to the second list once its health is below 1, and writes the
 * record each time.
 */
#include "game/loot/LootableSaveService.h"

namespace game {

bool LootableSaveService::IsBroken(uint32_t id) const {
    return std::ranges::find(_record->DestroyedLootables, id) != _record->DestroyedLootables.end();
}

std::optional<int> LootableSaveService::TryGetHealth(uint32_t id) const {
    // Zero means broken, no value means never saved. The broken list is asked first, so it wins
    // over an entry with health.
    if (IsBroken(id)) return 0;
    const auto entry = std::ranges::find(_record->SavedLootables, id, &LootableEntry::Id);
    return entry == _record->SavedLootables.end() ? std::nullopt : std::optional(entry->Health);
}

void LootableSaveService::Save(uint32_t id, int health) {
    std::vector<LootableEntry>& standing = _record->SavedLootables;
    const auto entry = std::ranges::find(standing, id, &LootableEntry::Id);
    if (health >= 1) {
        (entry == standing.end() ? standing.emplace_back(id) : *entry).Health = health;
    } else {
        if (entry != standing.end()) standing.erase(entry);
        if (!IsBroken(id)) _record->DestroyedLootables.push_back(id);
    }
    _record.Save();
}

void LootableSaveService::ResetLocationData() {
    *_record = {};
    _record.Save();
}

}  // namespace game
