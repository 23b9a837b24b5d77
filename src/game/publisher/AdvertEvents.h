#pragma once

namespace game {

/// Adverts.
struct AdvertEvents {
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
