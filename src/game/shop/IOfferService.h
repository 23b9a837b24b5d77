#pragma once

namespace game {

/// Offers to buy what the player lacks.
class IOfferService {
public:
    virtual ~IOfferService() = default;
    /// For at least so many gems. Calls back once they were bought.
    virtual void ShowGemOffer(int gemsCount, Delegate<void()> onSuccessBought) = 0;
};

}  // namespace game
