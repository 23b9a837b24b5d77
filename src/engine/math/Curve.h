#pragma once

#include "engine/data/CustomValue.h"

namespace engine {

struct CurveKey {
    float Time = 0;
    float Value = 0;
    float InTangent = 0;  // slopes on both sides of the key
    float OutTangent = 0;

    friend constexpr bool operator==(const CurveKey& a, const CurveKey& b) = default;
};

/// A value over time, as designers draw it: smooth between its keys, the end value outside them, 0 without keys.
class Curve {
public:
    Curve() = default;
    explicit Curve(std::vector<CurveKey> keys);

    /// From (0, 0) straight to (1, 1).
    static Curve Linear();
    static Curve Constant(float value);
    static Curve EaseInOut(float startTime, float startValue, float endTime, float endValue);
    /// The function at 0, 1/30 .. 1, as 31 keys with flat tangents.
    static Curve Sampled(const std::function<float(float)>& function);

    float Evaluate(float time) const;
    /// Ordered by time.
    const std::vector<CurveKey>& Keys() const { return _keys; }
    /// Time of the last key; 0 without keys.
    float EndTime() const { return _keys.empty() ? 0 : _keys.back().Time; }

    friend bool operator==(const Curve& a, const Curve& b) = default;

private:
    std::vector<CurveKey> _keys;
};

template <>
struct CustomValue<Curve> {
    static const CustomOperations Operations;
};

}  // namespace engine
