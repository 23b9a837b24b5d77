#pragma once

#include "engine/audio/Voice.h"

namespace engine {

/// Mixes all voices. Render belongs to the sound thread, everything else to the main thread; they share no lock. The
/// sound device holds one; a test can make its own and listen to what it renders. Without any, nothing sounds, and
/// sources go on all the same.
class AudioOutput {
public:
    explicit AudioOutput(int rate);
    ~AudioOutput();
    AudioOutput(const AudioOutput&) = delete;
    AudioOutput& operator=(const AudioOutput&) = delete;
    static AudioOutput* Current();

    /// Frames a second.
    int Rate() const { return _rate; }

    /// A silent voice that begins so many seconds into the clip. It is heard once its knobs are set and Start is
    /// called.
    std::shared_ptr<Voice> Prepare(Ptr<AudioClip> clip, double seconds);
    std::shared_ptr<Voice> Prepare(std::shared_ptr<AudioStream> stream);
    void Start(Voice& voice);
    /// Those that sound, and others that wait to be used again.
    std::span<const std::shared_ptr<Voice>> Voices() const { return _voices; }
    /// Lets go of the clips of voices that have ended. Once a frame.
    void Collect();

    /// Never beyond -1..1: what is louder together turns all down for a moment, before the loudspeakers would cut it.
    void Render(std::span<AudioStream::Frame> output);

private:
    std::shared_ptr<Voice> TakeFree();
    void Limit(std::span<AudioStream::Frame> output);

    const int _rate;
    std::vector<std::shared_ptr<Voice>> _voices;  // used again, so that a play allocates nothing
    std::atomic<Voice*> _started = nullptr;       // the latest first
    Voice* _playing = nullptr;                    // the sound thread's, like the next
    float _gain = 1;
};

}  // namespace engine
