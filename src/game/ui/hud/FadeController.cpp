#include "game/ui/hud/FadeController.h"

#include "game/core/GameConfig.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/toolkit/UIConfig.h"

namespace game {

DEFINE_REFLECTION(FadeController, NoBase, _fadeImage)
REGISTER_TYPE(FadeController);

void FadeController::Construct(IMessagingService& messagingService) {
    messagingService.Subscribe<UIEvents::OnFadeInOut>(Bind<&FadeController::FadeInOut>(this),
                                                      SubscriptionType::Disposable);
}

void FadeController::OnEnable() {
    _subscriptions.Hear<UIEvents::OnFadeIn>(Bind(this, [this](const UIEvents::OnFadeIn& e) { FadeIn(e.OnComplete); }));
    _subscriptions.Hear<UIEvents::OnFadeOut>(
        Bind(this, [this](const UIEvents::OnFadeOut& e) { FadeOut(e.OnComplete); }));
    _subscriptions.Hear<UIEvents::OnImmediatelyFadeIn>(Bind(this, [this] { SetAtOnce(true); }));
    _subscriptions.Hear<UIEvents::OnImmediatelyFadeOut>(Bind(this, [this] { SetAtOnce(false); }));
}

void FadeController::FadeIn(const Delegate<void()>& onComplete) {
    const auto& config = GameConfig::Instance->UI->Fade;
    Replace();
    Begin(Tween::Fade(_fadeImage, 1, config.FadeDuration).SetEase(config.FadeCurve), onComplete);
}

void FadeController::FadeOut(const Delegate<void()>& onComplete) {
    const auto& config = GameConfig::Instance->UI->Fade;
    Replace();
    Begin(Tween::Fade(_fadeImage, 0, config.FadeDuration).SetDelay(config.FadeDelay).SetEase(config.FadeOutCurve),
          Bind(this, [this, onComplete] {
              onComplete();
              // Not if that made it dark again.
              if (_fadeImage->Alpha() <= 0) _fadeImage->Owner().SetActive(false);
          }));
}

void FadeController::Begin(Tween fade, Delegate<void()> onComplete) {
    _fadeImage->Owner().SetActive(true);
    _onComplete = std::move(onComplete);
    _fadeTween = fade.SetUnscaled().OnComplete(Bind<&FadeController::End>(this));
}

void FadeController::End() { std::exchange(_onComplete, {})(); }

/// Somebody counts on the end of the running one: a hero who fell stands up in the dark.
void FadeController::Replace() {
    _fadeTween.Kill();
    End();              // may begin the next one, as who asked for the dark asks for light
    _fadeTween.Kill();  // which is too late now
    End();
}

void FadeController::FadeInOut(const UIEvents::OnFadeInOut& request) {
    FadeIn(Bind(this, [this, request] {
        request.OnFadeIn();
        FadeOut(request.OnFadeOut);
    }));
}

void FadeController::SetAtOnce(bool isDark) {
    Replace();
    _fadeImage->SetAlpha(isDark ? 1 : 0);
    _fadeImage->Owner().SetActive(isDark);
}

}  // namespace game
