#pragma once

namespace game {

/// Adverts.
struct QuorvelEvents {
    struct AskInterstitial {
        std::string PlacementId;
    };
    struct OnRewardAdvWasShowed {};
    // One has ended, whatever came of it.
    struct OnInterstitialAdsShowed {};
    struct OnRewardAdsShowed {};
    struct AskNoAdsShow {};
};

}  // namespace game
