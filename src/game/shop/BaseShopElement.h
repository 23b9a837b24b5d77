#pragma once

#include "game/shop/IIAPPurchaseBroadcaster.h"
#include "game/shop/IIAPRewardMap.h"
#include "game/shop/IPurchasedProducts.h"

namespace game {

class BaseShopElement;
class IPurchaseExploseVisualizationService;

/// On a tile or below it: shows something of what the tile sells (TileParts.cpp).
class IBannerPart {
public:
    virtual ~IBannerPart() = default;
    /// The tile appears, prices are known, or something was bought.
    virtual void Refresh(BaseShopElement& tile) {}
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
    };
    void Construct(Services services) { _services = services; }

    /// What a press buys now. A subclass may choose it; this one has a product, and for one that is bought once perhaps
    /// a twin that takes its place.
    virtual Ptr<IAPProductSO> Product() const;
    virtual bool IsMyProduct(std::string_view productId) const;
    const Services& Shop() const { return _services; }

    Event<> OnProductBought;

    void OnWake() override;
    void OnEnable() override { Refresh(); }
    /// Brings all parts up to date.
    virtual void Refresh();

    DECLARE_REFLECTION(BaseShopElement)

private:
    void HandleProductPurchased(const std::string& productId);
    void ShowRewards(const RewardList& rewards, const IAPProductSO& product, bool& isShown);

    Ptr<IAPProductSO> _product;
    Ptr<IAPProductSO> _repeatable;
    Services _services;
};

}  // namespace game
