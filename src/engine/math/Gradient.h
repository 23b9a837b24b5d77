#pragma once

#include "engine/math/Color.h"

namespace engine {

/// Colours over 0 to 1. The opacity has keys of its own; outside the keys the end key holds.
class Gradient {
public:
    struct ColorKey {
        float Time = 0;
        ::engine::Color Color;  // its alpha doesn't count
        friend constexpr bool operator==(const ColorKey& a, const ColorKey& b) = default;
    };
    struct AlphaKey {
        float Time = 0;
        float Alpha = 1;
        friend constexpr bool operator==(const AlphaKey& a, const AlphaKey& b) = default;
    };

    /// White and opaque.
    Gradient() = default;
    Gradient(std::vector<ColorKey> colors, std::vector<AlphaKey> alphas);

    Color Evaluate(float t) const;
    /// Ordered by time.
    const std::vector<ColorKey>& Colors() const { return _colors; }
    const std::vector<AlphaKey>& Alphas() const { return _alphas; }

    friend bool operator==(const Gradient& a, const Gradient& b) = default;

private:
    std::vector<ColorKey> _colors;
    std::vector<AlphaKey> _alphas;
};

template <>
struct CustomValue<Gradient> {
    static const CustomOperations Operations;
};

}  // namespace engine
