#pragma once

#include "game/economy/resources/ResourceData.h"
#include "game/inventory/InventoryItem.h"

namespace game {

class BioCoreService;
class IInventoryService;
class IResourceParticleService;
class LootboxSpawnerSaveHandler;
class TowerDefenseRaidSaveHandler;
struct WorldLootboxLootGrantedMessage;

/// What she has found on this visit. It lies in her store and her inventory already; whoever flies home before the end
/// leaves it behind. Bio cores are no loot, and what was bought or earned otherwise is hers.
class TdRaidLootTracker final : public Object {
public:
    struct Services : Dependencies {
        Ref<TowerDefenseRaidSaveHandler> Save;
        Ref<BioCoreService> BioCores;
        Ref<LootboxSpawnerSaveHandler> Chests;
        IResourceParticleService& Drops;
        IResourcesService& Resources;
        IResourceDataRepository& Catalogue;
        IInventoryService& Inventory;
        IMessagingService& Messages;
    };
    explicit TdRaidLootTracker(Services services) : _services(std::move(services)) {}

    void StartTracking();
    void StopTracking() { _found.Clear(); }

    /// In the order in which they were first found.
    std::vector<ResourceCapacity> CollectedResources() const;
    InventoryItems CollectedItems() const;

    /// Takes all of it from her, as far as it is still there, and closes the chests again.
    void LeaveBehind();

private:
    void HandleChest(const WorldLootboxLootGrantedMessage& loot);
    void Add(const Ptr<ResourceData>& resource, int amount);

    Services _services;
    Subscriptions _found;
};

}  // namespace game
