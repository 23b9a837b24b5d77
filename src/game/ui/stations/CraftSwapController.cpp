/*
 * Lets the player choose how much of a craft to make, and order it. Init binds a craft; Setup
 * works out the maximum, proposes an amount and hands it to the slider, whose OnChosen leads to
 * HandleChoice and so to the shown price and yield. While enabled it also follows stock changes
 * and guidance messages for its craft. Orders and searches go out as events; nothing is paid here.
 */
#include "game/ui/stations/CraftSwapController.h"

#include "game/economy/resources/IResourcesService.h"
#include "game/economy/resources/ResourceMessages.h"
#include "game/entities/tools/IToolProgressService.h"
#include "game/home/stations/CraftEvent.h"
#include "game/home/stations/craft/CraftData.h"
#include "game/home/stations/craft/CraftMaxCountResolver.h"
#include "game/localization/LocalizationService.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/loot/LootableEvents.h"
#include "game/lootbox/piles/ResourcePileRequester.h"
#include "game/messaging/IMessagingService.h"
#include "game/tasks/ITaskProvider.h"
#include "game/ui/stations/AmountSlider.h"
#include "game/ui/toolkit/buttons/BaseButton.h"
#include "game/ui/toolkit/informer/UIInformer.h"
#include "game/ui/toolkit/widgets/DefaultResourceCounter.h"

namespace game {

DEFINE_REFLECTION(CraftSwapController, NoBase, _header, _in, _out, _amount, _order, _enough, _notEnough, _search)
REGISTER_TYPE(CraftSwapController);

void CraftSwapController::OnWake() {
    _amount->OnChosen.Add(Bind<&CraftSwapController::HandleChoice>(this));
    _order->Subscribe(Bind<&CraftSwapController::Order>(this));
    _search->Subscribe(Bind<&CraftSwapController::Search>(this));
}

void CraftSwapController::OnEnable() {
    IMessagingService& messages = *_services.Messages;
    const auto hear = [&]<class T>(void (*handle)(CraftSwapController&, const T&)) {
        _subscriptions.Hear<T>(messages, Bind(this, [this, handle](const T& message) {
                                   if (_craft && message.CraftId == _craft->ID) handle(*this, message);
                               }));
    };
    using Self = CraftSwapController;
    hear(+[](Self& self, const CraftEvent::OnForceSliderToMinimum&) { self._amount->Choose(1); });
    // LimitTo lowers the upper end without touching the maximum, so the limit outlasts changes of
    // stock.
    hear(+[](Self& self, const CraftEvent::OnForceSliderMaximum& message) { self._amount->LimitTo(message.MaxValue); });
    hear(+[](Self& self, const CraftEvent::OnResetSliderMaximum&) { self._amount->Unlimit(); });
    hear(+[](Self& self, const CraftEvent::OnSetCraftButtonInteractable& message) {
        self._order->SetInteractable(message.IsInteractable);
    });
    _subscriptions.Hear<ResourceValueUpdatedMessage>(messages, Bind<&CraftSwapController::HandleStock>(this));
}

void CraftSwapController::OnDisable() {
    _subscriptions.Clear();
    _order->Interactable();
}

void CraftSwapController::Init(const Ptr<CraftData>& craft) {
    _craft = craft;
    if (_craft->HeaderLocalization) _craft->HeaderLocalization->SetupText(_header);
    // A limit left from the former craft would otherwise cap this one.
    _amount->Unlimit();
    Setup();
}

// A price below 1 yields 0, which also avoids dividing by zero. With 17 in stock, a price of 5 and
// a station limit of 10 it is min(3, 10) = 3.
int CraftSwapController::MaxCount() const {
    const ResourceCapacity& price = _craft->CraftSwapRequest().ResourceIn;
    if (price.Capacity < 1) return 0;
    return std::min(_services.Resources->GetResourceCount(price.Data) / price.Capacity,
                    _services.MaxCounts->Resolve(*_craft));
}

// A need for this very craft comes first, then the missing amount of its product. A need of 8 with
// a maximum of 5 proposes 5; no need proposes (5 + 1) / 2 = 3. A maximum of 0 gives 0.
int CraftSwapController::ProposedCount(int max) const {
    int need = 0;
    if (const auto& task = _services.TaskNeeds) {
        need = task->GetRequiredCraftCount(_craft->ID);
        if (need < 1) need = task->GetMissingAmount(_craft->CraftSwapRequest().ResourceOut.Data);
    }
    return need > 0 ? std::min(need, max) : (max + 1) / 2;
}

void CraftSwapController::Setup() {
    const CraftSwapRequest& swap = _craft->CraftSwapRequest();
    _shownMax = MaxCount();
    _enough->SetActive(_shownMax > 0);
    _notEnough->SetActive(_shownMax == 0);
    _in->SetResource(swap.ResourceIn.Data);
    _out->SetResource(swap.ResourceOut.Data);
    _out->SetCompleted(true);  // nothing that she must have
    // Comes after the counters have their resources, as it calls HandleChoice, which fills in
    // stock and count.
    _amount->Setup(_shownMax, ProposedCount(_shownMax));
    if (_services.Piles) _services.Piles->TryPublish(_craft->ID, {swap.ResourceIn}, ResourcePileRequestPriority::Low);
}

// Without enough for one, it shows what one takes and gives.
void CraftSwapController::HandleChoice(int count) {
    ShowPrice();
    _out->SetCount(std::max(count, 1));
    _services.Messages->Publish(CraftEvent::OnSliderValueChanged{_craft->ID, count});
}

void CraftSwapController::ShowPrice() {
    const ResourceCapacity& price = _craft->CraftSwapRequest().ResourceIn;
    _in->SetStock(_services.Resources->GetResourceCount(price.Data), std::max(_amount->Amount(), 1) * price.Capacity);
}

// Resources may still be flying to her while she chooses: what she has chosen stays.
void CraftSwapController::HandleStock() {
    if (!_craft) return;
    ShowPrice();
    const int former = std::exchange(_shownMax, MaxCount());
    if (former == _shownMax) return;
    // An amount that differs from the former proposal counts as her own. With no task need and a
    // maximum going from 4 to 6, a choice of 3 stays, while an untouched 2 is proposed anew as 3.
    // From a maximum of 0 both are 0, so Setup runs and swaps the two panels.
    const bool isChosen = _shownMax > 0 && _amount->Amount() != ProposedCount(former);
    if (isChosen) return _amount->SetMax(_shownMax);
    Setup();
}

void CraftSwapController::Order() {
    const int count = _amount->Amount();
    if (!_craft || count < 1) return;
    // The stock may have shrunk since the last setup; the offer is then renewed instead of
    // ordering too much.
    if (count > MaxCount()) return Setup();
    EventHolder<CraftEvent::OnResourcesSwapApply>::CallEvent({count, _craft->ID});
}

void CraftSwapController::Search() {
    // Without a tool a search is answered with a notice, and no message goes out.
    if (_services.Tool->Level() == 0) {
        return _services.Informer->ShowOnContextPanel(UIInformerMessageType::NoResources,
                                                      Localization::Text("loot.no_tool", "You have no cutter"));
    }
    _services.Messages->Publish(
        SearchResourceMessage{.Resource = _craft->CraftSwapRequest().ResourceIn.Data, .IgnoreLevel = true});
}

}  // namespace game
