/*
 * Declares the store used where no money changes hands, together with its price list and the books
 * it keeps on disk. Prices come from a StorePrices asset, products from the catalogue given to
 * Start, and ownership from the books, which outlast the process.
 */
#pragma once

#include "engine/assets/Asset.h"
#include "engine/data/OrderedMap.h"
#include "engine/data/Reflect.h"
#include "engine/phone/DesktopFile.h"
#include "engine/phone/IStore.h"
#include "engine/phone/PurchaseOutcome.h"

namespace engine {

/// What things cost where no real store says it: content/Configs/StorePrices.
class StorePrices final : public Asset {
public:
    std::string Currency = "USD";
    // By product id, all in the one Currency. A product missing here can still be bought; its
    // Price is just empty.
    OrderedMap<std::string, Decimal> Prices;
    REFLECT(StorePrices, Currency, Prices)
};

class StoreSheet;

/// Sells for nothing: a purchase succeeds in the next frame, or when the player says so.
class DesktopStore final : public Object, public IStore {
public:
    static void UseOutcome(PurchaseOutcome outcome);

    DesktopStore();
    explicit DesktopStore(Ptr<StorePrices> prices) : _prices(std::move(prices)) {}

    void Start(const ProductCatalogue& catalogue) override;
    bool IsReady() const override { return _isReady; }
    bool IsForNothing() const override { return true; }
    void Buy(const std::string& productId) override;
    std::optional<StorePrice> Price(const std::string& productId) const override;
    bool IsOwned(const std::string& productId) const override;
    void SetAnalytics(Ref<IPurchaseAnalytics> analytics) override { _analytics = std::move(analytics); }

private:
    struct Purchase {
        std::string ProductId;
        std::string TransactionId;
        REFLECT(Purchase, ProductId, TransactionId)
    };
    // A non-consumable moves from Unconfirmed to Owned when it is granted; a consumable just
    // leaves Unconfirmed.
    struct Books {
        std::vector<std::string> Owned;
        std::vector<Purchase> Unconfirmed;
        REFLECT(Books, Owned, Unconfirmed)
    };

    const CatalogueEntry* Find(const std::string& productId) const;
    void Open();
    void Ask(const std::string& productId);
    void Complete(const std::string& productId);
    // Restored means owned before this Buy; the flag does nothing but travel on to the analytics.
    void Deliver(const Purchase& purchase, bool isRestored = false);

    Ptr<StorePrices> _prices;
    ProductCatalogue _catalogue;
    // May be null: purchases then go unreported.
    Ref<IPurchaseAnalytics> _analytics;
    Ref<StoreSheet> _sheet;
    bool _isReady = false;
    // Mutable because IsOwned, which is const, reads through it.
    mutable detail::DesktopFile<Books> _books{"store.json"};
};

}  // namespace engine
