#pragma once

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioStream.h"

#include <atomic>

namespace engine {

/// One sound on its way to the loudspeakers. The main thread turns the knobs at any time, the sound thread follows.
/// Changes of loudness are spread over a few milliseconds, or they would click.
class Voice {
public:
    std::atomic<float> Left = 0;
    std::atomic<float> Right = 0;
    std::atomic<float> Pitch = 1;
    std::atomic<bool> Loops = false;
    std::atomic<bool> IsPaused = false;
    /// For good.
    std::atomic<bool> IsStopped = false;

    /// Nobody turns the knobs any more: it plays to its end.
    void LetGo(float pitch) {
        Pitch = pitch;
        Loops = false;
        IsPaused = false;
    }

    /// None: a stream, or nothing any more.
    const Ptr<AudioClip>& Clip() const { return _clip; }
    bool IsFinished() const { return _isFinished; }

private:
    friend class AudioOutput;

    /// Adds its part; false when that was the last.
    bool Mix(std::span<AudioStream::Frame> output);
    bool ReadClip(AudioStream::Frame& frame, double step);

    // Set before the sound thread gets it; the owners are let go of by the main thread, after the end.
    Ptr<AudioClip> _clip;
    std::shared_ptr<AudioStream> _stream;
    const int16_t* _samples = nullptr;
    int _frameCount = 0;
    int _channels = 1;
    double _rate = 1;  // frames of the clip for one of the output

    double _place = 0;
    AudioStream::Frame _gain;
    bool _hasBegun = false;
    Voice* _next = nullptr;
    std::atomic<bool> _isFinished = true;
};

}  // namespace engine
