#include "game/shop/tiles/BuyButton.h"

#include "game/device/IInternetStatusService.h"
#include "game/ui/toolkit/INoInternetConnectionCanvas.h"

namespace game {

DEFINE_REFLECTION(BuyButton, BaseButton, _price, _priceBeforeDiscount, _discount)
REGISTER_TYPE(BuyButton);

namespace {
// Who taps twice wants one, and the second tap might even meet the next product, which costs more. Who goes on tapping
// wants no more either, until she has paused.
constexpr double SecondsForTheStore = 0.1;
constexpr double SecondsToSeeIt = 0.8;
}  // namespace

std::string BuyButton::PriceText(const StorePrice& price) {
    return Format("{0:F2} <size=-10>{1}</size>", price.Amount.ToDouble(), price.Currency);
}
std::optional<StorePrice> BuyButton::BeforeDiscount(const StorePrice& price, float discount) {
    if (discount <= 0 || discount >= 1) return std::nullopt;
    return StorePrice{.Amount = price.Amount / Decimal::From(1 - discount), .Currency = price.Currency};
}

void BuyButton::Refresh(BaseShopElement& tile) {
    _tile = &tile;
    const Ptr<IAPProductSO> product = tile.Product();
    const Ptr<IAPProductSO> former = std::exchange(_shown, product);
    if (former && former != product) RestFor(SecondsToSeeIt);  // her thumb was on its way to that one
    const std::optional<StorePrice> price = product ? _network.Store->Price(product->Id()) : std::nullopt;
    SetInteractable(price.has_value());
    if (!price) return;
    _price->SetText(PriceText(*price));
    if (!_priceBeforeDiscount) return;
    const std::optional<StorePrice> before = BeforeDiscount(*price, _discount);
    _priceBeforeDiscount->SetText(before ? PriceText(*before) : "");
}

void BuyButton::OnPurchased(BaseShopElement&) {
    NonInteractable();
    RestFor(SecondsToSeeIt);
}

void BuyButton::Buy() {
    const Ptr<IAPProductSO> product = _tile ? _tile->Product() : nullptr;
    if (!product) return;
    if (Clock::Now(ClockKind::Unscaled) < _restsUntil) return RestFor(SecondsToSeeIt);
    RestFor(SecondsForTheStore);
    if (_network.Status->IsConnected() || _network.Store->IsForNothing()) {
        return _tile->Shop().Purchases->InstantiatePurchases(*product);
    }
    if (_network.Complaint) _network.Complaint->Show();
}

}  // namespace game
