/*
 * Runs the shop tiles that are paid for with gems or a video. On waking, a tile looks up its offer
 * or video by id in the offers service and sets up its buttons. A button's success leads to Give,
 * which grants the reward, shows the burst, asks for a save and plays a sound. The coin pack and
 * full tank tiles build on the general resource tile and override where the offer is looked up or
 * how the amount is worked out.
 */
#include "game/audio/SoundHandler.h"
#include "game/economy/resources/ResourceData.h"
#include "game/home/stations/IFuelService.h"
#include "game/localization/LocalizationService.h"
#include "game/lootbox/rewards/IPurchaseExploseVisualizationService.h"
#include "game/lootbox/rewards/IRewardService.h"
#include "game/lootbox/rewards/ResourceRewardResolver.h"
#include "game/lootbox/rewards/RewardData.h"
#include "game/publisher/PublisherSdk.h"
#include "game/save/ISaveService.h"
#include "game/shop/IShopOffersService.h"
#include "game/shop/offers/OfferWindow.h"
#include "game/shop/tiles/CountableRWButton.h"
#include "game/ui/toolkit/widgets/RectHelper.h"

namespace game {

/// A tile of the shop that costs no money.
class GemOfferTile : public Component {
public:
    struct Services : Dependencies {
        Ref<IShopOffersService> Offers;
        Ref<IRewardService> Rewards;
        Ref<IPurchaseExploseVisualizationService> Burst;
        Ref<ISaveService> Saves;
        Ref<ResourceRewardResolver> Resolver;
        Optional<SoundHandler> Sounds;
    };
    void Construct(Services services) { _services = services; }
    REFLECT(GemOfferTile)

protected:
    const IShopOffersService& Offers() const { return *_services.Offers; }
    /// The game stands still in here, and with it the autosave.
    void Give(const Ptr<IRewardData>& reward) {
        _services.Rewards->TryExecute(*reward);
        _services.Burst->Visualize({reward}, Owner().Transform());
        _services.Saves->SaveSoon();
        if (_services.Sounds) _services.Sounds->PlayClaimReward();
    }
    const ResourceRewardResolver& GetResolver() const { return *_services.Resolver; }

private:
    Services _services;
};

/// So many of a resource for gems. Some can also be had for a video, as long as there is one.
class ResourceOffer : public GemOfferTile {
public:
    void OnWake() override {
        const ShopOfferData* offer = Offer();
        // A missing offer hides the tile before any button is set up. This is also how the coin
        // tiles vanish when the service has emptied its list of packs.
        if (!offer) return Owner().SetActive(false);
        for (const Ref<Image>& picture : _pictures) picture->SetSprite(_resource->Icon);
        _gemButton->SetPlace(std::string(SpendPlace()));
        _gemButton->Initialize(offer->Cost);
        _gemButton->OnSucceeded.Add(Bind<&ResourceOffer::SellForGems>(this));
        _resourceToAdd->SetText(RectHelper::ConvertToPriceFormat(Amount()));
        // The video button is optional. A tile without one is finished here and its gem button
        // stays as it is.
        if (!_rvButton) return;
        const ShopVideoData* video = Offers().GetVideo(_offerId);
        if (!video) throw std::runtime_error("The shop has no video for " + _offerId);
        _rvButton->Initialize(video->Id, video->Placement, video->Settings);
        // A video leads straight to Sell, past the purchase event, which reports a cost in gems.
        _rvButton->OnSucceeded.Add(Bind<&ResourceOffer::Sell>(this));
        _rvButton->OnEnableChanged.Add(Bind<&ResourceOffer::ShowButton>(this));
        _gemButton->Owner().SetLast();  // it covers the other one, which must live to see its next time come
        ShowButton();
    }
    /// She may have changed the language since she was here last.
    void OnEnable() override {
        // OnWake may have found no offer, so the lookup is checked again here.
        if (const ShopOfferData* offer = Offer()) _packName->SetText(Localization::Text(offer->PackName));
    }

protected:
    virtual std::string_view SpendPlace() const { return "squad_resource_offer"; }
    virtual std::string_view RewardPlace() const { return "shop_resource_offer"; }
    /// None: it isn't for sale.
    virtual const ShopOfferData* Offer() const { return Offers().Get(_offerId); }
    // Reads the offer unchecked, so this may be called only where Offer() is known to find one, as
    // it is after OnWake got past its own check.
    virtual int Amount() const { return Offer()->Amount; }
    // Both ways of paying end here, so the gem button is put to rest after a video too.
    void Sell() {
        Give(GetResolver().Resolve(*_resource, Amount(), std::string(RewardPlace())));
        _gemButton->Rest();
    }
    void SellForGems() {
        // Amount and cost are read before the sale because the reward can change them. For the
        // full tank tile the amount is what is missing: with 7 units missing it is 7 now, and 0
        // once they have been added.
        const int amount = Amount();
        const int cost = _gemButton->Cost();
        Sell();
        // The event is sent only for a tile inside an offer window. The same tile elsewhere sells
        // without it.
        if (!Owner().GetAbove<OfferWindow>()) return;
        PublisherSdk::SendEvent("resource_offer_purchased",
                                Format("resource:{0} amount:{1} cost:{2}", _resource->ID, amount, cost));
    }

