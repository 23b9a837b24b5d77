#pragma once

#include <string>

namespace game {

/// Adverts.
struct QuorvelEvents {
    struct AskInterstitial {
        std::string PlacementId;
    };
    struct OnRewardAdvWasShowed {};
    struct AskNoAdsShow {};
};

}  // namespace game
