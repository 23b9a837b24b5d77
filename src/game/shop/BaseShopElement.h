#pragma once

#include "game/shop/IIAPPurchaseBroadcaster.h"
#include "game/shop/IIAPRewardMap.h"
#include "game/shop/IPurchasedProducts.h"

namespace game {

class BaseShopElement;
class IOfferService;
class IPurchaseExploseVisualizationService;

/// On a tile or below it: shows something of what the tile sells (shop/tiles/).
class IBannerPart {
public:
    virtual ~IBannerPart() = default;
    /// The tile appears, prices are known, or something was bought.
    virtual void Refresh(BaseShopElement& tile) {}
    /// One part that says no hides the tile.
    virtual bool IsForSale(const BaseShopElement& tile) const { return true; }
    /// This, and she sees it.
    virtual void OnPurchased(BaseShopElement& tile) {}
};

/// A tile that sells one product, in the shop or in a window. What it sells and gives is shown by the parts below it
/// (IBannerPart, IRewardCounterSetup); a BuyButton buys it. Once it was bought, whatever it gave bursts out of the
/// tile.
class BaseShopElement : public Component {
public:
    struct Services : Dependencies {
        Ref<IIAPPurchaseBroadcaster> Purchases;
        Ref<IIAPRewardMap> RewardMap;
        Ref<IPurchasedProducts> Purchased;
        Ref<IPurchaseExploseVisualizationService> Burst;
        Ref<IOfferService> Offers;
    };
    void Construct(Services services) { _services = services; }

    /// What a press buys now. A subclass may choose it; this one has a product, and for one that is bought once perhaps
    /// a twin that takes its place.
    virtual Ptr<IAPProductSO> Product() const;
    virtual bool IsMyProduct(std::string_view productId) const;
    /// The tile is hidden meanwhile: when she has what can be had once, or there is nothing to sell.
    bool IsForSale() const;
    const Services& Shop() const { return _services; }

    Event<> OnProductBought;

    void OnWake() override;
    void OnEnable() override { Refresh(); }
    /// Brings all parts up to date. Call it for a hidden tile when it may have something to sell again.
    virtual void Refresh();

    DECLARE_REFLECTION(BaseShopElement)

private:
    std::vector<Ref<IBannerPart>> Parts() const;
    bool IsCovered() const;
    void HandleProductPurchased(const std::string& productId);
    void ShowRewards(const RewardList& rewards, const IAPProductSO& product, bool& isShown);

    Ptr<IAPProductSO> _product;
    Ptr<IAPProductSO> _repeatable;
    Services _services;
};

}  // namespace game
