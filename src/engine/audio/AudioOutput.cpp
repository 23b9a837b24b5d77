/*
 * Mixes voices into stereo frames and passes them between two threads through atomics. The main
 * thread takes a free voice with Prepare, sets its knobs and pushes it on the _started list.
 * Render takes over that list, mixes what plays and marks what has ended, after which Collect
 * releases the clips on the main thread.
 */
#include "engine/audio/AudioOutput.h"

namespace engine {

namespace {
AudioOutput* current = nullptr;
}

bool Voice::ReadClip(AudioStream::Frame& frame, double step) {
    if (_place >= _frameCount) {
        if (!Loops || _frameCount == 0) return false;
        // The fraction is kept, so a loop has no jump in time: in 1000 frames, place 1000.4
        // becomes 0.4.
        _place = std::fmod(_place, _frameCount);
    }
    // Place 10.25 gives three quarters of frame 10 and one quarter of frame 11. The last frame
    // leads into frame 0 in a loop, otherwise into itself.
    const int first = static_cast<int>(_place);
    const int second = first + 1 < _frameCount ? first + 1 : Loops ? 0 : first;
    const auto share = static_cast<float>(_place - first);
    const auto sample = [&](int channel) {
        const float a = _samples[first * _channels + channel];
        const float b = _samples[second * _channels + channel];
        return (a + (b - a) * share) / 32768;
    };
    frame.Left = sample(0);
    frame.Right = _channels == 1 ? frame.Left : sample(1);
    _place += step;
    return true;
}

bool Voice::Mix(std::span<AudioStream::Frame> output) {
    const bool isStopped = IsStopped;
    const bool isPaused = IsPaused;
    const AudioStream::Frame aim =
        isStopped || isPaused ? AudioStream::Frame{} : AudioStream::Frame{.Left = Left, .Right = Right};
    // A new voice starts at its full aim; only later changes are spread over a buffer.
    if (!std::exchange(_hasBegun, true)) _gain = aim;
    // A pause first fades out over one buffer, then the place stands still from here on. A stopped
    // voice must go past this, or it would never end.
    if (isPaused && !isStopped && _gain.Left == 0 && _gain.Right == 0) return true;

    const double step = std::max(Pitch.load(), 0.0f) * _rate;
    const auto count = static_cast<float>(output.size());
    const AudioStream::Frame change{.Left = (aim.Left - _gain.Left) / count,
                                    .Right = (aim.Right - _gain.Right) / count};
    for (AudioStream::Frame& out : output) {
        AudioStream::Frame frame;
        if (_stream) {
            // An empty stream leaves the frame silent and doesn't end the voice; only IsStopped
            // does.
            _stream->Read(frame);
        } else if (!ReadClip(frame, step)) {
            return false;
        }
        _gain.Left += change.Left;
        _gain.Right += change.Right;
        out.Left += frame.Left * _gain.Left;
        out.Right += frame.Right * _gain.Right;
    }
    // Set exactly, since the rounded steps might miss zero and the pause test above would fail.
    _gain = aim;
    return !isStopped;
}

AudioOutput::AudioOutput(int rate) : _rate(rate) { current = this; }

AudioOutput::~AudioOutput() {
    if (current == this) current = nullptr;
}

AudioOutput* AudioOutput::Current() { return current; }

std::shared_ptr<Voice> AudioOutput::TakeFree() {
    const auto isFree = [](const std::shared_ptr<Voice>& voice) {
        // A finished voice may still be held by a source that turns its knobs, so the list must be
        // its sole owner.
        return voice->_isFinished && voice.use_count() == 1;
    };
    auto place = std::ranges::find_if(_voices, isFree);
    if (place == _voices.end()) place = _voices.insert(place, std::make_shared<Voice>());
    Voice& voice = **place;
    voice.IsPaused = false;
    voice.IsStopped = false;
    voice._hasBegun = false;
    voice._clip = nullptr;
    voice._stream = nullptr;
    return *place;
}

std::shared_ptr<Voice> AudioOutput::Prepare(Ptr<AudioClip> clip, double seconds) {
    std::shared_ptr<Voice> voice = TakeFree();
    voice->_samples = clip->Samples().data();
    voice->_frameCount = clip->FrameCount();
    voice->_channels = clip->Channels();
    // A clip of 44100 on an output of 48000 moves 0.91875 frames for each one rendered.
    voice->_rate = static_cast<double>(clip->Rate()) / _rate;
    voice->_place = seconds * clip->Rate();
    voice->_clip = std::move(clip);
    return voice;
}

std::shared_ptr<Voice> AudioOutput::Prepare(std::shared_ptr<AudioStream> stream) {
    std::shared_ptr<Voice> voice = TakeFree();
    voice->_stream = std::move(stream);
    return voice;
}

void AudioOutput::Start(Voice& voice) {
    voice._isFinished = false;
    // Release order makes everything set so far visible to Render. When the exchange fails, it
    // puts the new head into _next, so the empty loop simply tries again.
    voice._next = _started.load(std::memory_order_relaxed);
    while (!_started.compare_exchange_weak(voice._next, &voice, std::memory_order_release)) {
    }
}

void AudioOutput::Collect() {
    for (const std::shared_ptr<Voice>& voice : _voices) {
        // A voice that is prepared but not started counts as finished too, so Start must come
        // before the next Collect.
        if (!voice->_isFinished) continue;
        voice->_clip = nullptr;
        voice->_stream = nullptr;
    }
}

void AudioOutput::Render(std::span<AudioStream::Frame> output) {
    std::ranges::fill(output, AudioStream::Frame{});
    for (Voice* voice = _started.exchange(nullptr, std::memory_order_acquire); voice;) {
        Voice* next = std::exchange(voice->_next, _playing);
        _playing = voice;
        voice = next;
    }
    // The pointer to the link lets a voice be taken out without knowing the one before. Its _next
    // is read before it is marked finished, as a new Start may overwrite it.
    for (Voice** place = &_playing; *place;) {
        Voice& voice = **place;
        if (voice.Mix(output)) {
            place = &voice._next;
        } else {
            *place = voice._next;
            voice._isFinished = true;  // the main thread may use it again from here on
        }
    }
    Limit(output);
}

void AudioOutput::Limit(std::span<AudioStream::Frame> output) {
    constexpr float SecondsToRecover = 0.2f;
    const float recovery = 1 / (SecondsToRecover * static_cast<float>(_rate));
    for (AudioStream::Frame& frame : output) {
        const float loudest = std::max(std::abs(frame.Left), std::abs(frame.Right));
        // A peak of 2 halves the gain at once; then each frame closes 1/9600 of the gap to 1 at a
        // rate of 48000. Both sides share the gain, which keeps the balance.
        _gain = std::min(_gain + (1 - _gain) * recovery, loudest > 1 ? 1 / loudest : 1);
        frame.Left *= _gain;
        frame.Right *= _gain;
    }
}

}  // namespace engine
