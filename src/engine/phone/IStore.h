#pragma once

#include "engine/data/Enum.h"
#include "engine/events/Event.h"
#include "engine/math/Decimal.h"

namespace engine {

enum class ProductKind { Consumable, NonConsumable };
REFLECT_ENUM(ProductKind, Consumable, NonConsumable)

struct CatalogueEntry {
    std::string Id;
    ProductKind Kind = ProductKind::Consumable;
};
struct ProductCatalogue {
    std::vector<CatalogueEntry> Products;
};

struct StorePrice {
    Decimal Amount;
    std::string Currency;  // ISO code
    friend bool operator==(const StorePrice& a, const StorePrice& b) = default;
};

/// Something that was bought.
class Product final : public Object {
public:
    Product(CatalogueEntry entry, std::string transactionId)
        : _entry(std::move(entry)), _transactionId(std::move(transactionId)) {}
    const std::string& Id() const { return _entry.Id; }
    ProductKind Kind() const { return _entry.Kind; }
    const std::string& TransactionId() const { return _transactionId; }

private:
    CatalogueEntry _entry;
    std::string _transactionId;
};

struct PurchaseReport {
    std::string ProductId;
    StorePrice Price;
    std::string TransactionId;
    std::string Placement = {};  // where it was offered
    bool IsValid = true;
    bool IsRestored = false;  // paid for long ago
};

class IPurchaseAnalytics {
public:
    virtual ~IPurchaseAnalytics() = default;
    virtual void ReportPurchase(const PurchaseReport& report) = 0;
};

/// Purchases with real money. May be ready at once, later or never.
class IStore {
public:
    virtual ~IStore() = default;
    virtual void Start(const ProductCatalogue& catalogue) = 0;
    virtual bool IsReady() const = 0;
    /// Nobody is charged: the prices are only shown.
    virtual bool IsForNothing() const { return false; }
    /// OnPurchased follows, in a later frame or never. What she owns already costs nothing, and comes once more: this
    /// game's progress may have lost it.
    virtual void Buy(const std::string& productId) = 0;
    /// None while it isn't known.
    virtual std::optional<StorePrice> Price(const std::string& productId) const = 0;
    /// Of products that are bought once.
    virtual bool IsOwned(const std::string& productId) const = 0;
    virtual void SetAnalytics(Ref<IPurchaseAnalytics> analytics) = 0;

    /// Once.
    Event<> OnReady;
    /// Whoever hears it grants the reward and saves. The purchase is confirmed when that returned without an exception;
    /// otherwise, and while nobody listens, it comes again at the next start.
    Event<const Ptr<Product>&> OnPurchased;
};

}  // namespace engine
