/*
 * Declares the view of the inventory that deals with the worn gun alone.
 */
#pragma once

#include "game/inventory/IEquipService.h"

namespace game {

class IInventoryService;

class EquipService final : public Object, public IEquipService {
public:
    explicit EquipService(IInventoryService& inventory);

    Ptr<WeaponData> GetEquippedWeapon() const override;
    Ref<IInventoryItem> GetEquippedWeaponInventoryItem() const override;
    Ptr<Sprite> GetEquippedWeaponIcon() const override;

private:
    // Not owned: the inventory has to outlive this service, whose getters all read from it.
    IInventoryService& _inventory;
    Subscriptions _subscriptions;
};

}  // namespace game
