#pragma once

#include "engine/assets/Asset.h"
#include "engine/video/VideoReader.h"

#include <filesystem>

namespace engine {

/// A video file. Its size and length are known without preparing a player.
class VideoClip final : public Asset {
public:
    /// Throws std::runtime_error for what can't be read as a video.
    explicit VideoClip(std::filesystem::path file) : _file(std::move(file)), _facts(VideoReader(_file).Facts()) {}

    const std::filesystem::path& File() const { return _file; }
    const VideoFacts& Facts() const { return _facts; }

private:
    std::filesystem::path _file;
    VideoFacts _facts;
};

}  // namespace engine
