#pragma once

#include "engine/math/Color.h"

namespace engine {

/// The colours of the project by name: content/project/palette.json. Content files name them instead of numbers.
class Palette {
public:
    static std::optional<Color> Find(std::string_view name);
};

}  // namespace engine
