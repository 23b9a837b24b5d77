#include "game/localization/LocalizationService.h"
#include "game/lootbox/rewards/IPurchaseExploseVisualizationService.h"
#include "game/lootbox/rewards/IRewardService.h"
#include "game/lootbox/rewards/ResourceRewardResolver.h"
#include "game/lootbox/rewards/RewardData.h"
#include "game/messaging/IMessagingService.h"
#include "game/save/ISaveService.h"
#include "game/shop/CountableRWButton.h"
#include "game/shop/IOfferService.h"
#include "game/shop/IShopOffersService.h"
#include "game/shop/ShopMessages.h"

namespace game {

/// A tile of the shop that costs no money.
class GemOfferTile : public Component {
public:
    struct Services : Dependencies {
        Ref<IShopOffersService> Offers;
        Ref<IRewardService> Rewards;
        Ref<IPurchaseExploseVisualizationService> Burst;
        Ref<ISaveService> Saves;
        Ref<IMessagingService> Messages;
        Ref<ResourceRewardResolver> Resolver;
        Optional<IOfferService> Windows;
    };
    void Construct(Services services) { _services = services; }
    REFLECT(GemOfferTile)

protected:
    const IShopOffersService& Offers() const { return *_services.Offers; }
    Ptr<IRewardData> RewardOf(const ResourceData& resource, int count, std::string_view place) const {
        return _services.Resolver->Resolve(resource, count, std::string(place));
    }
    /// Without a window that offers what is missing, the page itself shows it.
    void LeadToGems() {
        if (!_services.Windows) _services.Messages->Publish(ShopFocusMessage{ShopFocusTarget::Gems});
    }
    /// The game stands still in here, and with it the autosave.
    void Give(const Ptr<IRewardData>& reward) {
        _services.Rewards->TryExecute(*reward);
        _services.Burst->Visualize({reward}, Owner().Transform());
        _services.Saves->SaveSoon();
    }

private:
    Services _services;
};

/// Coins, orbs or shards for gems. The smallest pack of coins can also be had for a video, as long as there is one.
class SoftProposition final : public GemOfferTile {
public:
    void OnWake() override {
        const ShopOfferData* offer = Offers().Get(_offerId);
        if (!offer) return Owner().SetActive(false);
        _amount = offer->Amount;
        _packName->SetText(Localization::Text(offer->PackName));
        _resourceToAdd->SetText(std::to_string(_amount));
        _gemButton->SetPlace(std::string(Place));
        _gemButton->Initialize(offer->Cost);
        _gemButton->OnSucceeded.Add(Bind<&SoftProposition::GiveAmount>(this));
        _gemButton->OnFailed.Add(Bind<&SoftProposition::LeadToGems>(this));
        if (!_rvButton) return;
        const ShopVideoData* video = Offers().GetVideo(_offerId);
        if (!video) throw std::runtime_error("The shop has no video for " + _offerId);
        _rvButton->Initialize(video->Id, video->Placement, video->Settings);
        _rvButton->OnSucceeded.Add(Bind<&SoftProposition::GiveAmount>(this));
        _rvButton->OnEnableChanged.Add(Bind<&SoftProposition::ShowButton>(this));
        _gemButton->Owner().SetLast();  // it covers the other one, which must live to see its next time come
        ShowButton();
    }

private:
    static constexpr std::string_view Place = "buy_soft_pack";

    void GiveAmount() { Give(RewardOf(*_resource, _amount, Place)); }
    void ShowButton() { _gemButton->Owner().SetActive(!_rvButton->IsEnabled()); }

    std::string _offerId;
    Ref<GemsPayButton> _gemButton;
    Optional<CountableRWButton> _rvButton;
    Ref<Label> _resourceToAdd;
    Ref<Label> _packName;
    Ptr<ResourceData> _resource;
    int _amount = 0;

public:
    REFLECT_DERIVED(SoftProposition, GemOfferTile, _resource, _offerId, _gemButton, _rvButton, _resourceToAdd,
                    _packName)
};
REGISTER_TYPE(SoftProposition);

/// A few gems for a video.
class GemRvOffer final : public GemOfferTile {
public:
    void OnWake() override {
        const ShopVideoData* video = Offers().GetVideo(_videoId);
        if (!video) throw std::runtime_error("The shop has no video " + _videoId);
        _gems = video->Amount;
        _amountLabel->SetText(std::to_string(_gems));
        _packName->SetText(Localization::Text("product." + _videoId));
        _rvButton->Initialize(video->Id, video->Placement, video->Settings);
        _rvButton->OnSucceeded.Add(Bind(this, [this] { Give(New<GemRewardData>(_gems, "rv_gem_offer")); }));
    }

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
