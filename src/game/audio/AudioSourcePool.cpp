/*
 * Lets several sounds of a kind overlap by handing out a ring of players, each with its own
 * source. A player reads the source's settings once, when it is made, and puts them back before
 * each play, so that a clip starts from the same state whatever was played before. A pool or
 * player without a source plays nothing and needs no check by the caller.
 */
#include "game/audio/AudioSourcePool.h"

#include "engine/audio/AudioSource.h"
#include "game/audio/AudioData.h"

namespace game {

DEFINE_REFLECTION(AudioSourcePoolBundle, NoBase, Source, Count)

SoundPlayer::SoundPlayer(const Ref<AudioSource>& source, const Ptr<MixerGroup>& group)
    : _source(source), _group(group) {
    if (!source) return;
    if (!group) _group = source->Settings().Group;
    _volume = source->Settings().Volume;
    _pitch = source->Settings().Pitch;
    _priority = source->Settings().Priority;
}

AudioSettings& SoundPlayer::Prepare(const Ptr<AudioClip>& clip, std::optional<Vector3> position) const {
    // Without a position the source stays where the last play moved it.
    if (position) _source->Owner().Transform().SetPosition(*position);
    _source->SetClip(clip);
    AudioSettings& settings = _source->Settings();
    settings.Group = _group;
    settings.Volume = _volume;
    settings.Pitch = _pitch;
    settings.Loop = false;
    settings.Priority = _priority;
    return settings;
}

void SoundPlayer::Play(const Ptr<AudioClip>& clip, std::optional<Vector3> position) const {
    if (!clip) Log::Warning("[SoundHandler] NULL clip on " + (_source ? _source->Owner().Name() : ""));
    Play(clip, position, _volume, _pitch);
}

void SoundPlayer::Play(const Ptr<AudioClip>& clip, std::optional<Vector3> position, float volume, float pitch) const {
    if (!_source || !clip) return;
    AudioSettings& settings = Prepare(clip, position);
    settings.Volume = volume;
    settings.Pitch = pitch;
    _source->Play();
}

void SoundPlayer::Play(const Ptr<AudioData>& data, std::optional<Vector3> position) const {
    if (!_source || !data || !data->AudioClip) return;
    AudioSettings& settings = Prepare(data->AudioClip, position);
    // Prepare has set the player's group, which stays if the asset names none.
    if (data->AudioMixerGroup) settings.Group = data->AudioMixerGroup;
    settings.Volume = data->Volume;
    settings.Pitch = data->GetPitch();
    settings.Loop = data->Loop;
    settings.Priority = data->Priority;
    _source->Play();
}

AudioSourcePool::AudioSourcePool(const AudioSourcePoolBundle& bundle, const Ptr<MixerGroup>& group) {
    if (!bundle.Source) return;
    _players.emplace_back(bundle.Source, group);
    SceneObject& original = bundle.Source->Owner();
    // The original is the first player, so a Count of 3 makes two copies, and 0 still leaves one
    // player.
    for (int i = 1; i < bundle.Count; ++i) {
        const Ref<AudioSource> copy = Instantiate(*bundle.Source, {.Parent = original.Parent()});
        copy->Owner().SetName(original.Name() + "_Pool_" + std::to_string(i));
        _players.emplace_back(copy, group);
    }
}

const SoundPlayer& AudioSourcePool::Next() {
    static const SoundPlayer silent;
    // With three players the turns go 0, 1, 2, 0, whether or not the first has finished.
    return _players.empty() ? silent : _players[_next++ % _players.size()];
}

}  // namespace game
