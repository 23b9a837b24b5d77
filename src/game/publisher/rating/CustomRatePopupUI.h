#pragma once

#include "game/publisher/rating/RateUsRemoteData.h"

namespace game {

class Star final : public Component {
public:
    Ref<BaseButton> Button;
    Ref<SceneObject> ActiveStar;  // the bright one
    REFLECT(Star, Button, ActiveStar)
};

/// How the stars answer a press beside them: they tilt and swell, there and back.
struct ShakeAnimationData {
    float RotateTime = 0.45f;
    float RotatingAngle = -10;
    Ease RotateCurve = Ease::Linear;
    Vector3 Scale{1.1f, 1.1f, 1.1f};
    float ScaleTime = 0.25f;
    Ease ScaleCurve = Ease::Linear;
    REFLECT(ShakeAnimationData, RotateTime, RotatingAngle, RotateCurve, Scale, ScaleTime, ScaleCurve)
};
/// How they wait for one: each swells a little after the last.
struct BounceAnimationData {
    float StarBounceTime = 0.25f;
    Vector3 StarBounceScale{1.2f, 1.2f, 1.2f};
    Ease StarBounceCurve = Ease::Linear;
    float InsertPerUnit = 0.1f;
    REFLECT(BounceAnimationData, StarBounceTime, StarBounceScale, StarBounceCurve, InsertPerUnit)
};

/// Asks how the player likes the game. Who gives enough stars may say so in the store, too.
class CustomRatePopupUI final : public Component {
public:
    void Construct(IPhoneBridge& phone) { _phone = &phone; }
    void OnStart() override;
    void OnDestroy() override;

private:
    void Subscribe();
    void Show();
    void Hide();
    Task<> RevealCloseButton();
    void OnStarClicked(int index);
    Task<> Submit();
    void Shake();
    void Bounce();
    void KillTweens();

    RateUsRemoteData _defaultRemoteData;
    Ref<CanvasGroup> _root;
    std::vector<Ref<Star>> _stars;
    Ref<BaseButton> _backgroundButton;
    Ref<BaseButton> _closeButton;
    Ref<CanvasGroup> _closeCanvas;
    ShakeAnimationData _shake;
    BounceAnimationData _bounce;

    IPhoneBridge* _phone = nullptr;
    RateUsRemoteData _data;
    int _rating = 0;
    bool _isClosing = false;
    Tween _fadeTween, _closeTween;
    Sequence _shakeTween, _bounceLoopTween;

    DECLARE_REFLECTION(CustomRatePopupUI)
};

}  // namespace game
