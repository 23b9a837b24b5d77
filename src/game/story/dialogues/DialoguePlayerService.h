#pragma once

#include "game/story/dialogues/DialogueReplicaPlayer.h"

namespace game {

enum class DialogueSpeakerType { None = 0, Player = 1, Other = 2 };

/// Shows one line at a time, where its speaker is.
class IDialoguePlayerService {
public:
    virtual ~IDialoguePlayerService() = default;

    // With the ids of dialogue and line.
    Event<const std::string&, const std::string&> OnDialogueStartsPlaying;
    Event<const std::string&, const std::string&, ReplicaPlayerType> OnReplicaFinishedPlaying;
    Event<ReplicaPlayerType> OnReplicaTypeChanged;
    Event<DialogueSpeakerType> OnSpeakerTypeChanged;

    virtual ReplicaPlayerType CurrentType() const = 0;
    virtual DialogueSpeakerType CurrentSpeakerType() const = 0;
    virtual void Initialize(float audioHoldOffset) = 0;
    /// Moves the box of those who speak over the radio.
    virtual void SetRadioVerticalOffset(float offset) = 0;
    /// Ends when the line has gone, and the moment after it, too. False when it was stopped. The speaker is whose name
    /// and picture are shown.
    virtual Task<bool> PlayAsync(std::string dialogueId, DialogueReplica replica, Ptr<ActorData> speaker,
                                 Ref<Transform> anchor) = 0;
    virtual void Pause() = 0;
    virtual void Resume() = 0;
    virtual void Stop() = 0;
};

/// On the canvas of the dialogues, with a widget for the hero's lines and one for everybody else's.
class DialoguePlayerService final : public InstallerComponent, public IDialoguePlayerService {
public:
    void Install(Container& container) override;

    ReplicaPlayerType CurrentType() const override { return _currentType; }
    DialogueSpeakerType CurrentSpeakerType() const override { return _currentSpeakerType; }
    void Initialize(float audioHoldOffset) override;
    void SetRadioVerticalOffset(float offset) override;
    Task<bool> PlayAsync(std::string dialogueId, DialogueReplica replica, Ptr<ActorData> speaker,
                         Ref<Transform> anchor) override;
    void Pause() override;
    void Resume() override;
    void Stop() override;
    DECLARE_REFLECTION(DialoguePlayerService)

private:
    DialogueSpeakerType TypeOf(const Ptr<ActorData>& speaker) const;
    ReplicaPlayerType PlaceFor(const Ref<Transform>& anchor) const;
    void Track();

    Ref<DialogueReplicaPlayer> _npcPlayer;
    Ref<DialogueReplicaPlayer> _heroPlayer;
    Ref<RectTransform> _radioBorder;  // bubbles stay within it
    std::vector<Ptr<ActorData>> _playerActors;
    float _replicaDelay = 0.3f;  // seconds after each line

    ReplicaPlayerType _currentType = ReplicaPlayerType::None;
    DialogueSpeakerType _currentSpeakerType = DialogueSpeakerType::None;
    Ref<DialogueReplicaPlayer> _activePlayer;
    Ref<Transform> _trackedAnchor;
    ScreenUIPositioner _tracking;
    int _stops = 0;
};

}  // namespace game
