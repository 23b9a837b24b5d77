#pragma once

#include "engine/math/Color.h"

#include <filesystem>

namespace engine {

/// What a test's video shows. Places and time run from 0 to 1, from the lower left corner.
struct TestPainting {
    int Width = 64;
    int Height = 48;
    std::function<Color(float x, float y, float time)> ColorAt = {};  // none: each picture is a lighter grey
};

/// Writes a small video; its sound is a steady tone.
void WriteTestVideo(const std::filesystem::path& file, int frameCount, int frameRate, bool hasSound,
                    const TestPainting& painting = {});

}  // namespace engine
