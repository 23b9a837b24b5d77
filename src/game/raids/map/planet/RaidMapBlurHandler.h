#pragma once

#include "engine/math/Curve.h"
#include "engine/tasks/CancelToken.h"

namespace game {

/// Blurs the picture under the raid map while it opens, and clears it while it closes, in real time. The image brings
/// the material that blurs. Without one everything ends at once.
class RaidMapBlurHandler final : public Object {
public:
    /// The strength follows the curves, over 0 to 1 both in time and in value.
    RaidMapBlurHandler(Ref<Graphic> blurImage, float strengthTarget, float duration, Curve inCurve, Curve outCurve);
    ~RaidMapBlurHandler() override { _tween.Kill(); }

    void SetStrengthImmediate(float strength);
    // A newer one cancels an older one, and whoever awaits it.
    Task<> AnimateInAsync(CancelToken token = {});
    /// Switches the image off in the end.
    Task<> AnimateOutAsync(float duration, CancelToken token = {});

private:
    Task<> Animate(Curve curve, float duration, CancelToken token);

    Ref<Graphic> _blurImage;
    float _strengthTarget;
    float _duration;
    Curve _inCurve;
    Curve _outCurve;
    Tween _tween;
};

}  // namespace game
