#pragma once

namespace game {

class ActorData;
class DialogueActor;

/// Where the speakers stand in the present scene. Of several for one speaker the last one to come counts.
class DialogueActorRegister final : public Object {
public:
    void RegisterSpeaker(const std::string& id, DialogueActor& speaker);
    /// Nothing when another one has taken its place.
    void UnregisterSpeaker(const std::string& id, const DialogueActor& speaker);
    /// None: she isn't there, and speaks over the radio.
    Ref<DialogueActor> GetSpeakerById(const std::string& id) const;

private:
    std::map<std::string, Ref<DialogueActor>> _speakers;
};

/// Where a speaker's bubble hangs.
class DialogueActor final : public Component {
public:
    void Construct(DialogueActorRegister& speakers) { _speakers = speakers; }
    void OnWake() override;
    void OnDestroy() override;
    DECLARE_REFLECTION(DialogueActor)

private:
    Ptr<ActorData> _speakerData;
    Ref<DialogueActorRegister> _speakers;
};

}  // namespace game
