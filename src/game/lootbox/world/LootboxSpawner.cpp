/*
 * Puts a chest at its place on waking, and on opening hands its save key, type and drop to the
 * lootbox service.
 */
#include "game/lootbox/world/LootboxSpawner.h"

#include "game/lootbox/ILootboxService.h"
#include "game/lootbox/LootboxSpawnerSaveHandler.h"

namespace game {

DEFINE_REFLECTION(LootboxSpawner, NoBase, _saveKey, _dropID, _lootboxPrefab, _alwaysSpawn, _tutorialFreeSpawn)
REGISTER_TYPE(LootboxSpawner);

void LootboxSpawner::Construct(Container& container, ILootboxService& lootboxes, LootboxSpawnerSaveHandler& saves) {
    _container = &container;
    _lootboxes = &lootboxes;
    _saves = &saves;
}

void LootboxSpawner::OnWake() {
    // A collected place stays empty unless _alwaysSpawn is set, and _lootbox is then never filled.
    if (_saves->IsCollected(_saveKey) && !_alwaysSpawn) return;
    _lootbox = _container->Instantiate(*_lootboxPrefab, {.Parent = &Owner()});
    // Set before the chest is registered, so the service receives it already free.
    if (_tutorialFreeSpawn) _lootbox->SetFree();
    _lootbox->OnOpened.Add(Bind<&LootboxSpawner::GiveLoot>(this));
    _lootboxes->RegisterSpawnedLootbox(_lootbox);
}

void LootboxSpawner::GiveLoot(LootboxOpenContext context) {
    _lootboxes->UnregisterSpawnedLootbox(_lootbox);
    _lootboxes->OpenWorld(_saveKey, _lootbox->Type(), _dropID, context);
}

}  // namespace game
