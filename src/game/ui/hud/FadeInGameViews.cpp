#include "game/ui/hud/InGameUIModel.h"
#include "game/ui/toolkit/widgets/ScreenFaders.h"

namespace game {

/// Takes the whole display away for scripted moments.
class FaderInGameView final : public InGameView {
    void OnInitializing() override {
        Model->OnFadeRestore.Add(Bind<&FaderInGameView::Restore>(this));
        Model->OnFadeDisappear.Add(Bind<&FaderInGameView::Disappear>(this));
    }
    void Restore() {
        _fading.Kill();
        _fader->SetAlpha(1);
    }
    void Disappear(const Callback& onComplete) {
        _fading.Kill();
        // Whoever waits hears the end also when another fade takes over.
        _fading = Tween::Fade(_fader, 0, 0.25f).SetEase(Ease::InSine).OnKill(Bind(this, [this, onComplete] {
            if (!IsDoomed()) onComplete();
        }));
    }

    Ref<CanvasGroup> _fader;
    Tween _fading;

public:
    REFLECT(FaderInGameView, _fader)
};
REGISTER_TYPE(FaderInGameView);

/// Darkens the world behind guidance.
class FadeScreenInGameView final : public InGameView {
    void OnSubscribeEvents() override {
        subscriptions.Add(Model->OnFadeScreenIn, Bind(this, [this] { _fadeScreen->FadeScreenIn(); }));
        subscriptions.Add(Model->OnFadeScreenOut, Bind(this, [this] { _fadeScreen->FadeScreenOut(); }));
    }

    Ref<FadeScreen> _fadeScreen;

public:
    REFLECT(FadeScreenInGameView, _fadeScreen)
};
REGISTER_TYPE(FadeScreenInGameView);

}  // namespace game
