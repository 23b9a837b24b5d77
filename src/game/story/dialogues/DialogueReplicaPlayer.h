#pragma once

#include "engine/animation/AnimationSet.h"
#include "game/story/dialogues/DialogueObject.h"
#include "game/ui/toolkit/ScreenUIPositioner.h"

namespace game {

class DialoguePlayerLayout;

/// Over the speaker's head, or in a box for those out of sight.
enum class ReplicaPlayerType { None = 0, ChatBubble = 1, Radio = 2 };

/// The widget that shows one line: it fades in, types the text, waits as long as one reads or hears it, and fades out.
/// It follows its speaker, or glides to the radio's place and takes another shape there.
class DialogueReplicaPlayer final : public Component {
public:
    void Initialize(float audioHoldOffset);
    /// False when it was stopped. The speaker is whose name and picture are shown.
    Task<bool> PlayAsync(DialogueReplica replica, Ptr<ActorData> speaker);
    /// Invisible and frozen.
    void Pause();
    void Resume();
    void Stop();

    /// Of the line to come.
    void SetAnchor(const Ref<Transform>& anchor) { _worldAnchor = anchor; }
    /// No bubble lies there as long as that element exists: it is to be read.
    static void KeepFree(Ref<RectTransform> place);
    /// A bubble over that place would hide nothing that can be pressed or is kept free.
    bool HasRoomOver(const Transform& anchor) const;
    void ApplyType(ReplicaPlayerType type);
    void SetRadioVerticalOffset(float offset) { _radioVerticalOffset = offset; }

    void OnDestroy() override { Stop(); }
    DECLARE_REFLECTION(DialogueReplicaPlayer)

private:
    void ShowSpeaker(const Ptr<ActorData>& speaker);
    void SnapIntoPlace();
    Task<> FadeAsync(float alpha, AnimationSet animation);
    Task<> TypeAsync();
    Task<> HoldAsync(float voiceSeconds);
    void Follow();
    std::optional<Vector2> AnchorPosition(const Transform* anchor) const;
    Vector2 RadioPosition() const;

    Ref<CanvasGroup> _animationGroup;
    Ref<Label> _replicaText;
    Ref<Label> _speakerNameText;
    Ref<Image> _speakerIcon;
    AnimationSet _appear{.Duration = 0.2f};
    AnimationSet _hide{.Duration = 0.2f};
    // Seconds
    float _secPerChar = 0.04f;
    float _maxTypewriterDuration = 6;
    float _minTypewriterDuration = 0.3f;
    float _holdDuration = 1.2f;
    float _minHoldDuration = 0.5f;
    float _maxHoldDuration = 4;

    Ref<DialoguePlayerLayout> _layout;
    Ref<RectTransform> _bubbleParent;
    Ref<RectTransform> _bubbleRoot;
    Ref<RectTransform> _radioAnchor;
    AnimationSet _radioAnimation{.Duration = 0.35f};
    float _topMargin = 224;                    // of the display, which bubbles leave free
    float _chatBubbleSpeed = 800;              // units a second
    Curve _chatBubbleSpeedCurve;               // factor by distance; none: always 1
    float _chatBubbleReferenceDistance = 500;  // at which the curve ends

    ReplicaPlayerType _currentType = ReplicaPlayerType::None;
    ReplicaPlayerType _previousType = ReplicaPlayerType::None;
    Ref<Transform> _worldAnchor;
    float _radioVerticalOffset = 0;
    float _audioHoldOffset = 0;
    bool _isStopped = false;
    bool _isPaused = false;
    Tween _fade;
    Tween _move;
    ScreenUIPositioner _follow;
};

}  // namespace game
