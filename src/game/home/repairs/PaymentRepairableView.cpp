/*
 * Books what the player pays towards a repair and moves the repair on once nothing is owed. Pay
 * takes the resources and saves at once, while the panel is told only when the icons arrive. After
 * that EndPayment calls Proceed, which asks for a timer if one is needed or else marks the model
 * ready. A saved record and a finished timer lead to Proceed as well, so it must bear being called
 * again.
 */
#include "game/home/repairs/PaymentRepairableView.h"

#include "game/economy/resources/IResourcesService.h"
#include "game/economy/resources/ResourceMessages.h"
#include "game/home/repairs/FixableEvents.h"
#include "game/ui/toolkit/flights/IMotionPlayers.h"

namespace game {

REGISTER_TYPE(PaymentRepairableView);

void PaymentRepairableView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnShowRequests, Bind(this, [this] {
                          TellPanel(true);
                          if (!_landing.IsPending()) Proceed();  // what costs nothing begins when she comes
                      }));
    subscriptions.Add(Model->OnPayment, Bind<&PaymentRepairableView::Pay>(this));
    subscriptions.Add(Model->OnTimerCompleted, Bind<&PaymentRepairableView::Proceed>(this));
    // Restored amounts may already cover the price, so Proceed has to run here or a fully paid
    // repair would wait for another event.
    subscriptions.Add(Model->OnResourcesProgressInit, Bind(this, [this](const std::vector<ResourceLeftEntry>& left) {
                          Restore(&left);
                          Proceed();
                      }));
    subscriptions.Answer(Model->OnProgressionGet, Bind<&PaymentRepairableView::Left>(this));
    // While icons fly the panel is left alone, or its numbers would run ahead of them. EndPayment
    // sends the full state afterwards.
    subscriptions.Hear<ResourceValueUpdatedMessage>(*_services.Messages, Bind(this, [this] {
        if (!_landing.IsPending()) TellPanel(false);
    }));
    // Switched off before the icons had landed, or while the timer ran. The other views listen from the next frame on.
    if (!_progressions.empty() && IsPaid()) _landing = After(0, Bind<&PaymentRepairableView::EndPayment>(this));
}

// Without a record nothing was paid. What a record doesn't name is paid; a price that was lowered since counts.
void PaymentRepairableView::Restore(const std::vector<ResourceLeftEntry>* left) {
    _progressions.clear();
    for (const ResourceCapacity& part : Model->RepairableData->Resources) {
        RepairableProgression progression{part.Data, part.Capacity, 0, part.IsAbleForRw};
        if (left) {
            const auto found = std::ranges::find(*left, part.Data->ID, &ResourceLeftEntry::Id);
            // With a price of 20 and 5 left, 15 count as paid. If the price has dropped to 8 and
            // the record says 12 left, the clamp makes it 8 left and none paid.
            const int count = found == left->end() ? 0 : std::clamp(found->Count, 0, part.Capacity);
            progression.Progression = part.Capacity - count;
        }
        _progressions.push_back(std::move(progression));
    }
}

void PaymentRepairableView::Pay(const Ptr<ResourceData>& resource, Vector3 place) {
    const auto part = std::ranges::find(_progressions, resource, &RepairableProgression::Data);
    if (part == _progressions.end()) return;
    // Takes no more than is owed: with 7 held and 4 of 10 paid, count is 6.
    const int count = std::min(_services.Resources->GetResourceCount(resource), part->LeftProgression());
    if (count <= 0) return;

    const auto& icons = _services.Icons;
    if (icons) icons->Play(resource, ResourceCounterType::Resource, place, count);
    constexpr float PostArrivalBuffer = 0.3f;
    _landing.Cancel();
    // Set before the resources change below, so that the listener for ResourceValueUpdatedMessage
    // already finds it pending. A further payment replaces it, and EndPayment waits for the newer
    // icons.
    _landing = After((icons ? icons->GetTotalDelay(count) : 0) + PostArrivalBuffer,
                     Bind<&PaymentRepairableView::EndPayment>(this));
    // Keeps the ID and not the iterator, because Restore may rebuild _progressions before the icon
    // arrives.
    After(icons ? icons->FirstIconArrivalDelay() : 0, Bind(this, [this, id = resource->ID] { TellPanelOf(id); }));

    // Counted now and not on landing: a second payment during the flight sees the smaller rest,
    // and Left() below saves the new amount.
    part->Progression += count;
    _services.Resources->ChangeTogether([&] {
        _services.Resources->RemoveResource(resource, count);
        _services.Saves->UpdateProgression(Model->RepairableData->ID, Left());
    });
}

void PaymentRepairableView::EndPayment() {
    TellPanel(false);
    Proceed();
}

// Does nothing while something is owed or once the model is ready. If time is needed, the first
// call asks for the timer, calls while it runs do nothing, and the one after OnTimerCompleted sets
// the model ready.
void PaymentRepairableView::Proceed() {
    if (!IsPaid() || Model->IsReady()) return;
    if (Model->RepairableData->IsTimeNeed && !Model->IsTimerCompleted()) {
        if (!Model->IsTimerSet()) Model->OnTimerAsked();
        return;
    }
    Model->SetReady();
    // The panel takes it for the repair that it shows.
    if (Model->IsActivated()) EventHolder<FixableEvents::OnProgressionComplete>::CallEvent({});
}

bool PaymentRepairableView::IsPaid() const {
    // Also true for an empty price, which is how a free repair gets through.
    return std::ranges::all_of(_progressions, &RepairableProgression::IsCompleted);
}

std::vector<ResourceLeftEntry> PaymentRepairableView::Left() const {
    std::vector<ResourceLeftEntry> left;
    // Paid parts stay in the list with a count of zero.
    for (const RepairableProgression& part : _progressions) left.push_back({part.Data->ID, part.LeftProgression()});
    return left;
}

void PaymentRepairableView::TellPanel(bool isFirst) const {
    // The event names no repair, so one that isn't activated must keep quiet or it would overwrite
    // the panel of another.
    if (!isFirst && !Model->IsActivated()) return;
    EventHolder<FixableEvents::OnRefreshProgressUIInfo>::CallEvent({_progressions, Model->IsTimerSet(), isFirst});
}
void PaymentRepairableView::TellPanelOf(int resourceId) const {
    const auto part = std::ranges::find_if(
        _progressions, [resourceId](const RepairableProgression& part) { return part.Data->ID == resourceId; });
    if (part == _progressions.end() || !Model->IsActivated()) return;
    EventHolder<FixableEvents::OnUpdateSingleProgression>::CallEvent({*part});
}

}  // namespace game
