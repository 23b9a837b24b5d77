/*
 * Maps a progress from 0 to 1 to an eased one. Evaluate does the linear ease and the flashes
 * itself and splits the other enum values into a family and a way. Each family has only its way
 * in; the other two are mirrored from it. EaseFunction picks between such a named ease and a
 * copied curve.
 */
#include "engine/animation/Ease.h"

#include "engine/math/Curve.h"

#include <numbers>

namespace engine {

namespace {

constexpr float Pi = std::numbers::pi_v<float>;

// The order of both enums must match Ease from InSine on, where each family has In, Out and InOut
// in a row; Evaluate casts to them by arithmetic.
enum class Family { Sine, Quad, Cubic, Quart, Quint, Expo, Circ, Elastic, Back, Bounce };
enum class Way { In, Out, InOut };

float BounceOut(float t) {
    constexpr float Steepness = 7.5625f;
    constexpr float Width = 2.75f;
    struct Arc {
        float End, Middle, Floor;
    };
    constexpr Arc Arcs[] = {{1, 0, 0}, {2, 1.5f, 0.75f}, {2.5f, 2.25f, 0.9375f}, {2.75f, 2.625f, 0.984375f}};
    const Arc* arc = Arcs;
    while (arc != std::end(Arcs) - 1 && t >= arc->End / Width) ++arc;
    const float fromMiddle = t - arc->Middle / Width;
    return Steepness * fromMiddle * fromMiddle + arc->Floor;
}

float ElasticIn(float t, float amplitude, float period) {
    // The amplitude must be at least 1 for asin, which the caller sees to. The shift makes the
    // sine -1 / amplitude at t = 1, so the result there is 1.
    const float shift = period * std::asin(1 / amplitude) / (2 * Pi);
    return -amplitude * std::exp2(10 * (t - 1)) * std::sin(2 * Pi * (t - 1 - shift) / period);
}

float EaseIn(Family family, float t, float overshoot, float period) {
    // Some formulas miss the ends, as Expo gives 2^-10 at 0, so both are fixed here.
    if (t <= 0) return 0;
    if (t >= 1) return 1;
    switch (family) {
        case Family::Sine:
            return 1 - std::cos(t * Pi / 2);
        case Family::Quad:
            return t * t;
        case Family::Cubic:
            return t * t * t;
        case Family::Quart:
            return t * t * t * t;
        case Family::Quint:
            return t * t * t * t * t;
        case Family::Expo:
            return std::exp2(10 * (t - 1));
        case Family::Circ:
            return 1 - std::sqrt(1 - t * t);
        case Family::Elastic:
            return ElasticIn(t, std::max(overshoot, 1.f), period);
        case Family::Back:
            return t * t * ((overshoot + 1) * t - overshoot);
        case Family::Bounce:
            return 1 - BounceOut(1 - t);
    }
    return t;
}

float EvaluateFamily(Family family, Way way, float t, float overshoot, float period) {
    if (overshoot < 0) overshoot = family == Family::Back ? 1.70158f : 1;
    if (period <= 0) period = 0.3f;
    if (way == Way::InOut) {
        // Half the time for each half, so the swings are made wider to look the same.
        if (family == Family::Back) overshoot *= 1.525f;
        if (family == Family::Elastic) period *= 1.5f;
        // The second half is the first one turned around: Quad at 0.75 gives 1 - 0.5 * 0.5 / 2 =
        // 0.875.
        return t < 0.5f ? EaseIn(family, 2 * t, overshoot, period) / 2
                        : 1 - EaseIn(family, 2 - 2 * t, overshoot, period) / 2;
    }
    // Out runs In backwards from the end: Quad at 0.25 gives 1 - 0.75 * 0.75 = 0.4375.
    return way == Way::In ? EaseIn(family, t, overshoot, period) : 1 - EaseIn(family, 1 - t, overshoot, period);
}

/// 0, 1, 0, ... with so many flanks.
float Triangle(float t, float flanks) {
    // A negative number means two flanks, once up and down. With 3 flanks t = 0.5 is at place 1.5,
    // halfway down the second; an odd whole number ends at 1, an even one at 0.
    const float place = t * (flanks < 0 ? 2 : flanks);
    const float flank = std::floor(place);
    const float part = place - flank;
    return std::fmod(flank, 2.f) == 0 ? part : 1 - part;
}

}  // namespace

float Evaluate(Ease ease, float t, float overshoot, float period) {
    switch (ease) {
        case Ease::Linear:
            return t;
        case Ease::Flash:
            return Triangle(t, overshoot);
        case Ease::InFlash:
            return Triangle(t, overshoot) * t;
        case Ease::OutFlash:
            return Triangle(t, overshoot) * (1 - t);
        case Ease::InOutFlash:
            // The sine of a float Pi isn't exactly 0, so the end is set by hand.
            return t < 1 ? Triangle(t, overshoot) * std::sin(Pi * t) : 0;
        default:
            break;
    }
    // Unset and unknown numbers end up here too and take the default.
    if (ease < Ease::InSine || ease > Ease::InOutBounce) ease = DefaultEase;
    // OutCubic has index 7: 7 / 3 = 2 is Cubic and 7 % 3 = 1 is Out.
    const int index = static_cast<int>(ease) - static_cast<int>(Ease::InSine);
    return EvaluateFamily(static_cast<Family>(index / 3), static_cast<Way>(index % 3), t, overshoot, period);
}

EaseFunction::EaseFunction(const Curve& curve) {
    if (!curve.Keys().empty()) _curve = std::make_shared<Curve>(curve);
}

float EaseFunction::operator()(float t) const {
    // A curve that ends at 2 is read at 1 for t = 0.5.
    return _curve ? _curve->Evaluate(t * _curve->EndTime()) : Evaluate(_ease, t, _overshoot, _period);
}

}  // namespace engine
