/*
 * Markers for loot tie scene objects to tasks and hang arrows over them. A lootable makes its
 * arrow at the first ShowPointer and keeps it, hidden or not, until it is unregistered. An item
 * takes a pooled arrow when shown and gives it back when it is picked up or unregistered. An area
 * gathers the lootable markers below it and registers itself under its own ID.
 */
#include "game/tasks/objects/LootTaskObjects.h"

#include "engine/objects/Pool.h"
#include "game/tasks/ArrowTaskConfig.h"

namespace game {

REGISTER_TYPE(LootableTaskObject);
DEFINE_REFLECTION(AreaLootableTaskObject, NoBase, _lootableAreaID)
REGISTER_TYPE(AreaLootableTaskObject);
REGISTER_TYPE(PickupItemTaskObject);

// Lootables

void LootableTaskObject::Show() {
    if (Marked() && !Marked()->IsDestroyed()) TaskObject::Show();
}

void LootableTaskObject::ShowPointer() {
    if (!Marked()) return;
    if (!_arrow) {
        _arrow = New<ArrowPointHelper>(Marked(), GetPointerTarget(), services.ArrowConfig, Marked()->GetTransform());
    }
    _arrow->ShowPointer();
}
void LootableTaskObject::HidePointer() {
    if (_arrow) _arrow->HidePointer();
}
void LootableTaskObject::Unregister() {
    _arrow = nullptr;
    TaskObjectOf::Unregister();
}

// Things to pick up

void PickupItemTaskObject::Show() {
    TaskObject::Show();
    // A second Show while the arrow still hangs runs just the base part, so no second arrow is
    // taken from the pool.
    if (_arrow || !Marked() || !services.ArrowConfig) return;
    const ArrowTaskConfig& config = services.ArrowConfig->Config();
    if (!config.Arrow) return;
    _arrow = Pool::Take(*config.Arrow, GetPointerTarget()->Position(), Euler(config.ArrowWorldRotation));
    _taken.Add(Marked()->OnPickUp, Bind<&PickupItemTaskObject::HideArrow>(this));
}
void PickupItemTaskObject::HideArrow() {
    _taken.Clear();
    // The exchange empties the field before the arrow goes back, so a later call, such as
    // Unregister after a pickup, can't return the same arrow twice.
    if (_arrow) Pool::Return(std::exchange(_arrow, {}));
}
void PickupItemTaskObject::Unregister() {
    HideArrow();
    TaskObjectOf::Unregister();
}

// Areas

void AreaLootableTaskObject::FillUnset() {
    if (_lootableAreaID.empty()) _lootableAreaID = Owner().Name();
}
void AreaLootableTaskObject::OnWake() {
    // Switched-off lootables are gathered too, and before registering, so the registry gets an
    // area whose list is filled.
    _lootables = Owner().GetAllBelow<LootableTaskObject>(Inactive::Include);
    if (_registry) _registry->Register(*this);
}
void AreaLootableTaskObject::OnDestroy() {
    if (_registry) _registry->Unregister(*this);
}

}  // namespace game
