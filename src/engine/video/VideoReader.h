#pragma once

#include "engine/audio/AudioStream.h"
#include "engine/math/Vector2.h"

#include <filesystem>

namespace engine {

struct VideoFacts {
    int Width = 0;
    int Height = 0;
    double Length = 0;  // seconds
    int64_t FrameCount = 0;
    float FrameRate = 0;  // 0: unknown
    bool HasSound = false;
};

struct VideoPicture {
    double Time = 0;                // seconds from the beginning, at which it is due
    std::vector<std::byte> Pixels;  // RGBA, the bottom row first
};

/// Takes a video file apart, on whatever thread it is used. Pictures and sound can be read at different speeds.
class VideoReader {
public:
    /// Throws std::runtime_error for what can't be read as a video.
    explicit VideoReader(const std::filesystem::path& file);
    ~VideoReader();

    const VideoFacts& Facts() const;
    /// The next picture, scaled to the size; those that are due before the time are skipped, but for the last one of
    /// all. None at the end.
    std::optional<VideoPicture> ReadPicture(Vector2Int size, double notBefore);
    /// The next piece of sound, so many frames a second; empty at the end.
    std::vector<AudioStream::Frame> ReadSound(int rate);
    void Rewind();

private:
    struct Streams;
    std::unique_ptr<Streams> _streams;
};

}  // namespace engine
