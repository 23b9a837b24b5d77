#pragma once

#include "game/loot/LootableController.h"
#include "game/loot/PickUpController.h"
#include "game/tasks/ArrowPointHelper.h"
#include "game/tasks/TaskObject.h"

// What the hero breaks and picks up.

namespace game {

class LootableTaskObject final : public TaskObjectOf<LootableTaskObject, LootableController, PointerTaskObject> {
public:
    std::string ID() const override { return Marked() ? std::to_string(Marked()->GetID()) : ""; }
    const Ref<LootableController>& Lootable() const { return Marked(); }

    /// Not once it is broken.
    void Show() override;
    void ShowPointer() override;
    void HidePointer() override;

private:
    void Unregister() override;
    Ptr<ArrowPointHelper> _arrow;  // made for the first pointer
    REFLECT_DERIVED(LootableTaskObject, TaskObjectOf)
};

/// A group of things to break, below its object.
class AreaLootableTaskObject final : public Component, public ITaskObject {
public:
    void Construct(Optional<ITaskObjectsRegistry> registry) { _registry = std::move(registry); }
    std::string ID() const override { return _lootableAreaID; }
    /// All that were there in the beginning: none in the place of each that is gone.
    const std::vector<Ref<LootableTaskObject>>& Lootables() const { return _lootables; }

    void OnWake() override;
    void OnDestroy() override;
    /// The area is called as its object.
    void FillUnset() override;

private:
    std::string _lootableAreaID;
    std::vector<Ref<LootableTaskObject>> _lootables;
    Ref<ITaskObjectsRegistry> _registry;
    DECLARE_REFLECTION(AreaLootableTaskObject)
};

class PickupItemTaskObject final : public TaskObjectOf<PickupItemTaskObject, PickUpController> {
public:
    std::string ID() const override { return Marked() ? Marked()->ID() : ""; }
    const Ref<PickUpController>& Item() const { return Marked(); }

    /// From then on an arrow hangs over it, until it is taken.
    void Show() override;

private:
    void Unregister() override;
    void HideArrow();
    Ref<ArrowPointer> _arrow;
    Subscriptions _taken;
    REFLECT_DERIVED(PickupItemTaskObject, TaskObjectOf)
};

}  // namespace game
