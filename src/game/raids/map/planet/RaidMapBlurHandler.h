#pragma once

namespace game {

/// Lets the last picture of the camp blur away over the map, and come back when the map closes, in real time. The image
/// brings the material that blurs.
class RaidMapBlurHandler final : public Object {
public:
    /// How far it has gone follows the curves, over 0 to 1 both in time and in value.
    RaidMapBlurHandler(Ref<Graphic> blurImage, float strengthTarget, float duration, Curve inCurve, Curve outCurve);
    ~RaidMapBlurHandler() override { _tween.Kill(); }

    /// In full, over everything.
    void Cover();
    // A newer one cancels an older one, and whoever awaits it.
    Task<> AnimateInAsync(CancelToken token = {});
    Task<> AnimateOutAsync(float duration, CancelToken token = {});

private:
    /// 0 there, 1 gone.
    void SetGone(float share);
    Task<> Animate(Delegate<void(float)> step, float duration, CancelToken token);

    Ref<Graphic> _blurImage;
    float _strengthTarget;
    float _duration;
    Curve _inCurve;
    Curve _outCurve;
    Tween _tween;
};

}  // namespace game
