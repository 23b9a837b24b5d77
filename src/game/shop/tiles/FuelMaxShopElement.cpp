#include "game/shop/BaseShopElement.h"

namespace game {

/// Sells one product after the other: each takes the place of the one before it.
class FuelMaxShopElement final : public BaseShopElement {
public:
    Ptr<IAPProductSO> Product() const override {
        const auto next = std::ranges::find_if(
            _products, [this](const Ptr<IAPProductSO>& product) { return !Shop().Purchased->IsPurchased(product); });
        return next == _products.end() ? nullptr : *next;
    }
    bool IsMyProduct(std::string_view productId) const override {
        return std::ranges::count(_products, productId, &IAPProductSO::Name) > 0;
    }

private:
    std::vector<Ptr<IAPProductSO>> _products;
    REFLECT_DERIVED(FuelMaxShopElement, BaseShopElement, _products)
};
REGISTER_TYPE(FuelMaxShopElement);

}  // namespace game
