#pragma once

#include "engine/audio/AudioStream.h"
#include "engine/math/Vector2.h"

namespace game {

/// Writes a film as the game plays it: WebM, with VP9 and Opus.
class FilmWriter {
public:
    static constexpr int SoundRate = 48000;

    FilmWriter(const std::filesystem::path& file, Vector2Int size, int picturesPerSecond);
    ~FilmWriter();
    FilmWriter(const FilmWriter&) = delete;
    FilmWriter& operator=(const FilmWriter&) = delete;

    /// RGBA, the bottom row first.
    void AddPicture(std::span<const std::byte> pixels);
    void AddSound(std::span<const engine::AudioStream::Frame> sound);
    void Finish();

private:
    struct Track;
    void Write(Track& track, bool isLast = false);

    struct Streams;
    std::unique_ptr<Streams> _streams;
};

}  // namespace game
