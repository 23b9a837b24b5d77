#pragma once

#include "engine/animation/Ease.h"
#include "engine/data/Reflect.h"
#include "engine/math/Curve.h"

namespace engine {

class Tween;

namespace detail {
/// An ease as a curve: built once and kept.
class SampledEase {
public:
    const Curve& Get(Ease ease);

private:
    std::optional<Curve> _curve;
    Ease _ease = Ease::Unset;
};
}  // namespace detail

/// Length, ease and delay of an animation as designers set them, in views and in configuration alike.
struct AnimationSet {
    float Duration = 0;
    bool IsUpdate = false;  // runs unscaled
    bool IsCurve = false;
    engine::Curve Curve;
    engine::Ease Ease = engine::Ease::Unset;
    bool IsDelay = false;
    float Delay = 0;

    /// Also while IsDelay is off: whoever asks has decided for himself.
    float GetDelay() const { return Delay; }
    /// The curve, or the named ease as one.
    const engine::Curve& GetCurve() const { return IsCurve ? Curve : Sampled.Get(Ease); }
    operator EaseFunction() const { return IsCurve ? EaseFunction(Curve) : EaseFunction(Ease); }
    void ApplyEaseTo(Tween tween) const;
    /// Ease, delay and clock; the length is the tween's own.
    Tween ApplyTo(Tween tween) const;

    REFLECT(AnimationSet, Duration, IsUpdate, IsCurve, Curve, Ease, IsDelay, Delay)

    mutable detail::SampledEase Sampled;
};

}  // namespace engine
