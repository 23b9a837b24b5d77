/*
 * Opens the store with the known products and handles each purchase that it reports. The rewards
 * are given one by one with the progress noted, then the purchase is marked, saved and shown. The
 * same purchase may be reported again, so each step first asks what an earlier try has done.
 */
#include "game/shop/purchases/IAPPurchaseBroadcaster.h"

#include "game/assets/IAssetProvider.h"
#include "game/lootbox/rewards/IRewardService.h"
#include "game/lootbox/rewards/RewardFlights.h"
#include "game/save/ISaveService.h"
#include "game/shop/purchases/IAPRewardMap.h"
#include "game/shop/purchases/PurchasedProducts.h"

namespace game {

void IAPPurchaseBroadcaster::Initialize() {
    _services.RewardMap.Initialize();
    _products = _services.Assets.LoadAll<IAPProductSO>(IAPProductSO::Folder)->Result();
    ProductCatalogue catalogue;
    for (const Ptr<IAPProductSO>& product : _products) catalogue.Products.push_back({product->Id(), product->Type});
    _services.Store.SetAnalytics(_services.Analytics);
    // Must be added before Start, which may report purchases left open by an earlier run.
    _services.Store.OnPurchased.Add(Bind<&IAPPurchaseBroadcaster::HandlePurchase>(this));
    _services.Store.Start(catalogue);
}

void IAPPurchaseBroadcaster::WhenReady(const Callback& action) {
    IsReady() ? action() : static_cast<void>(_services.Store.OnReady.AddUnique(action));
}

// An exception reaches the store, which then keeps the purchase open.
void IAPPurchaseBroadcaster::HandlePurchase(const Ptr<Product>& purchase) {
    const auto product = std::ranges::find(_products, purchase->Id(), &IAPProductSO::Id);
    if (product == _products.end()) throw std::runtime_error("Nobody knows the product " + purchase->Id());

    // False when an earlier try gave everything but couldn't save: then only the save is repeated.
    const bool isNew = !_services.Purchased.IsGiven(*purchase);
    RewardList rewards;
    if (isNew) {
        rewards = _services.RewardMap.GetRewards(**product);
        Give(rewards, *purchase);
        _services.Purchased.MarkGiven(*purchase);
    }
    const bool isOnDisk = _services.Saves.ForceSave();
    if (isNew) {
        // Shown even if the save failed, because the next try in this run finds the purchase given
        // and would show nothing.
        Show(rewards, **product);
        OnProductPurchasedNonRewardLogic.RaiseGuarded(purchase->Id());
    }
    if (!isOnDisk) throw std::runtime_error("The disk refuses to keep the purchase of " + purchase->Id());
}

// Those that an earlier try could give aren't given again.
void IAPPurchaseBroadcaster::Give(const RewardList& rewards, const Product& purchase) {
    if (rewards.empty()) throw std::runtime_error("Nothing is given for the product " + purchase.Id());
    // If the third of three rewards fails, 2 is noted and the next try begins at rewards[2]. This
    // needs the list in the same order each time.
    for (int i = _services.Purchased.RewardsGiven(purchase); i < std::ssize(rewards); ++i) {
        if (!_services.Rewards.TryExecute(*rewards[i])) {
            throw std::runtime_error(Format("{0} can't be given for {1}", rewards[i]->ToDebugLog(), purchase.Id()));
        }
        _services.Purchased.SetRewardsGiven(purchase, i + 1);
    }
}

void IAPPurchaseBroadcaster::Show(const RewardList& rewards, const IAPProductSO& product) {
    bool isShown = false;
    _services.RewardMap.OnRewardsExecuted.RaiseGuarded(rewards, product, isShown);
    if (isShown) return;
    // No listener took over the showing, so each flight counts as landed at once.
    for (const RewardFlights::Flight& flight : _services.Flights.Of(rewards)) flight.OnLanded();
}

}  // namespace game
