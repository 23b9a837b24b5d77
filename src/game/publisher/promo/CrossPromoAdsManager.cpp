/*
 * Brings the publisher's own adverts to life once the SDK is ready, and passes the game's requests
 * on to them. Begin reads the configuration, waits for a connection, loads the list of games and
 * then makes the banner and the full-screen advert separately, so one can exist without the other.
 * Until then requests are answered as if there were no advert.
 */
#include "game/publisher/promo/CrossPromoAdsManager.h"

#include "game/device/IInternetStatusService.h"
#include "game/publisher/PublisherRemoteUtility.h"
#include "game/publisher/PublisherSdk.h"

namespace game {

CrossPromoAdsManager::CrossPromoAdsManager(Services services)
    : _services(services), _files(New<PromoFiles>(services.Http, "crosspromo_ads", "crosspromo_ads_lastModified_")) {
    Begin().Forget();
}

Task<> CrossPromoAdsManager::Begin() {
    if (!PublisherSdk::initialized) co_await Until([] { return PublisherSdk::initialized; });
    const std::string& text = PublisherTuning::remoteConfig.CrossPromoAdsData;
    if (text.empty()) co_return;
    _data = PublisherRemoteUtility::GetRemote<CrossPromoAdsData>(text, CustomLogger("[CrossPromoAds] "));
    if (!_data.enabled) co_return;
    _files->SetEndpoint(_data.endpoint);
    while (!_services.Internet.IsConnected()) co_await Seconds(1, ClockKind::Unscaled);

    // A list that can't be loaded or read leaves _items empty, and the start goes on.
    if (co_await _files->LoadFile(_data.itemsConfigUrl, false)) {
        if (const auto items = co_await _files->ReadItems<CrossPromoAdsItem>(_data.itemsConfigUrl)) _items = *items;
    }
    // Both adverts keep a copy of this bundle, so _data and _items must be complete before it is
    // made.
    const PromoAds ads{_data, _items, *_files, _services.Internet, _services.Application};
    const bool hasView = _services.View.IsAvailable();  // else our own page needs no other
    if (!hasView || co_await _files->LoadFile(_data.bannerPartUrl, false)) {
        _banner = New<CrossPromoAdsBanner>(ads, _services.View, _services.Machine);
        // The game may have asked for a banner while Begin was still waiting; that wish is met
        // now.
        if (_isBannerWanted) _banner->ShowBannerAd();
    }
    if (!hasView || co_await _files->LoadFile(_data.fullscreenPartUrl, false)) {
        _fullscreen = New<CrossPromoAdsFullscreen>(ads, _services.View, _services.Machine);
    }
}

bool CrossPromoAdsManager::IsInterstitialAdAvailable(std::string_view) {
    return _fullscreen && _fullscreen->IsAvailable(_data.interstitialEnabled);
}
void CrossPromoAdsManager::ShowInterstitialAd(std::string_view placement, Delegate<void()> onClosed) {
    // A refusal calls back at once, so whoever waits for the end of an advert isn't left hanging.
    if (!IsInterstitialAdAvailable(placement)) return onClosed();
    _fullscreen->Show("int", Bind([onClosed = std::move(onClosed)](bool) { onClosed(); }));
}
bool CrossPromoAdsManager::IsRewardedAdAvailable(std::string_view) {
    // Unlike an interstitial, a rewarded advert also needs a connection at this moment, even when
    // its clip has been fetched.
    return _fullscreen && _services.Internet.IsConnected() && _fullscreen->IsAvailable(_data.rewardedEnabled);
}
void CrossPromoAdsManager::ShowRewardedAd(std::string_view placement, Delegate<void(bool)> onResult) {
    if (!IsRewardedAdAvailable(placement)) return onResult(false);
    _fullscreen->Show("rew", std::move(onResult));
}

void CrossPromoAdsManager::ShowBanner() {
    _isBannerWanted = true;
    if (_banner) _banner->ShowBannerAd();
}
void CrossPromoAdsManager::HideBanner() {
    _isBannerWanted = false;
    if (_banner) _banner->HideBannerAd();
}

}  // namespace game
