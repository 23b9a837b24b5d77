/*
 * Carries what is worn over to the figure. Both controllers bring it up to date once at the start
 * and then follow changes: one swaps the shapes in its holders and refreshes the highlight, the
 * other passes the gun to the character. Without their service they do nothing.
 */
#include "game/inventory/EquipViews.h"

#include "engine/drawing/HighlightEffect.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/inventory/IEquipService.h"
#include "game/inventory/IInventoryService.h"
#include "game/inventory/InventoryEvents.h"

namespace game {

REGISTER_TYPE(EquipMeshController);
REGISTER_TYPE(EquipWeaponController);

void EquipMeshController::OnStart() {
    if (!_inventory) return;
    for (EquipMeshHolder& holder : _equipMeshHolders) Dress(holder);
    HearWorn(_subscriptions, Bind(this, [this](InventoryItemType type) {
                 // The first holder of that type is dressed, so a second one for the same type
                 // would keep its old shape after a change.
                 const auto holder = std::ranges::find(_equipMeshHolders, type, &EquipMeshHolder::ItemType);
                 if (holder != _equipMeshHolders.end()) Dress(*holder);
                 LightUpAnew(Ref<SceneObject>(Owner().Parent())).Forget();
             }));
    // Once for all holders dressed above, not once for each.
    LightUpAnew(Ref<SceneObject>(Owner().Parent())).Forget();
}

/// What she wears belongs to her silhouette, also behind trees.
Task<> EquipMeshController::LightUpAnew(Ref<SceneObject> figure) {
    co_await NextFrame();
    // The figure can be destroyed during the wait, so it is checked afterwards. The method is
    // static and holds its own Ref, so it needs nothing of the controller by then.
    if (!figure) co_return;
    for (const Ref<HighlightEffect>& effect : figure->GetAll<HighlightEffect>()) effect->Refresh();
}

void EquipMeshController::Dress(EquipMeshHolder& holder) {
    // The old shape goes first and the holder is emptied with it. Each early return below
    // therefore leaves the place bare instead of showing something taken off.
    if (const Ref<SceneObject> former = std::exchange(holder.Shape, {})) Destroy(former);
    const Ref<IInventoryItem> item = _inventory->GetEquippedItem(holder.ItemType);
    // An item without WornAs has nothing to show; that is no error, unlike a name that can't be
    // loaded.
    if (!item || item->Data().WornAs.empty()) return;
    const Ptr<SceneObject> shape = Assets::Load<SceneObject>(item->Data().WornAs);
    if (!shape) return Log::Error(Format("There is no shape '{0}' for item {1}", item->Data().WornAs, item->ID()));
    holder.Shape = Instantiate(*shape, {.Parent = Ref<SceneObject>(holder.Place->Owner())});
}

void EquipWeaponController::Construct(Optional<IEquipService> equipService, Ref<PlayerCharacterController> character) {
    _equipService = equipService;
    _character = std::move(character);
}

void EquipWeaponController::OnStart() {
    if (!_equipService) return;
    _subscriptions.Add(_equipService->OnWeaponChanged, Bind<&EquipWeaponController::ChangeWeapon>(this));
    // Without a gun at the start the character isn't touched.
    if (_equipService->GetEquippedWeaponInventoryItem()) ChangeWeapon();
}

// After the gun was taken off this passes null on to the character.
void EquipWeaponController::ChangeWeapon() { _character->SetWeapon(_equipService->GetEquippedWeapon()); }

}  // namespace game
