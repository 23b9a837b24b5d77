/*
 * Declares the service for owned, worn and new items. Lists are worked out from the store and the
 * record at each call, and no cache has to be kept in step with them. Auto-equip and its
 * availability share one search, as do taking new items and asking for them, so the question and
 * the deed agree.
 */
#pragma once

#include "game/inventory/IInventoryService.h"
#include "game/inventory/InventoryStore.h"

namespace game {

class InventoryRecord;

// Changes to the worn and new lists should go through its methods, as those also raise the events
// that other services count by.
class InventoryService final : public Object, public IInventoryService {
public:
    struct Services : Dependencies {
        InventoryRecord& Record;
        InventoryCatalogue& Catalogue;
        IMessagingService& Messages;
    };
    explicit InventoryService(Services services);

    bool IsFeatureUnlocked() const override;
    void UnlockFeature(bool isForcedUnlock) override;
    bool IsCategoryUnlocked(InventoryCategory category) const override;
    void UnlockCategory(InventoryCategory category) override;

    // Returned by value, so a caller may remove items while going through the list.
    InventoryItems GetAllItems() const override { return _store.All(); }
    Ref<IInventoryItem> GetItem(std::string_view uniqueID) const override { return _store.Find(uniqueID); }
    // Makes an item without adding it: it is in neither the store nor the record until AddItem
    // gets it.
    Ptr<IInventoryItem> CreateItem(std::string_view id, InventoryRarity rarity) const override;
    void AddItem(const Ptr<IInventoryItem>& item) override;
    Ref<IInventoryItem> AddItem(const InventoryItemData& data) override;
    Ref<IInventoryItem> AddRandomItem(InventoryRarity rarity) override;
    InventoryItems AddRandomItems(int count, InventoryRarity rarity) override;
    void RemoveItem(const Ref<IInventoryItem>& item) override;

    void EquipItem(const Ref<IInventoryItem>& item) override;
    void EquipItemsGroup(const InventoryItems& items) override;
    // No other item follows, so it isn't a swap, and listeners may drop its effects at once.
    void UnequipItem(const Ref<IInventoryItem>& item) override { TakeOff(item, false); }
    bool IsItemEquipped(const Ref<IInventoryItem>& item) const override;
    InventoryItems GetEquippedItems() const override;
    Ref<IInventoryItem> GetEquippedItem(InventoryItemType type) const override;
    void AutoEquip() override { EquipItemsGroup(FindBetterItems()); }
    bool IsAutoEquipAvailable() const override { return !FindBetterItems().empty(); }

    bool HasNewItems(InventoryCategory category) const override { return !FindNewItems(category).empty(); }
    InventoryItems TakeNewItems(InventoryCategory category) override;
    bool HasNewItemMarker(const Ref<IInventoryItem>& item) const override;
    void RemoveNewItemMarker(const Ref<IInventoryItem>& item) override;

private:
    /// False for what isn't worn.
    bool TakeOff(const Ref<IInventoryItem>& item, bool isSwapped);
    InventoryItems FindNewItems(InventoryCategory category) const;
    /// What auto-equip would put on, in the order of the places.
    InventoryItems FindBetterItems() const;

    // Has to stand before the store, which is built from the record and the catalogue in here.
    Services _services;
    InventoryStore _store;
};

}  // namespace game
