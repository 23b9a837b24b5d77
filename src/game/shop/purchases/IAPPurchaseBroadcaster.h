#pragma once

#include "game/lootbox/rewards/IRewardData.h"
#include "game/shop/IIAPPurchaseBroadcaster.h"

namespace game {

class IAPRewardMap;
class IRewardService;
class PurchasedProducts;
class RewardFlights;

/// Gives what was paid for once, whatever happens: the rewards, the mark of the product and the payment reach the disk
/// together, and only then the store hears that all is well. Until it does, it tells of the purchase at each start.
class IAPPurchaseBroadcaster final : public Object, public IIAPPurchaseBroadcaster {
public:
    struct Services : Dependencies {
        IStore& Store;
        IAssetProvider& Assets;
        IAPRewardMap& RewardMap;
        IRewardService& Rewards;
        PurchasedProducts& Purchased;
        ISaveService& Saves;
        RewardFlights& Flights;
        Optional<IPurchaseAnalytics> Analytics;
    };
    explicit IAPPurchaseBroadcaster(const Services& services) : _services(services) {}

    /// Opens the store, which tells at once what an earlier run left open: whoever gives rewards must be ready.
    void Initialize();

    void WhenReady(const Callback& action) override;
    bool IsReady() const override { return _services.Store.IsReady(); }
    void InstantiatePurchases(const IAPProductSO& product) override { _services.Store.Buy(product.Id()); }

private:
    void HandlePurchase(const Ptr<Product>& purchase);
    void Give(const RewardList& rewards, const Product& purchase);
    void Show(const RewardList& rewards, const IAPProductSO& product);

    Services _services;
    std::vector<Ptr<IAPProductSO>> _products;
};

}  // namespace game
