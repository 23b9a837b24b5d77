#pragma once

#include "game/shop/IOfferService.h"
#include "game/shop/offers/OfferServiceConfig.h"
#include "game/shop/offers/OfferSystemGeneralData.h"

namespace game {

class IGemPurchasesContext;
class IPurchasedOfferBlockerService;
class OfferServiceSceneProvider;
class OffersUIProvider;

/// The gate through which every offer passes. Modules decide when to ask (modules/).
class OfferPopupService final : public Object, public IOfferService {
public:
    struct Services : Dependencies {
        OffersUIProvider& Windows;
        OfferRemoteConfig& Config;
        OfferSystemGeneralData& Data;
        ITaskProvider& Tasks;
        IPurchasedOfferBlockerService& Purchased;
        IGemPurchasesContext& Gems;
    };
    explicit OfferPopupService(const Services& services);

    bool ShowOffer(OfferType offer, Delegate<void()> onBought) override;
    /// Gems are offered at any time.
    void ShowGemOffer(int gemsCount, Delegate<void()> onSuccessBought) override;
    bool IsAnyShown() const override;

    /// To everybody who lacks it, whatever quest she is at.
    bool ShowNoAdsOffer();
    /// The next of them that she may be offered. One turn serves all lists.
    void ShowRandomOffer(const std::vector<OfferInfo>& offers);
    /// So many of them, drawn at random, each in a window of its own.
    void ShowCount(const std::vector<OfferInfo>& offers, int count);

    /// She hasn't bought it, and is far enough in the quests.
    bool IsOfferValid(OfferType offer) const;
    /// A good moment to offer what she didn't ask for: she has stood somewhere in the world with idle hands for
    /// that long, nobody is after her, nobody speaks, nothing is being explained, no panel is open for her, and nothing
    /// lies around that she would pick up.
    bool IsCalm(double secondsOfRest) const;
    Event<OfferType> OnOfferShowed;

    /// While a scene is played. Without one nothing can be offered.
    void EnterScene(Ref<OfferServiceSceneProvider> scene) { _scene = std::move(scene); }

private:
    bool Open(OfferType offer, Delegate<void()> onBought);
    std::vector<OfferType> Valid(const std::vector<OfferInfo>& offers) const;
    void FollowBlockers();

    Services _services;
    Ref<OfferServiceSceneProvider> _scene;
    size_t _currentOfferIndex = 0;
};

}  // namespace game
