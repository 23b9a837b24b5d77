#pragma once

#include "engine/data/OrderedMap.h"
#include "game/save/SavedRecord.h"
#include "game/shop/IPurchasedProducts.h"

namespace game {

struct PurchasedProductsSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "PurchasedProductsData";
    std::vector<std::string> Products;
    std::vector<std::string> Transactions;  // the store may tell of one again
    OrderedMap<std::string, int> Begun;     // transactions of which only the first so many rewards could be given
    REFLECT_DERIVED(PurchasedProductsSaveData, RootSaveData, Products, Transactions, Begun)
};

/// Knows what was bought, and each payment for it.
class PurchasedProducts final : public Object, public IPurchasedProducts {
public:
    explicit PurchasedProducts(ISaveService& saveService) : _record(saveService) {}

    using IPurchasedProducts::IsPurchased;
    bool IsPurchased(std::string_view productId) const override {
        return std::ranges::count(_record->Products, productId) > 0;
    }
    /// Of a payment, or of a product that is bought once.
    bool IsGiven(const Product& purchase) const;
    void MarkGiven(const Product& purchase);

    int RewardsGiven(const Product& purchase) const;
    void SetRewardsGiven(const Product& purchase, int count);

private:
    SavedRecord<PurchasedProductsSaveData> _record;
};

}  // namespace game
