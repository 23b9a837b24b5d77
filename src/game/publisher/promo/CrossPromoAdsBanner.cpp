/*
 * Keeps a strip of web page filled with one advert after another from ShowBannerAd until
 * HideBannerAd. The loop in RefreshBannerAdRoutine opens a page for the fetched picture and at
 * once asks for the next, so that one can load while the first is on view. _shown and _clickUrl
 * are set together before the page opens, so events and clicks speak of the picture on screen and
 * not of the one being fetched.
 */
#include "game/publisher/promo/CrossPromoAdsBanner.h"

#include "engine/device/Device.h"
#include "engine/http/Url.h"
#include "game/publisher/PublisherSdk.h"
#include "game/publisher/promo/PromoFiles.h"
#include "game/publisher/promo/PromoText.h"
#include "game/ui/toolkit/widgets/SafeArea.h"

namespace game {

namespace {

constexpr float PartOfTheScreen = 0.1f;

}  // namespace

CrossPromoAdsBanner::CrossPromoAdsBanner(const PromoAds& ads, IWebView& view, Device& device)
    : _ads(ads),
      _device(device),
      _next(New<PromoFetcher>(ads, &CrossPromoAdsItem::banners, &CrossPromoAdsData::bannerFetchInterval)),
      _page(New<WebViewPlayer>(view, ads.Files, "UI/Promotion/Strip", PartOfTheScreen)) {
    _page->OnStarted.Add(Bind(this, [this] {
        SafeArea::SetStrip(true);
        Tell("start");
    }));
    // _isShowing stays true here, so further calls of ShowBannerAd do nothing until HideBannerAd
    // has cleared it.
    _page->OnClosed.Add(Bind(this, [this](bool couldBeShown) {
        SafeArea::SetStrip(false);
        if (couldBeShown) _show.Cancel();  // else the next one may come
        Tell("close");
    }));
    _page->OnClicked.Add(Bind<&CrossPromoAdsBanner::HandleClick>(this));
    _next->Fetch();
}

void CrossPromoAdsBanner::ShowBannerAd() {
    // The exchange stands last: a refusal for want of items or by the configuration leaves the
    // flag false, and a later call can still begin.
    if (!_next->HasValidItems() || !_ads.Data.bannerEnabled || std::exchange(_isShowing, true)) return;
    RefreshBannerAdRoutine(_show.Renew()).Forget();
}
void CrossPromoAdsBanner::HideBannerAd() {
    if (!std::exchange(_isShowing, false)) return;
    _show.Cancel();
    _page->Close();
}

Task<> CrossPromoAdsBanner::RefreshBannerAdRoutine(CancelToken isOver) {
    while (!isOver.IsCanceled()) {
        if (!_next->IsFetched()) {
            _next->Fetch();
            co_await Seconds(1, ClockKind::Unscaled);
            continue;
        }
        _shown = _next->File();
        _clickUrl =
            PromoText::Link(_next->Item().androidClickUrl, "CrossPromoAds", PromoText::NameOfFile(_shown) + "_banner");
        _page->Open("/crosspromo_ads/" + Url::Encode(_ads.Data.bannerPartUrl, "/") + "?banner=" + Url::Encode(_shown));
        _next->Fetch();
        // At least one second, so that a rate of 0 doesn't turn the loop into a rush of pages. A
        // strip hidden during this wait isn't reported as shown.
        co_await Seconds(std::max(_ads.Data.bannerRefreshRate, 1), ClockKind::Unscaled);
        if (!isOver.IsCanceled()) Tell("shown");
    }
}

void CrossPromoAdsBanner::HandleClick(const std::string& message) {
    if (message == WebViewMessages::OPEN_PRIVACY_POLICY) _device.OpenLink(_ads.Data.privacyPolicyUrl);
    if (message != WebViewMessages::OPEN_STORE_BANNER) return;
    Tell("click");
    _device.OpenLink(_clickUrl);
}

void CrossPromoAdsBanner::Tell(std::string_view event) const {
    PublisherSdk::SendEvent("crosspromo_ad_banner_" + std::string(event), _shown);
}

}  // namespace game
