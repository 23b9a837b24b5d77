/*
 * Plays the voice of each line that the dialogue player starts, and sends it to the mixer group
 * for radio or for open speech. While the voice sounds, a change of the line's place moves it to
 * the other group, unless the config fixes its channel. Pausing and resuming the dialogues does
 * the same to the voice, and a line that ends in the radio box may be followed by a closing sound.
 */
#include "game/story/dialogues/DialogueAudioService.h"

#include "engine/audio/AudioSource.h"
#include "game/assets/SOLoader.h"
#include "game/audio/SoundHandler.h"
#include "game/story/dialogues/DialoguePlayerService.h"
#include "game/story/dialogues/IDialogueService.h"

namespace game {

DEFINE_REFLECTION(DialogueAudioServiceConfig, NoBase, Entries, RadioGroup, DefaultSpeakGroup, RadioEndClip)
REGISTER_TYPE(DialogueAudioServiceConfig);

DialogueAudioChannel DialogueAudioServiceConfig::ChannelOf(const std::string& dialogueId,
                                                           const std::string& replicaId) const {
    // With two entries for the same line the first one counts. A line without an entry gets Any
    // and follows its place on screen.
    for (const DialogueAudioEntry& entry : Entries) {
        if (entry.DialogueId == dialogueId && entry.ReplicaId == replicaId) return entry.Channel;
    }
    return DialogueAudioChannel::Any;
}

void DialogueAudioService::Initialize() {
    _config = _loader.Load<DialogueAudioServiceConfig>(DialogueAudioServiceConfig::ConfigKey);
    // The handlers use _config without asking for it, so without a config none of them may be
    // subscribed.
    if (!_config) return;
    _subscriptions.Add(_player.OnDialogueStartsPlaying, Bind<&DialogueAudioService::HandleStart>(this));
    _subscriptions.Add(_player.OnReplicaTypeChanged, Bind(this, [this](ReplicaPlayerType type) {
                           if (_activeSource && _activeSource->IsPlaying()) Route(type);
                       }));
    _subscriptions.Add(
        _player.OnReplicaFinishedPlaying,
        Bind(this, [this](const std::string&, const std::string&, ReplicaPlayerType type) { HandleFinish(type); }));
    _subscriptions.Add(_dialogues.OnPaused, Bind(this, [this] {
                           if (_activeSource && _activeSource->IsPlaying()) _activeSource->Pause();
                       }));
    _subscriptions.Add(_dialogues.OnResumed, Bind(this, [this] {
                           if (_activeSource) _activeSource->Unpause();
                       }));
}

void DialogueAudioService::HandleStart(const std::string& dialogueId, const std::string& replicaId) {
    // Only the replica's id leads to the clip: "greet_01" loads "Sounds/Voices/Lines/greet_01".
    // The dialogue's id matters just for the channel.
    const auto voice = _loader.Load<AudioClip>("Sounds/Voices/Lines/" + replicaId, true);
    if (!voice) {
        Log::Warning("[DialogueAudioService] No AudioData for dialogueId='" + dialogueId + "' replicaId='" + replicaId +
                     "'.");
        return;
    }
    _activeSource = _sounds.PlayDialogue(voice);
    // Must be set before Route, which decides by it.
    _activeChannel = _config->ChannelOf(dialogueId, replicaId);
    Route(_player.CurrentType());
}

void DialogueAudioService::Route(ReplicaPlayerType type) {
    // A fixed channel beats the place: an entry with Speak stays in the open group even in the
    // radio box, while Any goes to the radio group there.
    const bool isRadio = _activeChannel == DialogueAudioChannel::Any ? type == ReplicaPlayerType::Radio
                                                                     : _activeChannel == DialogueAudioChannel::Radio;
    if (_activeSource) _activeSource->Settings().Group = isRadio ? _config->RadioGroup : _config->DefaultSpeakGroup;
}

void DialogueAudioService::HandleFinish(ReplicaPlayerType type) {
    // The place where the line ended decides here, not its channel, so a line fixed to Speak can
    // also get the closing sound.
    if (type != ReplicaPlayerType::Radio || !_config->RadioEndClip) return;
    if (const Ref<AudioSource> source = _sounds.PlayRadioEnd(_config->RadioEndClip))
        source->Settings().Group = _config->RadioGroup;
}

}  // namespace game
