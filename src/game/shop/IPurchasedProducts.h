#pragma once

#include "game/shop/IAPProductSO.h"

namespace game {

/// What she has ever paid for. While the rewards of a purchase are being given, it doesn't count yet.
class IPurchasedProducts {
public:
    virtual ~IPurchasedProducts() = default;
    virtual bool IsPurchased(std::string_view productId) const = 0;
    /// False for none.
    bool IsPurchased(const Ptr<IAPProductSO>& product) const { return product && IsPurchased(product->Name()); }
};

}  // namespace game
