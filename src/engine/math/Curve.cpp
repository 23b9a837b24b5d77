/*
 * Builds curves from keys and evaluates them by cubic Hermite interpolation between the two keys
 * around a time. Evaluate relies on the order that the constructor sets up.
 */
#include "engine/math/Curve.h"

namespace engine {

Curve::Curve(std::vector<CurveKey> keys) : _keys(std::move(keys)) {
    // Stable, so keys of equal time keep their given order and form a jump; at that time the last
    // of them counts.
    std::ranges::stable_sort(_keys, {}, &CurveKey::Time);
}

Curve Curve::Linear() { return Curve({{0, 0, 1, 1}, {1, 1, 1, 1}}); }
Curve Curve::Constant(float value) { return Curve({{0, value, 0, 0}}); }
Curve Curve::EaseInOut(float startTime, float startValue, float endTime, float endValue) {
    return Curve({{startTime, startValue, 0, 0}, {endTime, endValue, 0, 0}});
}

Curve Curve::Sampled(const std::function<float(float)>& function) {
    constexpr int Steps = 30;
    std::vector<CurveKey> keys;
    for (int i = 0; i <= Steps; ++i) {
        const float time = static_cast<float>(i) / Steps;
        keys.push_back({time, function(time), 0, 0});
    }
    return Curve(std::move(keys));
}

float Curve::Evaluate(float time) const {
    if (_keys.empty()) return 0;
    const auto next = std::ranges::upper_bound(_keys, time, {}, &CurveKey::Time);
    if (next == _keys.begin()) return _keys.front().Value;
    if (next == _keys.end()) return _keys.back().Value;

    const CurveKey& a = *(next - 1);
    const CurveKey& b = *next;
    // Above zero, since b lies strictly after the time and a doesn't.
    const float length = b.Time - a.Time;
    const float t = (time - a.Time) / length;
    const float s = 1 - t;
    // Tangents are slopes per unit of time, hence the factor length. With EaseInOut(0, 0, 1, 1), a
    // quarter of the time gives 0.0625 * 2.5 = 0.15625.
    return s * s * ((1 + 2 * t) * a.Value + t * length * a.OutTangent) +
           t * t * ((1 + 2 * s) * b.Value - s * length * b.InTangent);
}

}  // namespace engine
