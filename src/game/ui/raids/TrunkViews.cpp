/*
 * Draws a loot stack and a trunk slot for the choice of what to carry home from a raid. Both views
 * read their state from one shared TrunkSelectionCoordinator and redraw on its OnSlotChanged.
 * Presses change nothing here: they leave as events that carry the view's number. Initialize has
 * to come before any Refresh, which reaches the coordinator through _trunk.
 */
#include "game/ui/raids/TrunkViews.h"

#include "engine/animation/particles/InterfaceParticles.h"
#include "game/raids/loot/TrunkSelectionCoordinator.h"
#include "game/ui/toolkit/buttons/PayButtons.h"

namespace game {

DEFINE_REFLECTION(ResourceCargoView, NoBase, _lootView, _selectedIndicator, _selectButton)
REGISTER_TYPE(ResourceCargoView);
DEFINE_REFLECTION(TrunkSlotView, NoBase, _openEmptyRoot, _countText, _lootView, _filledDeselectButton, _lockedRoot,
                  _unlockButton, _claimParticle)
REGISTER_TYPE(TrunkSlotView);

void ResourceCargoView::OnWake() {
    // The number is read at the press, not now, so a later Initialize with another stack needs no
    // new subscription.
    _selectButton->Subscribe(Bind(this, [this] { OnPressed(_stack); }));
}

void ResourceCargoView::Initialize(Ref<TrunkSelectionCoordinator> trunk, int stack) {
    _trunk = std::move(trunk);
    _stack = stack;
    const ResourceStack& shown = _trunk->Stacks()[static_cast<size_t>(stack)];
    _lootView->Refresh(shown.Resource, shown.Amount);
    // Emptied first, so that a view that is initialized again doesn't follow twice.
    _following.Clear();
    // Any slot may have taken this stack or given it back, so the mark is read anew whichever slot
    // changed.
    _following.Add(_trunk->OnSlotChanged, Bind<&ResourceCargoView::Refresh>(this));
    Refresh();
}

SceneObject& ResourceCargoView::SelectButton() const { return _selectButton->Owner(); }

void ResourceCargoView::Refresh() {
    _selectedIndicator->SetActive(_trunk->Stacks()[static_cast<size_t>(_stack)].IsSelected());
}

void TrunkSlotView::OnWake() {
    _unlockButton->SetPlace("trunk_slot_unlock");
    _unlockButton->OnSucceeded.Add(Bind(this, [this] { OnUnlockPaid(); }));
    _filledDeselectButton->Subscribe(Bind(this, [this] { OnRemovePressed(_slot); }));
}

void TrunkSlotView::Initialize(Ref<TrunkSelectionCoordinator> trunk, int slot, int capacity, int gemCost) {
    _trunk = std::move(trunk);
    _slot = slot;
    _capacity = capacity;
    _countText->SetText(Format("0/{0}", capacity));
    _unlockButton->Initialize(gemCost);
    _following.Clear();
    _following.Add(_trunk->OnSlotChanged, Bind(this, [this](int changed) {
                       if (changed == _slot) Refresh();
                   }));
    Refresh();
}

SceneObject& TrunkSlotView::RemoveButton() const { return _filledDeselectButton->Owner(); }

void TrunkSlotView::Refresh() {
    const ResourceStack* content = _trunk->GetSlotContent(_slot);
    const bool isOpen = _trunk->IsSlotOpen(_slot);
    _lockedRoot->SetActive(!isOpen);
    // Slots are sold in order. With an OpenSlotCount of 3, slot 3 shows the button and slot 4
    // doesn't.
    _unlockButton->Owner().SetActive(_slot == _trunk->OpenSlotCount());
    _openEmptyRoot->SetActive(isOpen && !content);
    _lootView->Owner().SetActive(content);
    _filledDeselectButton->Owner().SetActive(content);
    if (content) _lootView->Refresh(content->Resource, content->Amount, _capacity);
}

void TrunkSlotView::ShowEmpty() {
    // Changes the look alone: the coordinator keeps its content, and the next Refresh shows it
    // again.
    _openEmptyRoot->SetActive(true);
    _lootView->Owner().SetActive(false);
    _filledDeselectButton->Owner().SetActive(false);
}

void TrunkSlotView::PlayArriveAnimation() {
    Refresh();
    // The last punch ends before another starts, so that two never pull at the same scale.
    _punch.Kill(true);
    _punch = Tween::PunchScale(Owner().Transform(), Vector3::One * 0.25f, 0.3f, 4, 0.5f).SetUnscaled();
}

void TrunkSlotView::PlayParticle() {
    if (_claimParticle) _claimParticle->Play();
}

}  // namespace game
