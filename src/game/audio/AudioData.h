#pragma once

#include "engine/audio/AudioSettings.h"

namespace game {

enum class PitchType { None = 1, Default, Random };
REFLECT_ENUM(PitchType, None, Default, Random);
/// Heard the same everywhere, from a place in the world, or as far as SpatialBlend says.
enum class SoundType { Default = 1, WorldSpace, Mixed };
REFLECT_ENUM(SoundType, Default, WorldSpace, Mixed);

/// A sound with the way it is played.
class AudioData final : public Asset {
public:
    Ptr<::engine::AudioClip> AudioClip;
    Ptr<MixerGroup> AudioMixerGroup;  // none: that of the player
    float Volume = 1;
    bool Loop = false;
    ::game::PitchType PitchType = ::game::PitchType::None;
    SoundType SoundSpace = SoundType::Default;
    int Priority = 128;
    float Pitch = 1;
    float MinPitch = 1;
    float MaxPitch = 1;
    float SpatialBlend = 0;
    float Spread = 0;
    float MinSoundDistance = 1.2f;
    float MaxSoundDistance = 13;
    Rolloff RollOffMode = Rolloff::Custom;

    float ClipDuration() const;
    /// As PitchType says; a random one is drawn anew with each call.
    float GetPitch() const;
    float GetRandomPitch() const;

    void OnLoaded() override;
    DECLARE_REFLECTION(AudioData)
};

/// Sounds of one weapon or thing, from which it chooses itself.
class SoundPackData final : public Asset {
public:
    std::vector<Ptr<AudioData>> HitSounds;
    DECLARE_REFLECTION(SoundPackData)
};

/// Takes turns, so that the same sound doesn't come twice in a row.
class AudioDataBundle {
public:
    std::vector<Ptr<AudioData>> AudioClips;

    /// None when there are none.
    Ptr<AudioData> GetNext() const;
    Ptr<AudioData> GetRandom() const;

private:
    mutable uint32_t _id = 0;  // of the next one
    DECLARE_REFLECTION(AudioDataBundle)
};

/// The same with bare clips.
class AudioClipsBundle {
public:
    std::vector<Ptr<AudioClip>> AudioClips;

    Ptr<AudioClip> GetNextClip() const;
    Ptr<AudioClip> RandomClip() const;

private:
    mutable uint32_t _id = 0;
    DECLARE_REFLECTION(AudioClipsBundle)
};

}  // namespace game
