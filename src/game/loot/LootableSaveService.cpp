#include "game/loot/LootableSaveService.h"

#include "game/save/ISaveService.h"

namespace game {

LootableSaveService::LootableSaveService(ISaveService& saveService) : _saveService(saveService) {
    _data = _saveService.Load<LootablesData>(LootablesDataKey);
    Rebuild();
}

void LootableSaveService::Rebuild() {
    _healthById.clear();
    for (const LootableEntry& entry : _data.SavedLootables) _healthById[entry.Id] = entry.Health;
    _destroyed = {_data.DestroyedLootables.begin(), _data.DestroyedLootables.end()};
}

std::optional<int> LootableSaveService::TryGetHealth(uint32_t id) const {
    if (_destroyed.contains(id)) return 0;
    const auto found = _healthById.find(id);
    return found == _healthById.end() ? std::nullopt : std::optional(found->second);
}

void LootableSaveService::Save(uint32_t id, int health) {
    health < 1 ? SaveDestroyed(id) : SaveStanding(id, health);
    _saveService.Save(LootablesDataKey, _data);
}

void LootableSaveService::SaveStanding(uint32_t id, int health) {
    _healthById[id] = health;
    const auto entry = std::ranges::find(_data.SavedLootables, id, &LootableEntry::Id);
    if (entry == _data.SavedLootables.end()) {
        _data.SavedLootables.push_back({id, health});
    } else {
        entry->Health = health;
    }
}

void LootableSaveService::SaveDestroyed(uint32_t id) {
    _healthById.erase(id);
    std::erase_if(_data.SavedLootables, [id](const LootableEntry& entry) { return entry.Id == id; });
    if (_destroyed.insert(id).second) _data.DestroyedLootables.push_back(id);
}

void LootableSaveService::ResetLocationData() {
    _data = {};
    Rebuild();
    _saveService.Save(LootablesDataKey, _data);
}

}  // namespace game
