/*
 * Two small components through which scene events open parts of the inventory or give an item.
 */
#pragma once

#include "game/inventory/InventoryTypes.h"

// For the events of scenes.

namespace game {

class IInventoryService;
class InventoryItemData;

class InventoryActivator final : public Component {
public:
    void Construct(IInventoryService& inventory) { _inventory = &inventory; }
    /// Equipment, with the places on the gun.
    void Activate();

private:
    // Set by Construct, which must run before Activate, as that doesn't check for null. Not owned.
    IInventoryService* _inventory = nullptr;
    REFLECT(InventoryActivator)
};

class InventoryCategoryUnlocker final : public Component {
public:
    void Construct(IInventoryService& inventory) { _inventory = &inventory; }
    void UnlockCategory(InventoryCategory category);
    void GiveItem(Ptr<InventoryItemData> data);

private:
    // The same holds here: UnlockCategory and GiveItem need Construct first.
    IInventoryService* _inventory = nullptr;
    REFLECT(InventoryCategoryUnlocker)
};

}  // namespace game
