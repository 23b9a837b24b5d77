#pragma once

#include "engine/phone/IWebView.h"

namespace game {

class PromoFiles;
class PromoPage;

/// What the pages of adverts say.
struct WebViewMessages {
    static constexpr std::string_view EXIT = "form?msg=exit";
    static constexpr std::string_view OPEN_STORE_BANNER = "form?msg=open_store_banner";
    static constexpr std::string_view OPEN_STORE_FULLSCREEN = "form?msg=open_store_fullscreen";
    static constexpr std::string_view OPEN_STORE_PLAYABLE = "form?msg=open_store_playable";
    static constexpr std::string_view OPEN_STORE_ENDCARD = "form?msg=open_store_endcard";
    static constexpr std::string_view OPEN_PRIVACY_POLICY = "form?msg=privacy_policy";
};

/// Shows a page out of the cache, over the lower part of the screen: in the phone's web view, or as a page of our own
/// where there is none.
class WebViewPlayer final : public Object {
public:
    /// Size: the part of the screen's height.
    WebViewPlayer(IWebView& view, const PromoFiles& files, std::string ownPage, float size);
    /// Where there is a web view, the page itself must have been loaded.
    bool NeedsPage() const { return _view.IsAvailable(); }

    /// Below the cache folder: "/folder/page.html?video=...". An open one goes on with the new address.
    void Open(const std::string& address);
    void Close() { End(true); }

    Event<> OnStarted;
    /// Whether it could be shown. She may also have closed it before there was anything to see.
    Event<bool> OnClosed;
    Event<const std::string&> OnClicked;

private:
    void HandleMessage(const std::string& message);
    void OpenOwnPage(const std::string& address);
    void End(bool couldBeShown);

    IWebView& _view;
    const PromoFiles& _files;
    const std::string _ownPage;
    const float _size;
    bool _isOpen = false;
    Ref<PromoPage> _page;
};

}  // namespace game
