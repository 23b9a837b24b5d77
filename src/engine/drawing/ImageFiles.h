#pragma once

#include <cstddef>
#include <filesystem>
#include <span>

namespace engine {

/// RGBA, the bottom row first. False, with an error line, if the file can't be written.
bool WritePng(const std::filesystem::path& file, int width, int height, std::span<const std::byte> pixels);

}  // namespace engine
