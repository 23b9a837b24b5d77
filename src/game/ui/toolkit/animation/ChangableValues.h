#pragma once

namespace game {

/// A number that designers give: a fixed one, or a range out of which each reading draws anew. Files write 0.3 or
/// [0.2, 0.5].
struct ChangableFloat {
    FloatRange Range;

    ChangableFloat() = default;
    ChangableFloat(float value) : Range(value) {}
    ChangableFloat(FloatRange range) : Range(range) {}

    float Value() const;
    operator float() const { return Value(); }
};

/// An ease that designers give: a named one, or a curve of their own. Files write "OutBack" or the curve's keys.
struct ChangableCurve {
    Ease Named = Ease::InOutSine;
    Curve Custom;  // counts when it has keys

    ChangableCurve() = default;
    ChangableCurve(Ease ease) : Named(ease) {}
    ChangableCurve(Curve curve) : Custom(std::move(curve)) {}

    operator EaseFunction() const { return Custom.Keys().empty() ? EaseFunction(Named) : EaseFunction(Custom); }
};

}  // namespace game

template <>
struct engine::CustomValue<game::ChangableFloat> {
    static const CustomOperations Operations;
};
template <>
struct engine::CustomValue<game::ChangableCurve> {
    static const CustomOperations Operations;
};
