#pragma once

#include "engine/audio/AudioOutput.h"

#include <filesystem>
#include <vector>

namespace game {

/// Hears what a game without loudspeakers would play. Make it before the Visit, and let it listen after each frame.
class Ear {
public:
    Ear() : _output(48000) {}
    ~Ear();

    /// What sounded in the last so many seconds.
    void Listen(double seconds);
    /// Keeps everything from now on, and writes it as a WAV file in the end.
    void Record(const std::filesystem::path& file) { _file = file; }

    /// The loudest sample so far.
    float Peak() const { return _peak; }
    /// The longest time so far without anything that is loud enough to be noticed.
    double LongestSilence() const { return _longestSilence; }

private:
    engine::AudioOutput _output;
    std::vector<engine::AudioStream::Frame> _heard;
    std::vector<int16_t> _kept;
    std::filesystem::path _file;
    double _owed = 0;
    float _peak = 0;
    double _silence = 0;
    double _longestSilence = 0;
};

}  // namespace game
