/*
 * Opens an advert's address in the shared web view or, where that isn't available, in a PromoPage
 * of its own, and reports both through the same events. _isOpen marks the time between Open and
 * End; outside it, events of the shared view are ignored. End tidies up and raises OnClosed once
 * for each opening.
 */
#include "game/publisher/promo/WebViewPlayer.h"

#include "engine/data/Files.h"
#include "engine/http/Url.h"
#include "engine/scene/Scenes.h"
#include "engine/screen/Screen.h"
#include "game/publisher/promo/PromoPage.h"

namespace game {

WebViewPlayer::WebViewPlayer(IWebView& view, const PromoFiles& files, std::string ownPage, float size)
    : _view(view), _files(files), _ownPage(std::move(ownPage)), _size(size) {
    // There is one view for all: it speaks to whoever has opened it.
    _view.OnPageStarted.Add(Bind(this, [this] {
        if (_isOpen) OnStarted();
    }));
    _view.OnPageLoaded.Add(Bind(this, [this] {
        if (_isOpen) _view.Run("toggleSoundButton.click()");
    }));
    _view.OnMessage.Add(Bind<&WebViewPlayer::HandleMessage>(this));
}

void WebViewPlayer::Open(const std::string& address) {
    // Set first: if the own page fails at once, End must find it set, or OnClosed wouldn't be
    // raised.
    _isOpen = true;
    if (!_view.IsAvailable()) return OpenOwnPage(address);
    const Screen* screen = Screen::Current();
    const int height = screen ? screen->Size().Y : 0;
    // The view covers the lowest part of the screen: a size of 0.25 on a height of 2000 puts its
    // top at 1500, and a size of 1 puts it at 0.
    _view.Open("file://" + Url::Encode(Files::CacheFolder().string(), "/") + address,
               {.Top = static_cast<int>((1 - _size) * static_cast<float>(height))});
}

void WebViewPlayer::OpenOwnPage(const std::string& address) {
    if (!_page) {
        const Ptr<SceneObject> page = Assets::Load<SceneObject>(_ownPage);
        if (!page) return End(false);
        const Ref<SceneObject> copy = ProjectContainer().Instantiate(*page);
        // A change of scene would otherwise destroy the page while the advert is open.
        Scenes::KeepAcrossLoads(*copy);
        _page = copy->Get<PromoPage>();
        // Subscribed before the page is opened, because its Open can raise OnFailed at once.
        _page->OnStarted.Add(Bind(this, [this] { OnStarted(); }));
        _page->OnFailed.Add(Bind(this, [this] { End(false); }));
        _page->OnMessage.Add(Bind<&WebViewPlayer::HandleMessage>(this));
    }
    _page->Open(_files, address);
}

void WebViewPlayer::HandleMessage(const std::string& message) {
    if (!_isOpen) return;
    // Other messages are passed on as clicks, and the advert stays open.
    message == WebViewMessages::EXIT ? Close() : OnClicked(message);
}

void WebViewPlayer::End(bool couldBeShown) {
    // A second call finds the flag cleared and does nothing.
    if (!std::exchange(_isOpen, false)) return;
    if (_view.IsAvailable()) _view.Close();
    if (_page) Destroy(Ref<Object>(&_page->Owner()));
    _page = nullptr;
    // Raised last, so a listener that opens the next advert right away meets neither the old page
    // nor a set flag.
    OnClosed(couldBeShown);
}

}  // namespace game
