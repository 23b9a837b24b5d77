/*
 * Runs one fade at a time over two lists of callbacks, those waiting for dark and those waiting
 * for clear. FadeIn starts the way to black, HandleDark tells the first list and starts the light
 * if somebody waits for it, and HandleClear switches the image off and tells the second list. A
 * request made during a fade joins a list or replaces the tween, so no callback is tied to one
 * tween.
 */
#include "game/ui/hud/FadeController.h"

#include "game/config/GameConfig.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/toolkit/UIConfig.h"

namespace game {

DEFINE_REFLECTION(FadeController, NoBase, _fadeImage)
REGISTER_TYPE(FadeController);

namespace {

/// They may ask for the next fade.
void Tell(std::vector<Delegate<void()>>& waiting) {
    // The list is emptied before the first call, so a callback can add to it without disturbing
    // this loop, and what it adds waits for the next round.
    for (const Delegate<void()>& each : std::exchange(waiting, {})) each();
}

}  // namespace

void FadeController::Construct(IMessagingService& messagingService) {
    messagingService.Subscribe<UIEvents::OnFadeInOut>(Bind<&FadeController::FadeInOut>(this),
                                                      SubscriptionType::Disposable);
}

void FadeController::OnEnable() {
    _subscriptions.Hear<UIEvents::OnFadeIn>(Bind(this, [this](const UIEvents::OnFadeIn& e) { FadeIn(e.OnComplete); }));
    _subscriptions.Hear<UIEvents::OnFadeOut>(
        Bind(this, [this](const UIEvents::OnFadeOut& e) { FadeOut(e.OnComplete); }));
    _subscriptions.Hear<UIEvents::OnImmediatelyFadeIn>(Bind(this, [this] { SetAtOnce(true); }));
}

void FadeController::FadeIn(const Delegate<void()>& whenDark) {
    _whenDark.push_back(whenDark);
    // Whoever comes second joins the fade that the first one started.
    if (_whenDark.size() > 1) return;
    const auto& config = GameConfig::Instance->UI->Fade;
    Run(Tween::Fade(_fadeImage, 1, config.FadeDuration).SetEase(config.FadeCurve), &FadeController::HandleDark);
    Tell(_whenClear);  // somebody counts on it: a hero who fell may walk then
}

void FadeController::FadeOut(const Delegate<void()>& whenClear) {
    _whenClear.push_back(whenClear);
    // With somebody still waiting for dark it only queues: FadeIn and then FadeOut at once still
    // goes fully black, and HandleDark starts the light.
    if (_whenDark.empty()) Lighten();
}

void FadeController::FadeInOut(const UIEvents::OnFadeInOut& request) {
    FadeIn(Bind(this, [this, request] {
        // Runs behind the black image; by then the list for dark has been emptied, so FadeOut
        // starts the light directly.
        request.OnFadeIn();
        FadeOut(request.OnFadeOut);
    }));
}

void FadeController::Run(Tween fade, void (FadeController::*end)()) {
    _fadeTween.Kill();
    _fadeImage->Owner().SetActive(true);
    _fadeTween = fade.SetUnscaled().OnComplete(Bind(this, [this, end] { (this->*end)(); }));
}

void FadeController::Lighten() {
    const auto& config = GameConfig::Instance->UI->Fade;
    Run(Tween::Fade(_fadeImage, 0, config.FadeDuration).SetDelay(config.FadeDelay).SetEase(config.FadeOutCurve),
        &FadeController::HandleClear);
}

void FadeController::HandleDark() {
    Tell(_whenDark);
    // A callback may have asked for black again, and then the light has to wait for that fade.
    if (_whenDark.empty() && !_whenClear.empty()) Lighten();
}

void FadeController::HandleClear() {
    _fadeImage->Owner().SetActive(false);
    Tell(_whenClear);
}

void FadeController::SetAtOnce(bool isDark) {
    _fadeTween.Kill();
    _fadeImage->SetAlpha(isDark ? 1 : 0);
    _fadeImage->Owner().SetActive(isDark);
    // The tween that would have told them is gone, so both lists are told here, whichever way the
    // screen was set.
    Tell(_whenClear);
    Tell(_whenDark);
}

}  // namespace game
