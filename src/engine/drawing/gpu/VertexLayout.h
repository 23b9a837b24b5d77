#pragma once

namespace engine {

/// Places of a corner's values. Shaders/Engine/Prelude.glsl names the same.
enum VertexPlace : uint32_t {
    PositionPlace = 0,
    NormalPlace = 1,
    ColorPlace = 2,
    UvPlace = 3,
    ObjectPlace = 4  // three rows of its matrix, then its own shader values
};
inline constexpr uint32_t MatrixRows = 3;
/// What the card must offer at least leaves room for so many vectors of own values.
inline constexpr uint32_t MaxObjectValues = 16 - ObjectPlace - MatrixRows;

/// A color in four bytes.
struct PackedColor {
    uint8_t R, G, B, A;
};
template <class Color>
PackedColor Pack(const Color& color) {
    const auto part = [](float value) {
        return static_cast<uint8_t>(value <= 0 ? 0 : value >= 1 ? 255 : value * 255 + 0.5f);
    };
    return {part(color.R), part(color.G), part(color.B), part(color.A)};
}

}  // namespace engine
