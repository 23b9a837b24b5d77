/*
 * Turns an advert's address into a picture or clip on _screen, and button presses into the
 * messages of a web page. Open picks the file from the query; the screen's events then come back
 * as OnStarted or OnFailed, or lead on to the end card. _storeMessage follows what is on the
 * screen.
 */
#include "game/publisher/promo/PromoPage.h"

#include "engine/http/Url.h"
#include "game/publisher/promo/PromoFiles.h"
#include "game/publisher/promo/PromoScreen.h"
#include "game/publisher/promo/WebViewPlayer.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(PromoPage, NoBase, _screen, _store, _privacy, _exit)
REGISTER_TYPE(PromoPage);

void PromoPage::OnWake() {
    // Read at the press, because the same button stands for banner, clip and end card in turn.
    _store->Subscribe(Bind(this, [this] { OnMessage(_storeMessage); }));
    _privacy->Subscribe(Bind(this, [this] { OnMessage(std::string(WebViewMessages::OPEN_PRIVACY_POLICY)); }));
    _exit->Subscribe(Bind(this, [this] { OnMessage(std::string(WebViewMessages::EXIT)); }));
    _screen->OnShown.Add(Bind(this, [this] { OnStarted(); }));
    _screen->OnFailed.Add(Bind(this, [this] { OnFailed(); }));
    _screen->OnEnded.Add(Bind<&PromoPage::ShowEndCard>(this));
}

void PromoPage::Open(const PromoFiles& files, std::string_view address) {
    const std::optional<std::string> banner = Url::ValueOf(address, "banner");
    // A banner wins if the address names both.
    const auto file = files.PlaceOf(banner ? *banner : Url::ValueOf(address, "video").value_or(""));
    _storeMessage = banner ? WebViewMessages::OPEN_STORE_BANNER : WebViewMessages::OPEN_STORE_FULLSCREEN;
    if (!file) return OnFailed();
    if (banner) return _screen->ShowPicture(*file);
    _endCard = files.PlaceOf(Url::ValueOf(address, "endcard").value_or(""));
    // Only a clip that isn't repeated raises OnEnded, so ShowEndCard runs only when there is an
    // end card to show.
    _screen->ShowClip(*file, !_endCard);
}
void PromoPage::ShowEndCard() {
    _storeMessage = WebViewMessages::OPEN_STORE_ENDCARD;
    // OnStarted is raised again when this picture appears.
    _screen->ShowPicture(*_endCard);
}

}  // namespace game
