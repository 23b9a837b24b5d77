#pragma once

namespace game {

/// Somebody who speaks.
class ActorData final : public Asset {
public:
    const std::string& Id() const { return _id; }
    /// In the player's language.
    std::string DisplayName() const;
    /// May be missing.
    const Ptr<Sprite>& Icon() const { return _icon; }

private:
    std::string _id;
    std::string _displayName = "UnknownName";  // or the code of a text in the table
    Ptr<Sprite> _icon;
    DECLARE_REFLECTION(ActorData)
};

/// A line as it is shown. Its id and that of its dialogue lead to its voice.
struct DialogueReplica {
    Ptr<ActorData> Speaker;  // may be missing
    std::string Text;
    std::string ReplicaId;
    float AudioDuration = 0;  // seconds; 0: without a voice
    REFLECT(DialogueReplica, Speaker, Text, ReplicaId, AudioDuration)
};

/// What people say to each other, line by line.
class DialogueObject final : public Asset {
public:
    /// Stored in saves, so it never changes.
    const std::string& Id() const { return _dialogueId; }
    /// The others play once in a save.
    bool Repeatable() const { return _repeatable; }
    const std::vector<DialogueReplica>& Replicas() const { return _replicas; }

private:
    std::string _dialogueId;
    bool _repeatable = false;
    std::vector<DialogueReplica> _replicas;
    DECLARE_REFLECTION(DialogueObject)
};

/// What all dialogues have in common, and those that code may ask for by their id. Content refers to dialogues itself.
class DialoguesDatabase final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "Dialogues/DialoguesDatabase";

    Ptr<ActorData> UnknownSpeaker;  // whose name and picture lines without a speaker show
    float AudioHoldOffset = 0.3f;   // seconds that a voiced line stays when it was said
    std::vector<Ptr<DialogueObject>> Dialogues;
    DECLARE_REFLECTION(DialoguesDatabase)
};

}  // namespace game
