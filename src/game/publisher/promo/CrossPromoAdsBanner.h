#pragma once

#include "game/publisher/promo/PromoFetcher.h"
#include "game/publisher/promo/WebViewPlayer.h"

namespace game {

/// The strip at the lower edge, with another picture every half a minute. Who closes it is left alone until the next
/// time that a banner is wanted.
class CrossPromoAdsBanner final : public Object {
public:
    CrossPromoAdsBanner(const PromoAds& ads, IWebView& view, Device& device);
    void ShowBannerAd();
    void HideBannerAd();

private:
    Task<> RefreshBannerAdRoutine(CancelToken isOver);
    void HandleClick(const std::string& message);
    void Tell(std::string_view event) const;

    const PromoAds _ads;
    Device& _device;
    Ptr<PromoFetcher> _next;
    Ptr<WebViewPlayer> _page;
    std::string _shown;
    std::string _clickUrl;
    bool _isShowing = false;
    CancelSource _show;
};

}  // namespace game
