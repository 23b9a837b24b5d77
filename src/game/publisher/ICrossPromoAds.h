#pragma once

namespace game {

/// Adverts for other games of the publisher, which stand in where none of the networks has one.
class ICrossPromoAds {
public:
    virtual ~ICrossPromoAds() = default;
    /// They are shown even where a network has an advert: for trials.
    virtual bool IsTestMode() const = 0;

    virtual bool IsInterstitialAdAvailable(std::string_view placement) = 0;
    /// Tells once that the game goes on.
    virtual void ShowInterstitialAd(std::string_view placement, Delegate<void()> onClosed) = 0;
    virtual bool IsRewardedAdAvailable(std::string_view placement) = 0;
    /// Tells once whether the reward was earned.
    virtual void ShowRewardedAd(std::string_view placement, Delegate<void(bool)> onResult) = 0;

    virtual void ShowBanner() = 0;
    virtual void HideBanner() = 0;
};

}  // namespace game
