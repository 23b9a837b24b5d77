/*
 * Fades a blurred picture away over the map and back again. Everything meets in SetGone, which
 * turns one share from 0 to 1 into blur strength, opacity and visibility. Both animations run it
 * through a single tween, so starting one ends the other.
 */
#include "game/raids/map/planet/RaidMapBlurHandler.h"

#include "engine/drawing/Material.h"

namespace game {

RaidMapBlurHandler::RaidMapBlurHandler(Ref<Graphic> blurImage, float strengthTarget, float duration, Curve inCurve,
                                       Curve outCurve)
    : _blurImage(std::move(blurImage)),
      _strengthTarget(strengthTarget),
      _duration(duration),
      _inCurve(std::move(inCurve)),
      _outCurve(std::move(outCurve)) {}

void RaidMapBlurHandler::SetGone(float share) {
    constexpr float Softness = 0.2f;  // the picture is too small to be looked at sharply
    if (const Ptr<Material>& material = _blurImage->OwnMaterial()) {
        // Blur grows while the picture fades: with a target of 5 the strength goes from 1 at share
        // 0 to 5 at share 1.
        material->SetFloat("_Strength", _strengthTarget * Lerp(Softness, 1.f, share));
    }
    _blurImage->SetAlpha(1 - share);
    _blurImage->SetEnabled(share < 1);
}

void RaidMapBlurHandler::Cover() {
    // A tween still running would overwrite the full cover at its next step.
    _tween.Kill();
    SetGone(0);
}

Task<> RaidMapBlurHandler::Animate(Delegate<void(float)> step, float duration, CancelToken token) {
    _tween.Kill();
    _tween = Tween::Value(0.f, 1.f, std::max(duration, 0.f), std::move(step)).SetUnscaled();
    co_await _tween.With(std::move(token));
}

Task<> RaidMapBlurHandler::AnimateInAsync(CancelToken token) {
    // Clamping keeps a curve that overshoots from driving the opacity out of its range.
    return Animate(Bind(this, [this](float time) { SetGone(Clamp01(_inCurve.Evaluate(time))); }), _duration,
                   std::move(token));
}
Task<> RaidMapBlurHandler::AnimateOutAsync(float duration, CancelToken token) {
    // Runs the share backwards: a curve value of 0.25 leaves the picture 0.75 gone.
    return Animate(Bind(this, [this](float time) { SetGone(1 - Clamp01(_outCurve.Evaluate(time))); }), duration,
                   std::move(token));
}

}  // namespace game