    std::string _offerId;
    Ref<GemsPayButton> _gemButton;
    Ref<Label> _resourceToAdd;

private:
    // Just one of the two buttons is to be seen: the gem button goes while the video button is
    // enabled and returns when it no longer is.
    void ShowButton() { _gemButton->Owner().SetActive(!_rvButton->IsEnabled()); }

    Ptr<ResourceData> _resource;
    Optional<CountableRWButton> _rvButton;
    Ref<Label> _packName;
    std::vector<Ref<Image>> _pictures;  // show the resource

public:
    REFLECT_DERIVED(ResourceOffer, GemOfferTile, _offerId, _resource, _gemButton, _rvButton, _resourceToAdd, _packName,
                    _pictures)
};
REGISTER_TYPE(ResourceOffer);

/// The shop's packs of coins.
class SoftProposition final : public ResourceOffer {
    std::string_view SpendPlace() const override { return "buy_soft_pack"; }
    std::string_view RewardPlace() const override { return "buy_soft_pack"; }
    // Coin packs have their own list, which a remote table can replace or empty, while Get still
    // finds the general offer of the same id.
    const ShopOfferData* Offer() const override { return Offers().GetCoinPack(_offerId); }
    REFLECT_DERIVED(SoftProposition, ResourceOffer)
};
REGISTER_TYPE(SoftProposition);

/// As much fuel as is missing, for one price, or a gem for each if that is less. A full tank can't be filled.
class FuelFullTankResourceOffer final : public ResourceOffer {
public:
    void Construct(IFuelService& fuel) { _fuel = &fuel; }
    void OnEnable() override {
        ResourceOffer::OnEnable();
        _changes.Add(_fuel->OnFuelChanged, Bind<&FuelFullTankResourceOffer::Refresh>(this));
        // Fuel may have changed while the tile was disabled and nobody listened, so the first
        // refresh can't wait for the next change.
        Refresh();
    }
    void OnDisable() override { _changes.Clear(); }

private:
    // Never below zero, even if the tank holds more than its maximum: 12 of 10 gives 0, not -2.
    int Amount() const override { return std::max(0, _fuel->MaxFuel() - _fuel->CurrentFuel()); }
    void Refresh() {
        _resourceToAdd->SetText(RectHelper::ConvertToPriceFormat(Amount()));
        _gemButton->SetInteractable(Amount() > 0);
        // With a price of 50, 8 missing units cost 8 gems and 80 cost 50. At nothing missing the
        // same sum would set a price of 0, so presses are blocked instead.
        Amount() > 0 ? _gemButton->Initialize(std::min(Offer()->Cost, Amount())) : _gemButton->BlockPressEvent();
    }

    IFuelService* _fuel = nullptr;
    Subscriptions _changes;
    REFLECT_DERIVED(FuelFullTankResourceOffer, ResourceOffer)
};
REGISTER_TYPE(FuelFullTankResourceOffer);

/// A few gems for a video.
class GemRvOffer final : public GemOfferTile {
public:
    void OnWake() override {
        const ShopVideoData* video = Offers().GetVideo(_videoId);
        if (!video) throw std::runtime_error("The shop has no video " + _videoId);
        // Kept in the tile, so the label and the reward given later use the same number.
        _gems = video->Amount;
        _amountLabel->SetText(std::to_string(_gems));
        _rvButton->Initialize(video->Id, video->Placement, video->Settings);
        _rvButton->OnSucceeded.Add(Bind(this, [this] { Give(New<GemRewardData>(_gems, "rv_gem_offer")); }));
    }
    // The key of the name is built from the video's id, so each id used here needs a text under
    // "product." followed by that id.
    void OnEnable() override { _packName->SetText(Localization::Text("product." + _videoId)); }

private:
    std::string _videoId;
    Ref<CountableRWButton> _rvButton;
    Ref<Label> _amountLabel;
    Ref<Label> _packName;
    int _gems = 0;

public:
    REFLECT_DERIVED(GemRvOffer, GemOfferTile, _videoId, _rvButton, _amountLabel, _packName)
};
REGISTER_TYPE(GemRvOffer);

}  // namespace game
