/*
 * Declares the gem products: their config, and the service that answers the shop's questions and
 * supplies the reward from the same entries.
 */
#pragma once

#include "game/shop/IGemPurchasesContext.h"
#include "game/shop/purchases/PurchaseFamily.h"

namespace game {

class IPurchasedProducts;

class GemPurchasesConfig final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "Configs/Purchases/GemPurchasesConfig";
    struct Entry {
        Ptr<IAPProductSO> Product;
        int FirstPrice = 0;  // gems for the first purchase, and for each later one
        int DefaultPrice = 0;
        std::string PackName;  // instead of the product's own
        REFLECT(Entry, Product, FirstPrice, DefaultPrice, PackName)
    };
    std::vector<Entry> Entries;
    REFLECT(GemPurchasesConfig, Entries)
};

class GemPurchasesService final : public PurchaseFamily<GemPurchasesConfig>, public IGemPurchasesContext {
public:
    GemPurchasesService(ISOLoader& loader, Optional<IRemoteProvider<GemPurchasesRemoteCell>> remote,
                        IPurchasedProducts& purchased)
        : PurchaseFamily(loader), _remote(std::move(remote)), _purchased(purchased) {}

    void Initialize() override;
    // Gems that the product gives now, not what it costs. It is 0 for a product without an entry.
    int GetPrice(const IAPProductSO& product) const override;
    // The amount for later purchases, whether or not there has been a first.
    int GetDefaultPrice(const IAPProductSO& product) const override;
    // Localized text: the entry's name if it has one, otherwise the product's own.
    std::string GetPackName(const IAPProductSO& product) const override;

private:
    RewardList RewardsOf(const Entry& entry) const override;

    Ref<IRemoteProvider<GemPurchasesRemoteCell>> _remote;
    IPurchasedProducts& _purchased;
};

}  // namespace game
