/*
 * Declares the service behind ILootboxService, which gives out the loot of chests, tracks those
 * standing in the world and holds the feature's unlock. Its collaborators come in one struct of
 * references, and the spawned chests are the only state it keeps itself.
 */
#pragma once

#include "game/lootbox/ILootboxService.h"

namespace game {

class IInventoryService;
class LootboxDatabase;
class LootboxDropService;
class LootboxSaveHandler;
class LootboxSpawnerSaveHandler;

class LootboxService final : public Object, public ILootboxService {
public:
    // The service copies this struct, but the members are references, so what they name must
    // outlive the service.
    struct Services : Dependencies {
        LootboxDatabase& Database;
        LootboxSaveHandler& Saves;
        LootboxSpawnerSaveHandler& WorldSaves;
        LootboxDropService& Drops;
        IInventoryService& Inventory;
        IResourcesService& Resources;
        IMessagingService& Messages;
        ISaveService& SaveService;
        ITaskProvider& Tasks;
    };
    explicit LootboxService(const Services& services) : _services(services) {}
    /// Waits for the task that brings chests into the game.
    void Initialize();

    bool IsFeatureUnlocked() const override;
    void UnlockFeature() override;
    void RegisterSpawnedLootbox(const Ref<Lootbox>& lootbox) override;
    void UnregisterSpawnedLootbox(const Ref<Lootbox>& lootbox) override;
    // This is the live list: registering or unregistering a chest while looping over it
    // invalidates the loop's iterators. It may hold null entries until the next registration.
    const std::vector<Ref<Lootbox>>& GetSpawnedLootboxes() const override { return _spawned; }
    LootboxDrop OpenWorld(const std::string& saveKey, LootboxType type, const std::string& dropID,
                          LootboxOpenContext context) override;
    LootboxDrop Open(const Ptr<LootboxData>& data, const std::string& shopDropID, const std::string& dropID,
                     LootboxOpenContext context) override;
    LootboxDrop Roll(const Ptr<LootboxData>& data, const std::string& shopDropID, const std::string& dropID,
                     LootboxOpenContext context) override;

private:
    /// Rolls the drop and gives it to the player.
    LootboxDrop Give(const std::string& dropID);

    Services _services;
    std::vector<Ref<Lootbox>> _spawned;
};

}  // namespace game
