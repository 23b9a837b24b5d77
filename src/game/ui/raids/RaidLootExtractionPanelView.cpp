/*
 * Lets a haul be packed into the slots of a trunk and then sends it off. ChooseAsync fills the
 * trunk, shows it through the slot and cargo views, and waits until the claim button completes
 * _claim. In between, taps change the selection in _trunk, and icons fly from cargo to slot.
 * FlyOutAsync empties the slots afterwards; it reads the _trunk that ChooseAsync stored, so it has
 * to come second. The token of _choice ties the filling and the landing icons to the current
 * choice.
 */
#include "game/ui/raids/RaidLootExtractionPanelView.h"

#include "game/audio/SoundHandler.h"
#include "game/home/stations/ITransportService.h"
#include "game/localization/LocalizationService.h"
#include "game/raids/loot/RaidLootExtractionService.h"
#include "game/raids/loot/TrunkSelectionCoordinator.h"
#include "game/ui/raids/ExtractionLesson.h"
#include "game/ui/raids/TrunkViews.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"
#include "game/ui/toolkit/flights/IMotionPlayers.h"
#include "game/ui/toolkit/flights/IconMotions.h"
#include "game/ui/toolkit/flights/MotionConfigs.h"
#include "game/ui/toolkit/informer/UIInformer.h"

