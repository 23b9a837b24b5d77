#pragma once

namespace engine {

/// Writes a small video: each picture is a shade of grey lighter than the one before, the sound a steady tone.
void WriteTestVideo(const std::filesystem::path& file, int frameCount, int frameRate, bool hasSound);

}  // namespace engine
