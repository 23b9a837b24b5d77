#pragma once

#include "game/shop/OfferType.h"

namespace game {

/// Windows that offer what the player lacks, or might like. The game stands still while she looks at one.
class IOfferService {
public:
    virtual ~IOfferService() = default;
    /// False, and nothing comes, for what she has already or may not be offered yet. Calls back once it was bought.
    virtual bool ShowOffer(OfferType offer, Delegate<void()> onBought) = 0;
    /// For at least so many gems. Calls back once they were bought.
    virtual void ShowGemOffer(int gemsCount, Delegate<void()> onSuccessBought) = 0;
    /// One is in sight. What opens by itself waits until it has gone.
    virtual bool IsAnyShown() const = 0;
};

}  // namespace game
