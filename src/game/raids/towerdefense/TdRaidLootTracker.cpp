/*
 * Writes down in the raid's save what drops and chests bring during a visit, so that the record
 * outlasts a closed game. The goods themselves are not held here: the record has only ids and
 * amounts, which are looked up again when somebody asks for the result. LeaveBehind reads the same
 * record to take everything back, so it has to run before the session is cleared.
 */
#include "game/raids/towerdefense/TdRaidLootTracker.h"

#include "game/economy/resources/IResourceDataRepository.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/inventory/IInventoryService.h"
#include "game/loot/IResourceParticleService.h"
#include "game/lootbox/LootboxMessages.h"
#include "game/lootbox/LootboxSpawnerSaveHandler.h"
#include "game/messaging/IMessagingService.h"
#include "game/raids/towerdefense/BioCoreService.h"
#include "game/raids/towerdefense/TowerDefenseRaidSaveHandler.h"

namespace game {

void TdRaidLootTracker::StartTracking() {
    _found.Add(_services.Drops.OnDropped, Bind(this, [this](const ResourceCapacity& drop) {
                   Add(drop.Data, drop.Capacity);
                   _services.Save->Save();
               }));
    _found.Hear<WorldLootboxLootGrantedMessage>(_services.Messages, Bind<&TdRaidLootTracker::HandleChest>(this));
    _found.Add(_services.Chests->OnCollected, Bind(this, [this](const std::string& chest) {
                   _services.Save->Data().OpenedChests.push_back(chest);
                   _services.Save->Save();
               }));
}

void TdRaidLootTracker::HandleChest(const WorldLootboxLootGrantedMessage& loot) {
    for (const ResourceReward& reward : loot.Resources) Add(reward.Data, reward.ResourceCount);
    std::vector<std::string>& items = _services.Save->Data().CollectedRaidLootboxItemIds;
    items.insert(items.end(), loot.ItemUniqueIds.begin(), loot.ItemUniqueIds.end());
    _services.Save->Save();
}

void TdRaidLootTracker::Add(const Ptr<ResourceData>& resource, int amount) {
    // Bio cores are kept out here, for drops and chests alike, so they neither show up in the
    // result nor get removed by LeaveBehind.
    if (!resource || amount <= 0 || resource == _services.BioCores->Resource()) return;
    std::vector<ResourceTrackingEntry>& collected = _services.Save->Data().CollectedRaidResources;
    const auto entry = std::ranges::find(collected, resource->ID, &ResourceTrackingEntry::ResourceId);
    if (entry == collected.end()) {
        collected.push_back({resource->ID, amount});
    } else {
        // One entry for each resource: 5 and later 3 of the same make a single entry of 8, at its
        // first place.
        entry->Amount += amount;
    }
}

std::vector<ResourceCapacity> TdRaidLootTracker::CollectedResources() const {
    std::vector<ResourceCapacity> collected;
    for (const ResourceTrackingEntry& entry : _services.Save->Data().CollectedRaidResources) {
        // An id that the catalogue no longer knows is passed over.
        if (const Ptr<ResourceData> resource = _services.Catalogue.TryGetResource(entry.ResourceId)) {
            collected.push_back({.Data = resource, .Capacity = entry.Amount});
        }
    }
    return collected;
}

InventoryItems TdRaidLootTracker::CollectedItems() const {
    InventoryItems items;
    for (const std::string& id : _services.Save->Data().CollectedRaidLootboxItemIds) {
        // An item that has left the inventory since is skipped, so LeaveBehind doesn't try to
        // remove it.
        if (const Ref<IInventoryItem> item = _services.Inventory.GetItem(id)) items.push_back(item);
    }
    return items;
}

void TdRaidLootTracker::LeaveBehind() {
    // Comes first, so that whatever is recorded on landing is already in the list that the next
    // line reads.
    _services.Drops.LandAll();
    _services.Resources.ChangeTogether([this] { _services.Resources.RemoveResource(CollectedResources()); });
    for (const Ref<IInventoryItem>& item : CollectedItems()) _services.Inventory.RemoveItem(item);
    for (const std::string& chest : _services.Save->Data().OpenedChests) _services.Chests->Forget(chest);
}

}  // namespace game
