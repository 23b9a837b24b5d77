#pragma once

#include "engine/data/Enum.h"

namespace engine {

class Curve;

/// How a value goes from its start to its end. The numbers stand in stored and remote records; others read as Unset.
enum class Ease {
    Unset,  // OutQuad for a tween, Linear for a sequence
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InQuint,
    OutQuint,
    InOutQuint,
    InExpo,
    OutExpo,
    InOutExpo,
    InCirc,
    OutCirc,
    InOutCirc,
    InElastic,
    OutElastic,
    InOutElastic,
    InBack,
    OutBack,
    InOutBack,
    InBounce,
    OutBounce,
    InOutBounce,
    Flash,  // up and down `overshoot` times in all; the others swell or die away. It may end where it began.
    InFlash,
    OutFlash,
    InOutFlash
};
REFLECT_ENUM(Ease, Unset, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic,
             InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc, OutCirc,
             InOutCirc, InElastic, OutElastic, InOutElastic, InBack, OutBack, InOutBack, InBounce, OutBounce,
             InOutBounce, Flash, InFlash, OutFlash, InOutFlash);

/// What a tween uses when a feature names no ease.
inline constexpr Ease DefaultEase = Ease::OutQuad;
/// Stand for each ease's own values.
inline constexpr float DefaultOvershoot = -1;
inline constexpr float DefaultPeriod = -1;

/// t from 0 to 1. All but the flashes give exactly 0 at 0 and 1 at 1; between them back and elastic overshoot.
float Evaluate(Ease ease, float t, float overshoot = DefaultOvershoot, float period = DefaultPeriod);

/// What a tween takes for an ease: a named one, with its parameters if need be, or a curve drawn by a designer.
class EaseFunction {
public:
    EaseFunction() = default;
    EaseFunction(Ease ease, float overshoot = DefaultOvershoot, float period = DefaultPeriod)
        : _ease(ease), _overshoot(overshoot), _period(period) {}
    /// Read over its whole length. One without keys counts as unset.
    EaseFunction(const Curve& curve);

    bool IsUnset() const { return _ease == Ease::Unset && !_curve; }
    float operator()(float t) const;

private:
    Ease _ease = Ease::Unset;
    float _overshoot = DefaultOvershoot;
    float _period = DefaultPeriod;
    std::shared_ptr<const Curve> _curve;
};

}  // namespace engine
