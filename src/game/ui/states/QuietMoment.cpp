/*
 * Answers from the state of the active scene whether something may be opened or shown now. Each
 * call resolves what it needs from that scene's container again, so nothing is kept across a
 * change of scene, and any part may be absent. IsNow asks the most: it builds on IsShownSomething
 * and adds its own checks.
 */
#include "game/ui/states/QuietMoment.h"

#include "engine/scene/Scenes.h"
#include "game/publisher/PublisherAds.h"
#include "game/publisher/promo/CrossPromoUI.h"
#include "game/rendering/cameras/states/CameraSMController.h"
#include "game/scenes/ISceneCurtain.h"
#include "game/shop/IOfferService.h"
#include "game/ui/states/UISMController.h"

namespace game {

bool QuietMoment::HasBegun() {
    const Ref<UISMController> screens = Scenes::ActiveContainer().TryResolve<UISMController>();
    return screens && screens->CurrentState() != UIType::None;
}
bool QuietMoment::IsShownSomething() {
    const Ref<CameraSMController> camera = Scenes::ActiveContainer().TryResolve<CameraSMController>();
    return camera && camera->IsCurrentStateTaskObserve();
}
bool QuietMoment::IsPictureAlone() {
    Container& scene = Scenes::ActiveContainer();
    const Ref<UISMController> screens = scene.TryResolve<UISMController>();
    const UIType screen = screens ? screens->CurrentState() : UIType::None;
    const Ref<CameraSMController> camera = scene.TryResolve<CameraSMController>();
    // The camera's hidden display counts only in InGame, so with a window open over the world the
    // answer is no.
    return screen == UIType::Cutscene || (screen == UIType::InGame && camera && camera->IsHudHidden());
}
bool QuietMoment::IsNow() {
    Container& scene = Scenes::ActiveContainer();
    const Ref<UISMController> screens = scene.TryResolve<UISMController>();
    // Without a UISMController the answer is no, whereas a missing camera, curtain, offer service
    // or advert further down just counts as showing nothing.
    if (!screens || screens->CurrentState() != UIType::InGame || CrossPromoUI::IsAnyOpen()) return false;
    if (IsShownSomething()) return false;
    const Ref<ISceneCurtain> curtain = scene.TryResolve<ISceneCurtain>();
    if (curtain && curtain->HidesHero()) return false;  // a film may be about to begin
    const Ref<IOfferService> offers = scene.TryResolve<IOfferService>();
    const Ref<PublisherAds> adverts = PublisherAds::Current();
    return !(offers && offers->IsAnyShown()) && !(adverts && adverts->IsShowing());
}

}  // namespace game
