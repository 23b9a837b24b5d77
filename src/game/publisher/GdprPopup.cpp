/*
 * Asks for consent to adverts, by the networks' own form where that is needed and by this popup
 * otherwise. Only Accept records an answer; Close alone stores nothing.
 */
#include "game/publisher/GdprPopup.h"

#include "engine/data/Prefs.h"
#include "engine/phone/IAdverts.h"
#include "engine/scene/Scenes.h"
#include "game/publisher/PublisherAttribution.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(GdprPopup, NoBase, _window, _accept, _close)
REGISTER_TYPE(GdprPopup);

void GdprPopup::ShowPopup() {
    auto& adverts = ProjectContainer().Resolve<IAdverts>();
    if (adverts.NeedsConsent()) return adverts.ShowConsent({});
    // Kept from call to call, so a second request leaves the open popup alone. Once that is
    // destroyed the reference is empty and a new one can come up.
    static Ref<SceneObject> shown;
    if (shown) return;
    const Ptr<SceneObject> popup = Assets::Load<SceneObject>("UI/GdprPopup");
    if (!popup) return;
    shown = ProjectContainer().Instantiate(*popup);
    shown->SetName("[GdprPopup]");
    Scenes::KeepAcrossLoads(*shown);
}

void GdprPopup::OnWake() {
    _accept->Subscribe(Bind<&GdprPopup::Accept>(this));
    _close->Subscribe(Bind<&GdprPopup::Close>(this));
    SetActiveWithAnimation(_window);
}

// Consent is passed on and saved before attribution starts, so that Init comes after the answer.
void GdprPopup::Accept() {
    ProjectContainer().Resolve<IAdverts>().SetConsent(true);
    Prefs::Set("GDPRConsent", 1);
    Prefs::Save();
    if (const auto attribution = ProjectContainer().TryResolve<PublisherAttribution>()) attribution->Init();
    Close();
}
void GdprPopup::Close() {
    // The object goes only when the closing animation has ended; destroying it at once would cut
    // that off.
    SetInactiveWithAnimation(_window, Bind(this, [this] { Destroy(Ref<Object>(&Owner())); }));
}

}  // namespace game
