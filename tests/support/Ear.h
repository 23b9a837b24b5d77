#pragma once

#include "engine/audio/AudioOutput.h"

#include <fstream>

namespace game {

/// Hears what a game without loudspeakers would play. Make it before the Visit, and let it listen after each frame.
class Ear {
public:
    Ear() : _output(48000) {}
    ~Ear();

    /// What sounded in the last so many seconds.
    void Listen(double seconds);
    /// Keeps everything from now on, and writes it as a WAV file in the end. A table beside it tells when each clip
    /// began, in which scene, how loud and how high.
    void Record(const std::filesystem::path& file);

    /// The loudest sample so far.
    float Peak() const { return _peak; }
    /// The longest time so far without anything that is loud enough to be noticed.
    double LongestSilence() const { return _longestSilence; }
    /// By the keys of the clips.
    bool HasHeard(std::string_view clip) const { return _clips.contains(clip); }
    /// What plays beyond its end, goes on without its source, or loops twice at once.
    const std::set<std::string>& Faults() const { return _faults; }

private:
    void Judge(double seconds);
    void Note(const engine::Voice& voice);

    engine::AudioOutput _output;
    std::vector<engine::AudioStream::Frame> _heard;
    std::vector<int16_t> _kept;
    std::filesystem::path _file;
    std::ofstream _notes;
    double _time = 0;
    double _owed = 0;
    float _peak = 0;
    double _silence = 0;
    double _longestSilence = 0;
    std::set<std::string, std::less<>> _clips;
    std::set<std::string> _faults;
    struct Sound {
        engine::Ptr<engine::AudioClip> Clip;
        double Age = 0;  // of one that doesn't loop
    };
    std::map<const engine::Voice*, Sound> _sounds;
};

}  // namespace game
