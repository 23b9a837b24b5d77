/*
 * Keeps a shop tile in step with purchases. On waking it subscribes to the purchase and reward
 * events and asks for a refresh once prices are known. A refresh goes to the parts below the tile
 * first, then hands the rewards of the next purchase to the counters.
 */
#include "game/shop/BaseShopElement.h"

#include "game/lootbox/rewards/IPurchaseExploseVisualizationService.h"
#include "game/lootbox/rewards/IRewardCounterSetup.h"

namespace game {

DEFINE_REFLECTION(BaseShopElement, NoBase, _product, _repeatable)
REGISTER_TYPE(BaseShopElement);

Ptr<IAPProductSO> BaseShopElement::Product() const {
    // Without a twin a bought product stays the one on sale.
    return _repeatable && _services.Purchased->IsPurchased(_product) ? _repeatable : _product;
}

bool BaseShopElement::IsMyProduct(std::string_view productId) const {
    const auto is = [&](const Ptr<IAPProductSO>& product) { return product && product->Name() == productId; };
    // Both ids are matched: when a purchase is announced it already counts, so Product() may have
    // moved on to the twin.
    return is(_product) || is(_repeatable);
}

void BaseShopElement::OnWake() {
    _services.Purchases->OnProductPurchasedNonRewardLogic.Add(Bind<&BaseShopElement::HandleProductPurchased>(this));
    _services.RewardMap->OnRewardsExecuted.Add(Bind<&BaseShopElement::ShowRewards>(this));
    _services.Purchases->WhenReady(Bind<&BaseShopElement::Refresh>(this));
}

void BaseShopElement::Refresh() {
    for (const Ref<IBannerPart>& part : Owner().GetAllBelow<IBannerPart>(Inactive::Include)) part->Refresh(*this);
    const Ptr<IAPProductSO> product = Product();
    const RewardList rewards = product ? _services.RewardMap->GetRewards(*product) : RewardList();
    // The counters then keep what they showed before.
    if (rewards.empty()) return;
    for (const Ref<IRewardCounterSetup>& counter : Owner().GetAllBelow<IRewardCounterSetup>(Inactive::Include)) {
        counter->Apply(rewards);
    }
}

void BaseShopElement::HandleProductPurchased(const std::string& productId) {
    // Comes before the check of the id, since the purchase of another product may change this tile
    // too.
    Refresh();
    if (!IsMyProduct(productId)) return;
    OnProductBought();
    // A hidden tile still raises OnProductBought; only its parts miss OnPurchased.
    if (!IsActiveAndEnabled()) return;
    for (const Ref<IBannerPart>& part : Owner().GetAllBelow<IBannerPart>(Inactive::Include)) part->OnPurchased(*this);
}

void BaseShopElement::ShowRewards(const RewardList& rewards, const IAPProductSO& product, bool& isShown) {
    if (isShown || !IsActiveAndEnabled() || !IsMyProduct(product.Name())) return;
    // Claims the rewards, so that a second tile with the same product doesn't burst as well.
    isShown = true;
    _services.Burst->Visualize(rewards, Owner().Transform());
}

}  // namespace game