namespace game {

DEFINE_REFLECTION(RaidLootExtractionPanelView, NoBase, _root, _choices, _cargoContainer, _cargoTemplate, _slotViews,
                  _claimButton, _totalCapacityText, _slotSequenceDelay, _particleToFlyDelay)
REGISTER_TYPE(RaidLootExtractionPanelView);
DEFINE_REFLECTION(RaidLootExtractionSceneInstaller, NoBase, _panel)
REGISTER_TYPE(RaidLootExtractionSceneInstaller);

void RaidLootExtractionPanelView::Construct(Services services) {
    // Services holds references, so it can't be created empty and assigned later; the optional is
    // filled here, and the next line already needs it.
    _services.emplace(std::move(services));
    _lesson = _services->Factory.Create<ExtractionLesson>();
}

void RaidLootExtractionPanelView::OnWake() {
    // The lambda looks up _claim when the button is pressed, so this one subscription serves the
    // source of whichever choice is running.
    _claimButton->Subscribe(Bind(this, [this] { _claim.Complete(); }));
    _lesson->OnCompleted.Add(Bind(this, [this] { _claimButton->Interactable(); }));
    for (const Ref<TrunkSlotView>& slot : _slotViews) {
        slot->OnUnlockPaid.Add(Bind<&RaidLootExtractionPanelView::HandleSlotBought>(this));
        slot->OnRemovePressed.Add(Bind(this, [this](int number) { _trunk->DeselectSlot(number); }));
    }
}

void RaidLootExtractionPanelView::OnDestroy() { _lesson->Cancel(); }

// Choosing

Task<> RaidLootExtractionPanelView::ChooseAsync(Ptr<TrunkSelectionCoordinator> trunk,
                                                std::vector<Ptr<ResourceData>> priority) {
    _trunk = std::move(trunk);
    // A new source for this choice, so that the claim of an earlier one can't end it.
    _claim = {};
    // No stack comes back either because the lesson is done or because FillForLesson found none;
    // in both cases the ordinary Fill runs instead.
    const std::optional<int> lessonStack = _lesson->IsCompleted() ? std::nullopt : _trunk->FillForLesson(priority);
    if (!lessonStack) _trunk->Fill(priority);
    ShowSlots();
    // Has to come before ShowFilling, which starts its flights at the cargo views and hands one of
    // their buttons to the lesson.
    ShowCargo();
    ShowCapacity();
    _choices->SetInteractable(true);
    _claimButton->SetInteractable(!lessonStack);  // while she learns to choose there is nothing to claim yet
    SetActiveWithAnimation(_root);
    // Not awaited, so that she can choose and claim while icons are still on their way.
    ShowFilling(lessonStack, _choice.Token()).Forget();
    co_await _claim.Result();
    _choices->SetInteractable(false);  // nor can a place be bought that this haul doesn't fill any more
    if (_services->Sounds) _services->Sounds->PlayClaimReward();
    // Ends the token that the filling and the icons in flight hold: an icon landing after the
    // claim plays no arrival in its slot.
    _choice.Renew();
    _lesson->Cancel();
}

void RaidLootExtractionPanelView::ShowSlots() {
    const int capacity = _trunk->Stacks().empty() ? 1 : _trunk->Stacks().front().StackCapacity;
    // The extra slots are the last ones. With 8 slots in all and 3 extra, firstExtra is 5: slot 5
    // asks for the cost of extra 0 and slot 7 for that of extra 2, while slots 0 to 4 are raised
    // to 0 by the max.
    const int firstExtra = _trunk->TotalSlotCount() - _services->Transport->MaxExtraTrunkSlots();
    for (int i = 0; const Ref<TrunkSlotView>& view : _slotViews) {
        view->Owner().SetActive(i < _trunk->TotalSlotCount());
        if (i < _trunk->TotalSlotCount()) {
            const int cost = _services->Transport->GetExtraTrunkSlotGemCost(std::max(i - firstExtra, 0));
            view->Initialize(_trunk, i, capacity, cost);
        }
        ++i;
    }
}

// The views are kept from one choice to the next and only added to, so each gets its press handler
// once. Those beyond the current number of stacks are hidden.
void RaidLootExtractionPanelView::ShowCargo() {
    const size_t count = _trunk->Stacks().size();
    while (_cargo.size() < count) {
        const auto view = _services->Factory.Instantiate(*_cargoTemplate, {.Parent = _cargoContainer});
        view->OnPressed.Add(Bind<&RaidLootExtractionPanelView::HandleCargoPressed>(this));
        _cargo.push_back(view);
    }
    for (size_t i = 0; i < _cargo.size(); ++i) {
        _cargo[i]->Owner().SetActive(i < count);
        if (i < count) _cargo[i]->Initialize(_trunk, static_cast<int>(i));
    }
}

// Takes the capacity of the first stack for all slots, or 1 without stacks. A capacity of 20 with
// 4 open slots shows 80, and 100 once a fifth is bought.
void RaidLootExtractionPanelView::ShowCapacity() {
    const int capacity = _trunk->Stacks().empty() ? 1 : _trunk->Stacks().front().StackCapacity;
    if (_totalCapacityText) _totalCapacityText->SetText(std::to_string(capacity * _trunk->OpenSlotCount()));
}

Task<> RaidLootExtractionPanelView::ShowFilling(std::optional<int> lessonStack, CancelToken claim) {
    // All filled slots are emptied to the eye first, so that none shows its content before its
    // icons set off.
    for (int slot = 0; slot < _trunk->OpenSlotCount(); ++slot) {
        if (_trunk->GetSlotContent(slot)) _slotViews[static_cast<size_t>(slot)]->ShowEmpty();
    }
    // The open slots are counted anew on each pass, so one bought during the filling is visited
    // too.
    for (int slot = 0; slot < _trunk->OpenSlotCount(); ++slot) {
        const ResourceStack* content = _trunk->GetSlotContent(slot);
        if (!content) continue;
        // Half the delay, 0.1 s by default, goes before each filled slot; empty ones cost no time.
        // Unscaled time runs on while the game is paused by its time scale.
        co_await Seconds(_slotSequenceDelay / 2, ClockKind::Unscaled).With(claim);
        // She may have taken it out meanwhile.
        if (const ResourceStack* still = _trunk->GetSlotContent(slot); still == content) {
            // GetSlotContent has to point into Stacks() for this: the distance from its start is
            // the index, so the third stack gives 2.
            FlyIn(static_cast<int>(content - _trunk->Stacks().data()));
        }
    }
    if (lessonStack) {
        _lesson->Run(_trunk, *lessonStack, _slotViews.front()->RemoveButton(),
                     _cargo[static_cast<size_t>(*lessonStack)]->SelectButton());
    }
}

// A tap toggles the stack: a selected one is taken out, another is put in. SelectStack returning
// false is taken to mean that there is no room, and she is told so.
void RaidLootExtractionPanelView::HandleCargoPressed(int stack) {
    if (_trunk->Stacks()[static_cast<size_t>(stack)].IsSelected()) return _trunk->DeselectStack(stack);
    if (_trunk->SelectStack(stack)) return FlyIn(stack);
    _services->Informer->ShowOnContextPanel(UIInformerMessageType::IncreaseTransportLevel,
                                            Localization::Text("trunk.full", "The trunk is full"));
}

// Needs a stack that has been selected, since its AssignedSlotIndex picks the slot to fly to.
void RaidLootExtractionPanelView::FlyIn(int stack) {
    const ResourceStack& flying = _trunk->Stacks()[static_cast<size_t>(stack)];
    const Ref<TrunkSlotView> slot = _slotViews[static_cast<size_t>(flying.AssignedSlotIndex)];
    const ArcToCounterMotionConfig& config = _services->FlightConfig;
    slot->ShowEmpty();
    // A stack of 30 with a MaxCount of 5 sends five icons, starting at 0 to 4 times SpawnDelay.
    const int count = std::min(flying.Amount, config.MaxCount);
    for (int i = 0; i < count; ++i) {
        const ArcToCounterMotion motion =
            config.Arc(_cargo[static_cast<size_t>(stack)]->Owner().Transform(), slot->Owner().Transform(),
                       config.SpawnDelay * static_cast<float>(i));
        // The resource is copied into the lambda because flying refers to an entry of the trunk,
        // which may have changed when the icon lands. The sound plays for each icon, the arrival
        // for the last one only.
        const auto land = [this, slot, resource = flying.Resource, claim = _choice.Token(), isLast = i + 1 == count] {
            if (_services->Sounds) _services->Sounds->PlayResourceCollect(resource->CollectMaterial);
            if (isLast && !claim.IsCanceled()) slot->PlayArriveAnimation();  // else it has left again
        };
        _services->Icons->Play(flying.Resource->Icon, motion, Bind(this, land));
    }
}

// Runs once the price is paid. The transport keeps the new slot and the trunk opens it for this
// haul; both come before the views are refreshed and the capacity is counted again.
void RaidLootExtractionPanelView::HandleSlotBought() {
    _services->Transport->UnlockExtraTrunkSlot();
    _trunk->IncrementOpenSlots();
    for (const Ref<TrunkSlotView>& slot : _slotViews) {
        if (slot->Owner().IsActive()) slot->Refresh();
    }
    ShowCapacity();
}

// The claim

Task<> RaidLootExtractionPanelView::FlyOutAsync() {
    std::vector<Task<>> flights;
    for (int slot = 0; slot < _trunk->TotalSlotCount(); ++slot) {
        if (!_trunk->GetSlotContent(slot)) continue;
        // The delay counts flights, not slots: with slots 0, 2 and 3 filled they start after 0,
        // 0.2 and 0.4 s by default, without a gap for slot 1.
        flights.push_back(FlyOut(slot, _slotSequenceDelay * static_cast<float>(flights.size())));
    }
    co_await WhenAll(std::move(flights));
    SetInactiveWithAnimation(_root);
}

Task<> RaidLootExtractionPanelView::FlyOut(int slot, float delay) {
    // This reference is used again after the waits, so the trunk must keep its stacks in place
    // until FlyOutAsync is through.
    const ResourceStack& stack = *_trunk->GetSlotContent(slot);
    const Ref<TrunkSlotView> view = _slotViews[static_cast<size_t>(slot)];
    if (delay > 0) co_await Seconds(delay, ClockKind::Unscaled);
    view->PlayParticle();
    co_await Seconds(_particleToFlyDelay, ClockKind::Unscaled);
    view->ShowEmpty();
    co_await _services->Flights->PlayWithTween(stack.Resource->Icon, ResourceCounterType::Resource,
                                               view->Owner().Transform(), stack.Amount);
}

void RaidLootExtractionSceneInstaller::Install(Container& container) {
    // The panel from the scene serves as the trunk window, next to a single extraction service.
    container.Bind<ITrunkWindow>().Instance(*_panel);
    container.Bind<IRaidLootExtractionService>().To<RaidLootExtractionService>().Single();
}

}  // namespace game
