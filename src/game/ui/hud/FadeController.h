#pragma once

#include "game/core/UIEvents.h"

namespace game {

/// Makes the whole screen black and clear again for whoever asks (UIEvents), also while the game is paused. A new
/// request ends the running one, whose callback comes first.
class FadeController final : public Component {
public:
    void Construct(IMessagingService& messagingService);

    void OnEnable() override;
    void OnDisable() override { _subscriptions.Clear(); }
    DECLARE_REFLECTION(FadeController)

private:
    void FadeIn(const Delegate<void()>& onComplete);
    void FadeOut(const Delegate<void()>& onComplete);
    void FadeInOut(const UIEvents::OnFadeInOut& request);
    void SetAtOnce(bool isDark);
    void Begin(Tween fade, Delegate<void()> onComplete);
    void End();
    void Replace();

    Ref<Image> _fadeImage;  // on the canvas that is off while nothing is dark
    Subscriptions _subscriptions;
    Tween _fadeTween;
    Delegate<void()> _onComplete;  // of the running one
};

}  // namespace game
