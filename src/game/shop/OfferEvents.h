#pragma once

namespace game {

/// On the static hub.
struct OfferEvents {
    /// The player wants something for which she lacks so many gems.
    struct OnGemRequest {
        int GemPrice = 0;
        Delegate<void()> Fallback = {};  // instead of the shop, while there are no offers
        Delegate<void()> SuccessBought = {};
    };
};

}  // namespace game
