#pragma once

#include "game/ui/raids/LootSmartView.h"

namespace game {

class GemsPayButton;
class TrunkSelectionCoordinator;

/// One stack of what a raid gave, below the trunk. It is marked while it lies in there.
class ResourceCargoView final : public Component {
public:
    Event<int> OnPressed;  // with its number

    void Initialize(Ref<TrunkSelectionCoordinator> trunk, int stack);
    SceneObject& SelectButton() const;

    void OnWake() override;
    DECLARE_REFLECTION(ResourceCargoView)

private:
    void Refresh();

    Ref<LootSmartView> _lootView;
    Ref<SceneObject> _selectedIndicator;
    Ref<BaseButton> _selectButton;

    Ref<TrunkSelectionCoordinator> _trunk;
    int _stack = 0;
    Subscriptions _following;
};

/// One place of the trunk: empty, filled, for sale, or not for sale yet.
class TrunkSlotView final : public Component {
public:
    Event<> OnUnlockPaid;
    Event<int> OnRemovePressed;  // with its number

    void Initialize(Ref<TrunkSelectionCoordinator> trunk, int slot, int capacity, int gemCost);
    void Refresh();
    /// Until its icons have landed.
    void ShowEmpty();
    void PlayArriveAnimation();
    void PlayParticle();
    SceneObject& RemoveButton() const;

    void OnWake() override;
    DECLARE_REFLECTION(TrunkSlotView)

private:
    Ref<SceneObject> _openEmptyRoot;
    Ref<Label> _countText;
    Ref<LootSmartView> _lootView;
    Ref<BaseButton> _filledDeselectButton;
    Ref<SceneObject> _lockedRoot;
    Ref<GemsPayButton> _unlockButton;
    Ref<InterfaceParticles> _claimParticle;

    Ref<TrunkSelectionCoordinator> _trunk;
    int _slot = 0;
    int _capacity = 1;
    Tween _punch;
    Subscriptions _following;
};

}  // namespace game
