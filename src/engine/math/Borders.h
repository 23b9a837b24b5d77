#pragma once

#include "engine/data/Reflect.h"

namespace engine {

/// Widths along the four edges of a rectangle: of a stretched picture's frame, of a layout's padding.
struct Borders {
    int Left = 0;
    int Right = 0;
    int Top = 0;
    int Bottom = 0;
    REFLECT(Borders, Left, Right, Top, Bottom)
    friend constexpr bool operator==(const Borders& a, const Borders& b) = default;
};

}  // namespace engine
