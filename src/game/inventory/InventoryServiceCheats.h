/*
 * Declares the debug panel's object for equipment: a few editable fields, and actions without
 * arguments that read them. It holds references to the services and no inventory state of its own.
 */
#pragma once

#include "game/inventory/InventoryTypes.h"

namespace game {

class IInventoryMergeService;
class IInventoryService;
class IInventoryUpgradesService;
class InventoryCatalogue;

/// Equipment for developers. It can do all that players do in the windows, too.
class InventoryServiceCheats final : public Object {
public:
    struct Services : Dependencies {
        IInventoryService& Inventory;
        IInventoryUpgradesService& Upgrades;
        IInventoryMergeService& Merges;
        InventoryCatalogue& Catalogue;
        ICheatService& Cheats;
    };
    explicit InventoryServiceCheats(Services services) : _services(std::move(services)) {}
    /// On the panel from now on.
    void Initialize();

    // Used where an item is made by id or at random, and when all are added with the selected
    // rarity. The other actions that add everything ignore it.
    InventoryRarityType RarityType = InventoryRarityType::Common;
    // Read by AddRandomItems alone. Zero or less adds nothing.
    int RandomItemCount = 5;
    std::string ItemId = "pistol_1";

    void AddItem();
    void AddRandomItem();
    void AddRandomItems();
    void AddAllItems() { AddAll(InventoryCategory::All); }
    void AddAllMergeItems() { AddAll(InventoryCategory::Merge); }
    void AddAllAttachmentsItems() { AddAll(InventoryCategory::Attachments); }
    void AddAllItemsWithSelectedRarity();
    void RemoveAllItems();
    void UnlockFeature();
    void UnlockMergeCategory();
    void UnlockAttachmentsCategory();

    void AutoEquip();
    void UnequipAll();
    void AutoMerge();
    void UpgradeGun();
    std::string Worn() const;

    REFLECT(InventoryServiceCheats, RarityType, RandomItemCount, ItemId)

private:
    // Adds one item for each definition of the category, or for each definition there is when the
    // category is All.
    void AddAll(InventoryCategory category);
    Services _services;
};

}  // namespace game
