/*
 * Joins a cost button to something the transport sells. The derived class says through Refresh
 * what is shown and through Apply what a payment does. The button takes the price before Sell
 * runs, so a refused Apply has to pay it back.
 */
#include "game/ui/transport/TransportOffer.h"

#include "game/economy/resources/IResourcesService.h"
#include "game/home/stations/ITransportService.h"
#include "game/loot/LootableEvents.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/toolkit/buttons/CostButton.h"
#include "game/ui/transport/ITransportUpgradeUiService.h"

namespace game {

DEFINE_REFLECTION(TransportOffer, NoBase, _button)

void TransportOffer::OnWake() {
    _button->OnSuccessBuy.Add(Bind<&TransportOffer::Sell>(this));
    _button->OnInsufficientResource.Add(Bind<&TransportOffer::Search>(this));
}

void TransportOffer::OnEnable() {
    _subscriptions.Add(_services.Transport->OnStatsChanged, Bind(this, [this] { Refresh(); }));
    Refresh();
}

void TransportOffer::Sell() {
    // Copied before Apply, which can set off a Refresh that puts the next price on the button.
    const ResourceCapacity price = _button->Price();
    if (Apply()) return;
    Log::Error(Owner().Name() + " was paid, but isn't for sale: the price is given back.", this);
    _services.Resources->AddResource(price.Data, price.Capacity);
    Refresh();
}

void TransportOffer::Search(const Ptr<ResourceData>& resource) {
    _services.Panel->Close();
    _services.Messages->Publish(SearchResourceMessage{.Resource = resource});
}

}  // namespace game
