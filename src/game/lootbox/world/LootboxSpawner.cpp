#include "game/lootbox/world/LootboxSpawner.h"

#include "game/lootbox/LootboxSpawnerSaveHandler.h"

namespace game {

DEFINE_REFLECTION(LootboxSpawner, NoBase, _saveKey, _dropID, _lootboxPrefab, _alwaysSpawn, _tutorialFreeSpawn)
REGISTER_TYPE(LootboxSpawner);

void LootboxSpawner::OnWake() {
    if (_saves->IsCollected(_saveKey) && !_alwaysSpawn) return;
    _lootbox = Instantiate(*_lootboxPrefab, {.Parent = &Owner()});
}

}  // namespace game
