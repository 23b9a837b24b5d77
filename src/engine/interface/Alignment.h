#pragma once

#include "engine/data/Enum.h"
#include "engine/math/Vector2.h"

namespace engine {

/// Where something stands in a larger rectangle.
enum class Alignment : uint8_t { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };
REFLECT_ENUM(Alignment, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight)

/// 0..1 from the bottom left.
constexpr Vector2 PointOf(Alignment alignment) {
    const int place = static_cast<int>(alignment);
    return {(place % 3) * 0.5f, 1 - (place / 3) * 0.5f};
}

}  // namespace engine
