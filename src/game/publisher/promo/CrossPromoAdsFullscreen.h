#pragma once

#include "game/publisher/promo/PromoFetcher.h"
#include "game/publisher/promo/WebViewPlayer.h"

namespace game {

class PauseService;

/// An advert for another game that fills the screen, with one always at hand. The game waits behind it, silent; whoever
/// asked hears its end once.
class CrossPromoAdsFullscreen final : public Object {
public:
    CrossPromoAdsFullscreen(const PromoAds& ads, IWebView& view, Device& device);
    /// When there is none, one is sought.
    bool IsAvailable(bool isEnabled);
    /// Tells whether it was seen. Type: "rew" or "int", for reports and the page.
    void Show(std::string_view type, Delegate<void(bool)> onClosed);

private:
    Task<> FetchExtras(CancelToken isOver);
    std::string Address(std::string_view type) const;
    std::string LinkOf(std::string_view format) const;
    void HandleStart();
    void HandleClose();
    void HandleClick(const std::string& message);
    void Tell(const std::string& event, const std::string& context) const;

    const PromoAds _ads;
    Device& _device;
    Ptr<PromoFetcher> _next;
    Ptr<WebViewPlayer> _page;

    std::string _playable;  // a small game, which only runs in a web view
    std::string _endCard;
    int _advertsSincePlayable = 0;
    CancelSource _extras;  // what comes too late for one game isn't shown with the next

    std::string _type;  // of the one that is shown; empty: none is
    Delegate<void(bool)> _onClosed;
    bool _hasStarted = false;
    TimerHandle _patience;
    Ptr<Object> _silence;
    Ref<PauseService> _pause;
};

}  // namespace game
