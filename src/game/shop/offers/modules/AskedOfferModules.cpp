/*
 * Turns a wish that can't be met into an offer: each module listens for one kind of event or
 * message, picks an offer by the current settings and hands it to the popup service. Nothing is
 * heard before Initialize() has run. A ResourceShortageMessage reaches two modules: one looks in
 * the resource table and answers after a delay, the other answers at once, for fuel alone.
 */
#include "game/core/SceneMessages.h"
#include "game/economy/resources/ResourceData.h"
#include "game/home/stations/IFuelService.h"
#include "game/publisher/PublisherSdk.h"
#include "game/shop/OfferEvents.h"
#include "game/shop/ShopMessages.h"
#include "game/shop/offers/modules/BaseOfferModule.h"
#include "game/ui/UIEvents.h"
#include "game/ui/toolkit/ResourceShortageMessage.h"
#include "game/ui/toolkit/informer/UIInformer.h"

// Offers for who wants something and can't pay.

namespace game {
namespace {

/// She lacks gems.
class GemModule final : public BaseOfferModule {
public:
    using BaseOfferModule::BaseOfferModule;
    void Initialize() override { EventHolder<OfferEvents::OnGemRequest>::AddListener(Bind<&GemModule::Offer>(this)); }

private:
    // With gem offers on, the request goes to the popup service and the fallback isn't called.
    // Otherwise the caller's fallback goes first, and the shop opens at its gems only if there is
    // none.
    void Offer(const OfferEvents::OnGemRequest& request) {
        if (Settings().GemOffers.HasOffers()) {
            return services.Offers.ShowGemOffer(request.GemPrice, request.SuccessBought);
        }
        if (request.Fallback) return request.Fallback();
        EventHolder<UIEvents::Shop::OnShow>::CallEvent({});
        services.Messages.Publish(ShopFocusMessage{ShopFocusTarget::Gems});
    }
};

/// She pressed something that can't be used, and was told why.
class UIInformerOfferModule final : public BaseOfferModule {
public:
    using BaseOfferModule::BaseOfferModule;
    void Initialize() override { Hear<UIInformerClickedBroadcast>(Bind<&UIInformerOfferModule::Offer>(this)); }

private:
    // The first entry for the message type decides, and a type without one brings no offer.
    void Offer(const UIInformerClickedBroadcast& message) {
        const auto& map = Settings().UIInformerMap.Items;
        const auto entry = std::ranges::find(map, message.MessageType, &UIInformerOfferEntry::MessageType);
        if (entry != map.end()) services.Offers.ShowOffer(entry->Offer.OfferType, {});
    }
};

/// She lacks a resource. The same isn't offered again for a while.
class ResourceRequestModule final : public BaseOfferModule {
public:
    using BaseOfferModule::BaseOfferModule;
    void Initialize() override {
        Hear<ResourceShortageMessage>(Bind<&ResourceRequestModule::Answer>(this));
        // An offer still waiting is dropped with the scene in which the shortage arose.
        Hear<SceneUnloadingMessage>(Bind(this, [this] { _show.Cancel(); }));
    }

private:
    static constexpr double ShowDelay = 0.5;

    // With a delay of 60, a resource offered at second 100 passes again from second 160. One not
    // offered yet passes at once.
    bool IsTimePassed(int resourceId) const {
        const auto shown = _shown.find(resourceId);
        return shown == _shown.end() ||
               Clock::Now(ClockKind::Unscaled) - shown->second >= Settings().ResourceOffer.DelayBetweenOffersByData;
    }
    void Answer(const ResourceShortageMessage& message) {
        const ResourceOfferTableSettings& table = Settings().ResourceOfferTable;
        if (!message.Resource || !table.IsActive || !IsTimePassed(message.Resource->ID)) return;
        // Each accepted shortage restarts the half second, so of several in quick succession only
        // the last is offered. One turned away above leaves the waiting offer alone.
        _show.Cancel();
        // The message is captured by value, since the reference may not outlive this call.
        _show = After(ShowDelay, Bind(this, [this, message] { Offer(message); }), ClockKind::Unscaled);
    }
    void Offer(const ResourceShortageMessage& message) {
        const int id = message.Resource->ID;
        const ResourceOfferEntry* entry = Settings().ResourceOfferTable.Find(id, message.Amount);
        if (!entry) return;
        // Written only once a pack is found, so a resource that isn't sold starts no delay.
        _shown[id] = Clock::Now(ClockKind::Unscaled);
        PublisherSdk::SendEvent("resource_offer_shown", Format("resource:{0} amount:{1}", id, message.Amount));
        services.Offers.ShowOffer(entry->OfferType, message.OnResolved);
    }

    std::map<int, double> _shown;  // when, by resource
    TimerHandle _show;
};

/// She lacks fuel, out in the world.
class EnergyRestoreModule final : public BaseOfferModule {
public:
    EnergyRestoreModule(const Services& services, IFuelService& fuel) : BaseOfferModule(services), _fuel(fuel) {}
    void Initialize() override { Hear<ResourceShortageMessage>(Bind<&EnergyRestoreModule::Offer>(this)); }

private:
    void Offer(const ResourceShortageMessage& message) {
        const OfferSettings& settings = Settings().EnergyOffer;
        // HasOffers() also makes sure that the list isn't empty, which front() needs below. Only
        // the first offer listed is used.
        if (!settings.HasOffers() || message.Resource != _fuel.FuelResource() || !services.Data.IsNotBlocked()) return;
        services.Offers.ShowOffer(settings.PropositionInfo.front().OfferType, message.OnResolved);
    }

    IFuelService& _fuel;
};

}  // namespace

void BindAskedOfferModules(Container& container) {
    container.Bind<IOfferModule>().To<GemModule>().Single();
    container.Bind<IOfferModule>().To<UIInformerOfferModule>().Single();
    container.Bind<IOfferModule>().To<ResourceRequestModule>().Single();
    container.Bind<IOfferModule>().To<EnergyRestoreModule>().Single();
}

}  // namespace game
