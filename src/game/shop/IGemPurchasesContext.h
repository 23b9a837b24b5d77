#pragma once

#include "game/shop/IAPProductSO.h"

namespace game {

/// Gems for money: the first time a pack gives more.
class IGemPurchasesContext {
public:
    virtual ~IGemPurchasesContext() = default;
    /// Gems that the next purchase gives; 0 for anything but a pack of gems.
    virtual int GetPrice(const IAPProductSO& product) const = 0;
    /// What each gives once the first one was made.
    virtual int GetDefaultPrice(const IAPProductSO& product) const = 0;
    /// What players read, of any product.
    virtual std::string GetPackName(const IAPProductSO& product) const = 0;
};

}  // namespace game
