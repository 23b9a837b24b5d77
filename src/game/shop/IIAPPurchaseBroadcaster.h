#pragma once

#include "game/shop/IAPProductSO.h"

namespace game {

/// Purchases with money, from the press to what she has of them.
class IIAPPurchaseBroadcaster {
public:
    virtual ~IIAPPurchaseBroadcaster() = default;

    /// Calls once prices are known: at once if they are, never without a store.
    virtual void WhenReady(const Callback& action) = 0;
    virtual bool IsReady() const = 0;
    /// Asks the store. OnProductPurchasedNonRewardLogic follows in a later frame, or nothing if she thinks better of
    /// it.
    virtual void InstantiatePurchases(const IAPProductSO& product) = 0;

    /// The id of what she has paid for. She has it by now, and it counts as purchased.
    Event<const std::string&> OnProductPurchasedNonRewardLogic;
};

}  // namespace game
