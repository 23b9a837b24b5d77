#pragma once

#include "game/shop/BaseShopElement.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

class IInternetStatusService;
class INoInternetConnectionCanvas;

/// Says what its tile costs, and buys what the tile sells at the moment of the press.
class BuyButton final : public BaseButton, public IBannerPart {
public:
    struct Network : Dependencies {
        Ref<IStore> Store;
        Ref<IInternetStatusService> Status;
        Optional<INoInternetConnectionCanvas> Complaint;
    };
    void Construct(Network network) { _network = network; }
    void Refresh(BaseShopElement& tile) override;
    /// Until the tile has something to sell again.
    void OnPurchased(BaseShopElement&) override;

    /// "4.99 USD", with the currency smaller than the number. What it would be without the discount is a division by
    /// the rest: none for 100 percent and more.
    static std::string PriceText(const StorePrice& price);
    static std::optional<StorePrice> BeforeDiscount(const StorePrice& price, float discount);

private:
    void OnSubscribe() override { Subscribe(Bind<&BuyButton::Buy>(this)); }
    void OnUnsubscribe() override { Unsubscribe(Bind<&BuyButton::Buy>(this)); }
    void Buy();
    void RestFor(double seconds) { _restsUntil = Clock::Now(ClockKind::Unscaled) + seconds; }

    Ref<Label> _price;
    Optional<Label> _priceBeforeDiscount;
    float _discount = 0;  // the share that is taken off
    Ref<BaseShopElement> _tile;
    Ptr<IAPProductSO> _shown;
    double _restsUntil = 0;
    Network _network;

public:
    DECLARE_REFLECTION(BuyButton, BaseButton)
};

}  // namespace game
