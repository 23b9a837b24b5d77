#pragma once

#include "engine/interface/pointer/PointerEvents.h"
#include "game/core/InputEvents.h"
#include "game/guidance/ITutorialRegistry.h"
#include "game/guidance/tutorial/TutorialClaims.h"
#include "game/ui/toolkit/animation/ChangableValues.h"

namespace game {

/// Darkens the screen, and keeps presses from what lies under it: each makes all dark for a moment, but for what should
/// be pressed. In real time.
class TutorialMaskWindow final : public Component, public IPointerDown {
public:
    void Show(float alpha);
    void Hide();
    int SortingOrder() const;
    void OnPointerDown(const PointerEvent& event) override;
    void OnDestroy() override { _fadeTween.Kill(); }

private:
    void Fade(float alpha);

    Ref<Canvas> _canvas;
    Ref<CanvasGroup> _content;
    float _fadeDuration = 0.4f;
    ChangableCurve _fadeCurve;
    Tween _fadeTween;
    float _alpha = 0;
    DECLARE_REFLECTION(TutorialMaskWindow)
};

/// Leaves one element bright and to be pressed: it is lifted above the mask. Nobody steers meanwhile. While a window
/// has taken the element's panel away, there is no mask either: it would lie over the window.
class MaskTutorialHandler final : public Object {
public:
    explicit MaskTutorialHandler(Ref<TutorialMaskWindow> maskWindow);

    void Show(const ITutorialPart& part, const IMaskTutorial& tutorial, bool isOverwriteExist);
    void Hide(const ITutorialPart& part);
    /// Until she looks again.
    void SetWaiting(bool isWaiting);
    bool HasTarget() const { return static_cast<bool>(_maskTarget); }

private:
    struct Wish {
        Ref<RectTransform> Target;
        float BackgroundAlpha = 0;
    };
    void Refresh();
    void PutOn(const Wish& wish);
    void Look();
    void Reveal();
    void Conceal();
    void TakeDown();
    void Lift();
    void Lower();

    Ref<TutorialMaskWindow> _maskWindow;
    TutorialClaims<Wish> _claims;
    Ref<RectTransform> _maskTarget;
    float _backgroundAlpha = 0;
    bool _isMaskVisible = false;
    bool _isWaiting = false;
    HeroControl _control{"a mask"};

    /// How the target was drawn before.
    struct Sorting {
        bool HadCanvas = false;
        bool HadRaycaster = false;
        bool Override = false;
        int Order = 0;
    } _before;
    TimerHandle _liftAgain;
    TimerHandle _look;
    Subscriptions _targetLife;
};

}  // namespace game
