/*
 * Holds sound settings and picks from bundles of sounds, either in turn or at random. After
 * loading, OnLoaded brings SpatialBlend in line with SoundSpace, so later readers find a blend
 * that fits.
 */
#include "game/audio/AudioData.h"

#include "engine/audio/AudioClip.h"

namespace game {

DEFINE_REFLECTION(AudioData, NoBase, AudioClip, AudioMixerGroup, Volume, Loop, PitchType, SoundSpace, Priority, Pitch,
                  MinPitch, MaxPitch, SpatialBlend, Spread, MinSoundDistance, MaxSoundDistance, RollOffMode)
REGISTER_TYPE(AudioData);
DEFINE_REFLECTION(SoundPackData, NoBase, HitSounds)
REGISTER_TYPE(SoundPackData);
DEFINE_REFLECTION(AudioDataBundle, NoBase, AudioClips)
DEFINE_REFLECTION(AudioClipsBundle, NoBase, AudioClips)

namespace {

template <class T>
Ptr<T> Next(const std::vector<Ptr<T>>& sounds, uint32_t& id) {
    // With three sounds, ids 0, 1, 2, 3 give the first, second, third and first again. The check
    // for empty also keeps the remainder from dividing by zero.
    return sounds.empty() ? nullptr : sounds[id++ % sounds.size()];
}

template <class T>
Ptr<T> AnyOf(const std::vector<Ptr<T>>& sounds) {
    // No pick becomes null, so callers have to expect null as they do from Next.
    return Random::Shared().Pick(sounds).value_or(nullptr);
}

}  // namespace

float AudioData::ClipDuration() const { return AudioClip->Length(); }

float AudioData::GetPitch() const {
    switch (PitchType) {
        case PitchType::Random:
            return GetRandomPitch();
        case PitchType::Default:
            return Pitch;
        default:
            return 1;
    }
}
float AudioData::GetRandomPitch() const { return Random::Shared().Range(MinPitch, MaxPitch); }

void AudioData::OnLoaded() {
    // The complaint has to come before the next step, which overwrites the blend it reports. Mixed
    // keeps its value.
    if (SoundSpace == SoundType::Default && SpatialBlend > 0) {
        Log::Error(Format("{0} has a SpatialBlend, which only a SoundSpace of Mixed heeds",
                          AudioClip ? AudioClip->Name() : "A sound"));
    }
    if (SoundSpace == SoundType::Default) SpatialBlend = 0;
    if (SoundSpace == SoundType::WorldSpace) SpatialBlend = 1;
}

// The position advances although the method is const, so all who use this bundle share one turn.
Ptr<AudioData> AudioDataBundle::GetNext() const { return Next(AudioClips, _id); }
Ptr<AudioData> AudioDataBundle::GetRandom() const { return AnyOf(AudioClips); }
Ptr<AudioClip> AudioClipsBundle::GetNextClip() const { return Next(AudioClips, _id); }
Ptr<AudioClip> AudioClipsBundle::RandomClip() const { return AnyOf(AudioClips); }

}  // namespace game
