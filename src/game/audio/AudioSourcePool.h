#pragma once

#include "engine/audio/AudioSettings.h"

namespace game {

/// A source for one sound at a time. What one play changes doesn't reach the next.
class SoundPlayer {
public:
    SoundPlayer() = default;
    explicit SoundPlayer(const Ref<AudioSource>& source, const Ptr<MixerGroup>& group = {});

    /// As the designer set it up. These cut off what it played, and do nothing without a clip.
    void Play(const Ptr<AudioClip>& clip, std::optional<Vector3> position = {}) const;
    void Play(const Ptr<AudioClip>& clip, std::optional<Vector3> position, float volume, float pitch) const;
    /// With the asset's own group, if it has one, and its loop.
    void Play(const Ptr<AudioData>& data, std::optional<Vector3> position = {}) const;
    const Ref<AudioSource>& Source() const { return _source; }

private:
    AudioSettings& Prepare(const Ptr<AudioClip>& clip, std::optional<Vector3> position) const;

    Ref<AudioSource> _source;
    Ptr<MixerGroup> _group;
    float _volume = 1;
    float _pitch = 1;
    int _priority = 128;
};

/// How many sounds of a kind are heard at once.
struct AudioSourcePoolBundle {
    Ref<AudioSource> Source;
    int Count = 1;
    DECLARE_REFLECTION(AudioSourcePoolBundle)
};

/// Copies of one source that take turns: when all of them sound, the oldest is cut off.
class AudioSourcePool {
public:
    AudioSourcePool() = default;
    AudioSourcePool(const AudioSourcePoolBundle& bundle, const Ptr<MixerGroup>& group);

    /// The next one in turn; in an empty pool it is silent.
    const SoundPlayer& Next();

private:
    std::vector<SoundPlayer> _players;
    size_t _next = 0;
};

}  // namespace game
