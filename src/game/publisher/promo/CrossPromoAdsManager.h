/*
 * Declares the one entrance to the cross-promotion adverts, which holds the configuration, the
 * files and both kinds of advert, and creates the adverts late.
 */
#pragma once

#include "game/publisher/ICrossPromoAds.h"
#include "game/publisher/promo/CrossPromoAdsBanner.h"
#include "game/publisher/promo/CrossPromoAdsFullscreen.h"
#include "game/publisher/promo/PromoFiles.h"

namespace game {

/// Adverts for the publisher's other games. Until the configuration switches them on there is nothing but this object.
class CrossPromoAdsManager final : public Object, public ICrossPromoAds {
public:
    // These are references, and copying the struct copies no service: what they name must outlive
    // the manager.
    struct Services : Dependencies {
        HttpClient& Http;
        IWebView& View;
        Device& Machine;
        const ApplicationInfo& Application;
        IInternetStatusService& Internet;
    };
    explicit CrossPromoAdsManager(Services services);

    bool IsTestMode() const override { return _data.enabled && _data.testMode; }
    bool IsInterstitialAdAvailable(std::string_view placement) override;
    void ShowInterstitialAd(std::string_view placement, Delegate<void()> onClosed) override;
    bool IsRewardedAdAvailable(std::string_view placement) override;
    void ShowRewardedAd(std::string_view placement, Delegate<void(bool)> onResult) override;
    void ShowBanner() override;
    void HideBanner() override;

private:
    Task<> Begin();

    Services _services;
    // Declared before the adverts, which are given these files: members go in reverse order, so
    // the adverts are let go first.
    Ptr<PromoFiles> _files;
    CrossPromoAdsData _data;
    std::vector<CrossPromoAdsItem> _items;
    // Null until Begin has made it, and for good if adverts are off; the same holds for
    // _fullscreen, so test both before use.
    Ptr<CrossPromoAdsBanner> _banner;
    Ptr<CrossPromoAdsFullscreen> _fullscreen;
    bool _isBannerWanted = false;
};

}  // namespace game
