#pragma once

#include "game/ui/UIEvents.h"

namespace game {

/// Makes the whole screen black and clear again for whoever asks (UIEvents), also while the game is paused. Whoever
/// asks for black hears of it behind a black screen, however many ask at once: light waits until all of them have
/// heard.
class FadeController final : public Component {
public:
    void Construct(IMessagingService& messagingService);

    void OnEnable() override;
    void OnDisable() override { _subscriptions.Clear(); }
    DECLARE_REFLECTION(FadeController)

private:
    void FadeIn(const Delegate<void()>& whenDark);
    void FadeOut(const Delegate<void()>& whenClear);
    void FadeInOut(const UIEvents::OnFadeInOut& request);
    void SetAtOnce(bool isDark);
    void Run(Tween fade, void (FadeController::*end)());
    void Lighten();
    void HandleDark();
    void HandleClear();

    Ref<Image> _fadeImage;  // on the canvas that is off while nothing is dark
    Subscriptions _subscriptions;
    Tween _fadeTween;
    std::vector<Delegate<void()>> _whenDark;  // somebody waits as long as it gets dark
    std::vector<Delegate<void()>> _whenClear;
};

}  // namespace game
