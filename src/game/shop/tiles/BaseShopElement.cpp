/*
 * Decides what a shop tile sells, whether it is on show, and what follows a purchase. OnWake
 * listens for purchases and executed rewards, and refreshes once the purchases are ready. Refresh
 * asks IsForSale, which joins the state of the product with the votes of the banner parts below,
 * and then hands the rewards to parts and counters. HandleProductPurchased and ShowRewards react
 * only to the tile's own products, apart from a plain refresh.
 */
#include "game/shop/BaseShopElement.h"

#include "game/lootbox/rewards/IPurchaseExploseVisualizationService.h"
#include "game/lootbox/rewards/IRewardCounterSetup.h"
#include "game/shop/IOfferService.h"
#include "game/shop/offers/OfferWindow.h"

namespace game {

DEFINE_REFLECTION(BaseShopElement, NoBase, _product, _repeatable)
REGISTER_TYPE(BaseShopElement);

namespace {
/// What was sold for good leaves its place only when it has flown.
constexpr double SecondsToSeeItGo = 0.8;
}  // namespace

Ptr<IAPProductSO> BaseShopElement::Product() const {
    // Without a _repeatable the purchased _product stays the answer, and IsForSale then turns it
    // down if it is NonConsumable.
    return _repeatable && _services.Purchased->IsPurchased(_product) ? _repeatable : _product;
}

bool BaseShopElement::IsMyProduct(std::string_view productId) const {
    const auto is = [&](const Ptr<IAPProductSO>& product) { return product && product->Name() == productId; };
    // Both count, because once _product is purchased, Product() may already name the other one.
    return is(_product) || is(_repeatable);
}

std::vector<Ref<IBannerPart>> BaseShopElement::Parts() const {
    return Owner().GetAllBelow<IBannerPart>(Inactive::Include);
}

void BaseShopElement::OnWake() {
    _services.Purchases->OnProductPurchasedNonRewardLogic.Add(Bind<&BaseShopElement::HandleProductPurchased>(this));
    _services.RewardMap->OnRewardsExecuted.Add(Bind<&BaseShopElement::ShowRewards>(this));
    _services.Purchases->WhenReady(Bind<&BaseShopElement::Refresh>(this));
}

bool BaseShopElement::IsForSale() const {
    const Ptr<IAPProductSO> product = Product();
    if (!product || (product->Type == ProductKind::NonConsumable && _services.Purchased->IsPurchased(product)))
        return false;
    if (_services.RewardMap->GetRewards(*product).empty()) return false;  // nobody pays for nothing
    // Asked last, so parts can rely on a product that exists. With no parts this is true, and the
    // product alone decides.
    return std::ranges::all_of(Parts(), [this](const Ref<IBannerPart>& part) { return part->IsForSale(*this); });
}

void BaseShopElement::Refresh() {
    Owner().SetActive(IsForSale());
    // Past this line IsForSale was true, so Product() isn't null for the parts and the rewards
    // below.
    if (!Owner().IsActiveSelf()) return;
    for (const Ref<IBannerPart>& part : Parts()) part->Refresh(*this);
    const RewardList rewards = _services.RewardMap->GetRewards(*Product());
    for (const Ref<IRewardCounterSetup>& counter : Owner().GetAllBelow<IRewardCounterSetup>(Inactive::Include)) {
        counter->Apply(rewards);
    }
}

void BaseShopElement::HandleProductPurchased(const std::string& productId) {
    if (!IsMyProduct(productId)) return Refresh();
    OnProductBought();
    if (!IsActiveAndEnabled()) return Refresh();
    for (const Ref<IBannerPart>& part : Parts()) part->OnPurchased(*this);
    if (IsForSale()) return Refresh();
    After(SecondsToSeeItGo, Bind<&BaseShopElement::Refresh>(this), ClockKind::Unscaled);
}

/// By an offer, which may sell the same.
bool BaseShopElement::IsCovered() const { return _services.Offers->IsAnyShown() && !Owner().GetAbove<OfferWindow>(); }

void BaseShopElement::ShowRewards(const RewardList& rewards, const IAPProductSO& product, bool& isShown) {
    // The listeners share isShown: the first tile that fits sets it, and later ones leave, so one
    // purchase bursts from one tile.
    if (isShown || !IsActiveAndEnabled() || !IsMyProduct(product.Name()) || IsCovered()) return;
    isShown = true;
    _services.Burst->Visualize(rewards, Owner().Transform());
}

}  // namespace game
