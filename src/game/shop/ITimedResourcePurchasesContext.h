#pragma once

#include "game/shop/IAPProductSO.h"

namespace game {

/// Packs that can be had for a while, from the moment when she sees them first. By the device's clock.
class ITimedResourcePurchasesContext {
public:
    virtual ~ITimedResourcePurchasesContext() = default;
    /// Once, when it is shown: nothing happens the next time, nor for a product without a time.
    virtual void ActivateOffer(const IAPProductSO& product) = 0;
    virtual bool IsActivated(const IAPProductSO& product) const = 0;
    /// Activated, and its time is over.
    virtual bool IsExpired(const IAPProductSO& product) const = 0;
    /// Zero before and after.
    virtual TimeSpan GetRemainingTime(const IAPProductSO& product) const = 0;
    Event<const IAPProductSO&> OnOfferActivated;
};

}  // namespace game
