/*
 * Keeps the keys of opened chests in a saved record, each key once.
 */
#include "game/lootbox/LootboxSpawnerSaveHandler.h"

namespace game {

bool LootboxSpawnerSaveHandler::IsCollected(const std::string& saveKey) const {
    return std::ranges::find(_record->CollectedLootboxes, saveKey) != _record->CollectedLootboxes.end();
}

void LootboxSpawnerSaveHandler::MarkCollected(const std::string& saveKey) {
    // A second call for the same key neither saves nor raises OnCollected.
    if (IsCollected(saveKey)) return;
    _record->CollectedLootboxes.push_back(saveKey);
    _record.Save();
    // Raised after saving, so listeners find the key collected.
    OnCollected(saveKey);
}

void LootboxSpawnerSaveHandler::Forget(const std::string& saveKey) {
    if (std::erase(_record->CollectedLootboxes, saveKey) > 0) _record.Save();
}

}  // namespace game
