#pragma once

#include "game/inventory/InventoryTypes.h"

// What the hero wears, on her figure.

namespace game {

class IEquipService;
class IInventoryService;

/// A place on the figure for what is worn there.
struct EquipMeshHolder {
    InventoryItemType ItemType = InventoryItemType::None;
    Ref<Transform> Place;
    Ref<SceneObject> Shape;  // null: nothing to be seen
    REFLECT(EquipMeshHolder, ItemType, Place)
};

/// Dresses a figure, for as long as it is there.
class EquipMeshController final : public Component {
public:
    void Construct(Optional<IInventoryService> inventory) { _inventory = inventory; }
    void OnStart() override;

private:
    void Dress(EquipMeshHolder& holder);
    static Task<> LightUpAnew(Ref<SceneObject> figure);

    std::vector<EquipMeshHolder> _equipMeshHolders;
    Ref<IInventoryService> _inventory;
    Subscriptions _subscriptions;
    REFLECT(EquipMeshController, _equipMeshHolders)
};

/// Gives the hero the gun that she wears. Beside her controller.
class EquipWeaponController final : public Component {
public:
    void Construct(Optional<IEquipService> equipService, Ref<PlayerCharacterController> character);
    void OnStart() override;

private:
    void ChangeWeapon();

    Ref<IEquipService> _equipService;
    Ref<PlayerCharacterController> _character;
    Subscriptions _subscriptions;
    REFLECT(EquipWeaponController)
};

}  // namespace game
