#include "game/raids/map/planet/RaidMapBlurHandler.h"

#include "engine/drawing/Material.h"

namespace game {

RaidMapBlurHandler::RaidMapBlurHandler(Ref<Graphic> blurImage, float strengthTarget, float duration, Curve inCurve,
                                       Curve outCurve)
    : _blurImage(std::move(blurImage)),
      _strengthTarget(strengthTarget),
      _duration(duration),
      _inCurve(std::move(inCurve)),
      _outCurve(std::move(outCurve)) {
    SetStrengthImmediate(0);
}

void RaidMapBlurHandler::SetStrengthImmediate(float strength) {
    if (!_blurImage || !_blurImage->OwnMaterial()) return;
    _blurImage->OwnMaterial()->SetFloat("_Strength", strength);
}

Task<> RaidMapBlurHandler::Animate(Curve curve, float duration, CancelToken token) {
    if (!_blurImage || !_blurImage->OwnMaterial()) co_return;
    _tween.Kill();
    _blurImage->SetEnabled(true);
    _tween = Tween::Value(0.f, 1.f, std::max(duration, 0.f), Bind(this, [this, curve](float time) {
                              SetStrengthImmediate(_strengthTarget * Clamp01(curve.Evaluate(time)));
                          }));
    _tween.SetUnscaled();
    co_await _tween.With(std::move(token));
}

Task<> RaidMapBlurHandler::AnimateInAsync(CancelToken token) { return Animate(_inCurve, _duration, std::move(token)); }

Task<> RaidMapBlurHandler::AnimateOutAsync(float duration, CancelToken token) {
    // Also when somebody calls it off: a picture that stays blurred would be worse than one that clears at once.
    struct SwitchOff {
        Ref<Graphic> Image;
        ~SwitchOff() {
            if (Image) Image->SetEnabled(false);
        }
    } const atTheEnd{_blurImage};
    co_await Animate(_outCurve, duration, std::move(token));
}

}  // namespace game
