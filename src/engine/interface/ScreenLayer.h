#pragma once

#include "engine/data/CustomValue.h"

namespace engine {

/// Who lies above whom on the screen: of two canvases the one with the higher order. In files the name of a layer in
/// content/project/screen.json, or a number.
struct ScreenLayer {
    int Order = 0;
};

template <>
struct CustomValue<ScreenLayer> {
    static const CustomOperations Operations;
};

}  // namespace engine
