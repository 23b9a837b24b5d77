/*
 * A colour as four plain floats, with arithmetic that treats the opacity like the other channels.
 * The operators don't clamp, so sums and differences may leave the range from 0 to 1 until
 * something such as HexRgb limits them.
 */
#pragma once

#include "engine/data/CustomValue.h"
#include "engine/math/Numbers.h"

namespace engine {

/// Channels from 0 to 1; A is the opacity.
struct Color {
    float R = 1;
    float G = 1;
    float B = 1;
    float A = 1;

    // Merely const here, as the type is still incomplete inside its own body; the definitions
    // below make them constexpr.
    static const Color White;
    static const Color Black;
    static const Color Clear;

    constexpr Color WithAlpha(float alpha) const { return {R, G, B, alpha}; }
    /// Six upper-case digits without "#".
    std::string HexRgb() const;
    std::string HexRgba() const;
    /// Six or eight digits, with or without "#".
    static std::optional<Color> FromHex(std::string_view text);

    friend constexpr Color operator+(const Color& a, const Color& b) {
        return {a.R + b.R, a.G + b.G, a.B + b.B, a.A + b.A};
    }
    friend constexpr Color operator-(const Color& a, const Color& b) {
        return {a.R - b.R, a.G - b.G, a.B - b.B, a.A - b.A};
    }
    friend constexpr Color operator*(const Color& color, float factor) {
        return {color.R * factor, color.G * factor, color.B * factor, color.A * factor};
    }
    /// Tints one with the other.
    friend constexpr Color operator*(const Color& a, const Color& b) {
        return {a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A};
    }
    // Compares the floats exactly, so colours that differ by a rounding error are unequal.
    friend constexpr bool operator==(const Color& a, const Color& b) = default;
};

constexpr Color Color::White{1, 1, 1, 1};
constexpr Color Color::Black{0, 0, 0, 1};
constexpr Color Color::Clear{0, 0, 0, 0};

// A t outside 0 to 1 continues past the ends: from 0 to 1 with t = 1.5 gives 1.5.
constexpr Color LerpUnclamped(const Color& a, const Color& b, float t) { return a + (b - a) * t; }
constexpr Color Lerp(const Color& a, const Color& b, float t) { return LerpUnclamped(a, b, Clamp01(t)); }

template <>
struct CustomValue<Color> {
    static const CustomOperations Operations;
};

}  // namespace engine
