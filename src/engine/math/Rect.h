#pragma once

#include "engine/math/Vector2.h"

namespace engine {

struct Rect {
    Vector2 Min;  // left and bottom
    Vector2 Size;

    constexpr Vector2 Max() const { return Min + Size; }
    constexpr Vector2 Center() const { return Min + Size * 0.5f; }
    /// The left and bottom edges are inside, the right and top ones outside: neighbours never share a point.
    constexpr bool Contains(Vector2 point) const {
        return point.X >= Min.X && point.Y >= Min.Y && point.X < Max().X && point.Y < Max().Y;
    }
};

template <>
struct CustomValue<Rect> {
    static const CustomOperations Operations;
};

}  // namespace engine
