/*
 * Narrows the inventory down to the gun. The getters ask the inventory anew at each call and keep
 * no copy, so there is nothing here that could fall out of step with it.
 */
#include "game/inventory/EquipService.h"

#include "game/entities/weapons/WeaponData.h"
#include "game/inventory/IInventoryService.h"
#include "game/inventory/InventoryEvents.h"

namespace game {

// Changes of other worn types are dropped, so listeners of OnWeaponChanged aren't woken by them.
EquipService::EquipService(IInventoryService& inventory) : _inventory(inventory) {
    HearWorn(_subscriptions, Bind(this, [this](InventoryItemType type) {
                 if (type == InventoryItemType::RangeWeapon) OnWeaponChanged();
             }));
}

Ptr<WeaponData> EquipService::GetEquippedWeapon() const {
    const Ref<IInventoryItem> gun = GetEquippedWeaponInventoryItem();
    if (!gun) return nullptr;
    const Ptr<WeaponData> data = Assets::Load<WeaponData>(gun->Data().WornAs);
    // Null has two causes: without a gun it is returned silently, while a gun whose WornAs leads
    // to no asset is logged.
    if (!data) Log::Error(Format("[EquipService] There is no gun '{0}' for item {1}", gun->Data().WornAs, gun->ID()));
    return data;
}

Ref<IInventoryItem> EquipService::GetEquippedWeaponInventoryItem() const {
    return _inventory.GetEquippedItem(InventoryItemType::RangeWeapon);
}

Ptr<Sprite> EquipService::GetEquippedWeaponIcon() const {
    const Ref<IInventoryItem> gun = GetEquippedWeaponInventoryItem();
    return gun ? gun->Data().ItemIcon : nullptr;
}

}  // namespace game
