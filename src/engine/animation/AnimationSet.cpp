/*
 * Hands the settings of an animation to a tween, or gives its ease as a curve, which is sampled
 * anew only when another ease is asked for.
 */
#include "engine/animation/AnimationSet.h"

#include "engine/animation/Tween.h"

namespace engine {

const Curve& detail::SampledEase::Get(Ease ease) {
    if (!_curve || _ease != ease) {
        _curve = Curve::Sampled([ease](float t) { return Evaluate(ease, t, 1, 1); });
        _ease = ease;
    }
    return *_curve;
}

void AnimationSet::ApplyEaseTo(Tween tween) const { tween.SetEase(*this); }
Tween AnimationSet::ApplyTo(Tween tween) const {
    return tween.SetEase(*this).SetDelay(GetDelay()).SetUnscaled(IsUpdate);
}

}  // namespace engine
