/*
 * Evaluates colour and opacity from two separately keyed lists, which the constructor sorts
 * because the lookup is a binary search.
 */
#include "engine/math/Gradient.h"

namespace engine {

namespace {

/// The value of the keys at t, blended linearly.
template <class Key, class Value>
Value ValueAt(const std::vector<Key>& keys, Value Key::* value, float t) {
    // The first key later than t, so the divisor below is above 0, and of two keys at the same
    // time the later one counts from there on.
    const auto next = std::ranges::upper_bound(keys, t, {}, &Key::Time);
    if (next == keys.begin()) return keys.front().*value;
    if (next == keys.end()) return keys.back().*value;
    const Key& previous = *(next - 1);
    return Lerp(previous.*value, (*next).*value, (t - previous.Time) / (next->Time - previous.Time));
}

}  // namespace

Gradient::Gradient(std::vector<ColorKey> colors, std::vector<AlphaKey> alphas)
    : _colors(std::move(colors)), _alphas(std::move(alphas)) {
    // Stable: keys at the same time keep the order they were given in.
    std::ranges::stable_sort(_colors, {}, &ColorKey::Time);
    std::ranges::stable_sort(_alphas, {}, &AlphaKey::Time);
}

Color Gradient::Evaluate(float t) const {
    const Color color = _colors.empty() ? Color::White : ValueAt(_colors, &ColorKey::Color, t);
    return color.WithAlpha(_alphas.empty() ? 1 : ValueAt(_alphas, &AlphaKey::Alpha, t));
}

}  // namespace engine
