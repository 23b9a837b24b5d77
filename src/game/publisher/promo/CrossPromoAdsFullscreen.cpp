/*
 * Shows one full-screen advert at a time and tells the caller how it ended. A clip is fetched
 * ahead, and its arrival starts the search for a playable and an end card to go with it. Show
 * opens the page, HandleStart silences and pauses the game, and HandleClose undoes both, fetches
 * the next clip and answers the caller. _type marks the whole span from Show to HandleClose; while
 * it is empty, starts and closes from the page are ignored.
 */
#include "game/publisher/promo/CrossPromoAdsFullscreen.h"

#include "engine/audio/AudioListener.h"
#include "engine/device/Device.h"
#include "engine/http/Url.h"
#include "game/core/PauseService.h"
#include "game/publisher/PublisherSdk.h"
#include "game/publisher/promo/PromoFiles.h"
#include "game/publisher/promo/PromoText.h"

namespace game {

namespace {

constexpr double ShowStartTimeout = 15;

}  // namespace

CrossPromoAdsFullscreen::CrossPromoAdsFullscreen(const PromoAds& ads, IWebView& view, Device& device)
    : _ads(ads),
      _device(device),
      _next(New<PromoFetcher>(ads, &CrossPromoAdsItem::videos, &CrossPromoAdsData::fullcreenFetchInterval)),
      _page(New<WebViewPlayer>(view, ads.Files, "UI/Promotion/Page", 1.f)) {
    _page->OnStarted.Add(Bind<&CrossPromoAdsFullscreen::HandleStart>(this));
    _page->OnClosed.Add(Bind<&CrossPromoAdsFullscreen::HandleClose>(this));
    _page->OnClicked.Add(Bind<&CrossPromoAdsFullscreen::HandleClick>(this));
    // Bound before the first fetch, so that even a clip which is there at once gets its extras.
    _next->OnFetched.Add(Bind(this, [this] { FetchExtras(_extras.Renew()).Forget(); }));
    _next->Fetch();
}

Task<> CrossPromoAdsFullscreen::FetchExtras(CancelToken isOver) {
    const CrossPromoAdsData& data = _ads.Data;
    // The count stands last in the condition, so it rises only for clips that could have had a
    // playable. With playableInterval 2 it is compared as 0, 1 and 2: the third such clip has its
    // turn, and the count goes back to 0.
    const bool isTurn = _page->NeedsPage() && data.playableEnabled && !_next->Item().playables.empty() &&
                        _advertsSincePlayable++ >= data.playableInterval;
    if (isTurn) _advertsSincePlayable = 0;
    // Those of the game before don't fit the new one's clip.
    const std::string lastPlayable = std::exchange(_playable, ""), lastEndCard = std::exchange(_endCard, "");
    if (isTurn) _playable = co_await _next->FetchAnother(&CrossPromoAdsItem::playables, lastPlayable).With(isOver);
    if (data.endCardEnabled) {
        _endCard = co_await _next->FetchAnother(&CrossPromoAdsItem::endCards, lastEndCard).With(isOver);
    }
}

// More than a question: without a fetched clip it starts a fetch, so asking again later can
// succeed. While one advert is open the answer is no.
bool CrossPromoAdsFullscreen::IsAvailable(bool isEnabled) {
    if (!_next->IsFetched()) _next->Fetch();
    return _next->IsFetched() && isEnabled && _type.empty();
}

void CrossPromoAdsFullscreen::Show(std::string_view type, Delegate<void(bool)> onClosed) {
    if (!IsAvailable(true)) return onClosed(false);
    _type = type;
    _onClosed = std::move(onClosed);
    _hasStarted = false;
    // Set before the page opens, so a start or close can cancel it however soon it comes. When the
    // time is up it closes the page and leaves _onClosed alone, since the caller is answered in
    // HandleClose.
    _patience = After(ShowStartTimeout,
                      Bind(this,
                           [this] {
                               Tell(_type + "_start_timeout", _next->File());
                               _page->Close();
                           }),
                      ClockKind::Unscaled);
    _page->Open(Address(type));
}

std::string CrossPromoAdsFullscreen::Address(std::string_view type) const {
    std::string address = "/crosspromo_ads/" + Url::Encode(_ads.Data.fullscreenPartUrl, "/") +
                          "?video=" + Url::Encode(_next->File()) + "&adType=" + std::string(type);
    // Extras that haven't arrived are left out of the address, and the clip is shown without them.
    if (!_playable.empty()) address += "&playable=" + Url::Encode(_playable);
    if (!_endCard.empty()) address += "&endcard=" + Url::Encode(_endCard);
    return address;
}

void CrossPromoAdsFullscreen::HandleStart() {
    // A second start of the same advert would pause the game twice and report twice.
    if (_type.empty() || std::exchange(_hasStarted, true)) return;
    _patience.Cancel();
    // The mute is held through _silence until HandleClose drops it.
    _silence = AudioListener::HoldMute();
    _pause = ProjectContainer().TryResolve<PauseService>();
    if (_pause) _pause->Pause(PauseID::Crosspromo);
    Tell(_type + "_start", _next->File());
}

void CrossPromoAdsFullscreen::HandleClose() {
    if (_type.empty()) return;
    _patience.Cancel();
    _silence = nullptr;
    // _pause is set only by a start, so an advert that failed before it lifts no pause that it
    // didn't set.
    if (const Ref<PauseService> pause = std::exchange(_pause, nullptr)) pause->Unpause(PauseID::Crosspromo);
    // Emptying _type here makes a second close harmless. For "rew" the event ends in rew_shown or
    // rew_failed. It is sent before the fetch below, while File() still names this clip.
    Tell(std::exchange(_type, "") + (_hasStarted ? "_shown" : "_failed"), _next->File());
    _next->Fetch();
    // Last, and moved out of the member first: the caller may call Show again from here without
    // its new callback being overwritten.
    std::exchange(_onClosed, {})(_hasStarted);
}

// The name is that of the clip even when the click came from a playable or an end card; the format
// at the end tells them apart.
std::string CrossPromoAdsFullscreen::LinkOf(std::string_view format) const {
    return PromoText::Link(_next->Item().androidClickUrl, "CrossPromoAds",
                           PromoText::NameOfFile(_next->File()) + "_" + std::string(format));
}
void CrossPromoAdsFullscreen::HandleClick(const std::string& message) {
    if (message == WebViewMessages::OPEN_PRIVACY_POLICY) {
        _device.OpenLink(_ads.Data.privacyPolicyUrl);
    } else if (message == WebViewMessages::OPEN_STORE_FULLSCREEN) {
        Tell(_type + "_click", _next->File());
        _device.OpenLink(LinkOf("fullscreen"));
    } else if (message == WebViewMessages::OPEN_STORE_PLAYABLE) {
        Tell("playable_click", _playable);
        _device.OpenLink(LinkOf("playable"));
    } else if (message == WebViewMessages::OPEN_STORE_ENDCARD) {
        Tell("endcard_click", _endCard);
        _device.OpenLink(LinkOf("endcard"));
    }
}

void CrossPromoAdsFullscreen::Tell(const std::string& event, const std::string& context) const {
    PublisherSdk::SendEvent("crosspromo_ad_" + event, context);
}

}  // namespace game
