#pragma once

#include "engine/audio/AudioClip.h"
#include "engine/audio/MixerGroup.h"
#include "game/story/dialogues/DialogueReplicaPlayer.h"

namespace game {

class IDialoguePlayerService;

/// Any: as the line is shown.
enum class DialogueAudioChannel { Any = 0, Radio = 1, Speak = 2 };
REFLECT_ENUM(DialogueAudioChannel, Any, Radio, Speak)

/// A line that is always heard in one way.
struct DialogueAudioEntry {
    std::string DialogueId;
    std::string ReplicaId;
    DialogueAudioChannel Channel = DialogueAudioChannel::Any;
    REFLECT(DialogueAudioEntry, DialogueId, ReplicaId, Channel)
};

class DialogueAudioServiceConfig final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "Dialogues/DialogueAudioServiceConfig";

    std::vector<DialogueAudioEntry> Entries;
    Ptr<MixerGroup> RadioGroup;
    Ptr<MixerGroup> DefaultSpeakGroup;
    Ptr<AudioClip> RadioEndClip;  // after lines that ended in the radio box; may be missing

    DialogueAudioChannel ChannelOf(const std::string& dialogueId, const std::string& replicaId) const;
    DECLARE_REFLECTION(DialogueAudioServiceConfig)
};

/// Lets the lines be heard: from where they are shown, over the radio or in the open. The voice of a line is the sound
/// "Voices/Lines/" with its id, which the build makes (tools/content/speech.mjs).
class IDialogueAudioService {
public:
    virtual ~IDialogueAudioService() = default;
    virtual void Initialize() = 0;
};

class DialogueAudioService final : public Object, public IDialogueAudioService {
public:
    DialogueAudioService(IDialogueService& dialogues, IDialoguePlayerService& player, SoundHandler& sounds,
                         ISOLoader& loader)
        : _dialogues(dialogues), _player(player), _sounds(sounds), _loader(loader) {}

    void Initialize() override;

private:
    void HandleStart(const std::string& dialogueId, const std::string& replicaId);
    void HandleFinish(ReplicaPlayerType type);
    void Route(ReplicaPlayerType type);

    IDialogueService& _dialogues;
    IDialoguePlayerService& _player;
    SoundHandler& _sounds;
    ISOLoader& _loader;
    Ptr<DialogueAudioServiceConfig> _config;
    Subscriptions _subscriptions;
    Ref<AudioSource> _activeSource;
    DialogueAudioChannel _activeChannel = DialogueAudioChannel::Any;
};

}  // namespace game
