/*
 * Shows one spoken line in a widget and moves that widget about the canvas. PlayAsync takes a line
 * from start to end: it fills in speaker and text, snaps into place, fades in, types and holds
 * side by side, and fades out. Pause, Resume and Stop act from outside on flags, alpha and tweens,
 * and the running coroutine checks the flags after its waits and winds itself up. Follow moves a
 * chat bubble towards its world anchor, while a tween takes the radio box to its place. The list
 * of places to keep free is shared by all players.
 */
#include "game/story/dialogues/DialogueReplicaPlayer.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/pointer/PointerRaycaster.h"
#include "game/story/dialogues/DialogueObject.h"
#include "game/story/dialogues/DialoguePlayerLayout.h"
#include "game/ui/toolkit/widgets/WorldToCanvasConverter.h"

namespace game {

DEFINE_REFLECTION(DialogueReplicaPlayer, NoBase, _animationGroup, _replicaText, _speakerNameText, _speakerIcon, _appear,
                  _hide, _secPerChar, _maxTypewriterDuration, _minTypewriterDuration, _holdDuration, _minHoldDuration,
                  _maxHoldDuration, _layout, _bubbleParent, _bubbleRoot, _radioAnchor, _radioAnimation, _topMargin,
                  _chatBubbleSpeed, _chatBubbleSpeedCurve, _chatBubbleReferenceDistance)
REGISTER_TYPE(DialogueReplicaPlayer);

namespace {

std::vector<Ref<RectTransform>> keptFree;

// Places that are gone stay in the list until the next KeepFree, so each reference is tested
// before it is used.
bool IsKeptFree(Vector2 pixel) {
    return std::ranges::any_of(keptFree, [&](const Ref<RectTransform>& place) {
        return place && Contains(*place, pixel, place->Canvas()->CameraInUse());
    });
}

}  // namespace

void DialogueReplicaPlayer::KeepFree(Ref<RectTransform> place) {
    std::erase_if(keptFree, [](const Ref<RectTransform>& other) { return !other; });
    keptFree.push_back(std::move(place));
}

void DialogueReplicaPlayer::Initialize(float audioHoldOffset) {
    _audioHoldOffset = audioHoldOffset;
    Owner().SetActive(false);
}

Task<bool> DialogueReplicaPlayer::PlayAsync(DialogueReplica replica, Ptr<ActorData> speaker) {
    // A stop or pause left over from the line before must not end or freeze this one.
    _isStopped = _isPaused = false;
    ShowSpeaker(speaker);
    _replicaText->SetText(replica.Text);
    _replicaText->SetMaxVisibleCharacters(0);
    SnapIntoPlace();
    Owner().SetActive(true);
    _follow.Start(Bind<&DialogueReplicaPlayer::Follow>(this));

    const float voiceSeconds = replica.AudioDuration;
    _animationGroup->SetAlpha(0);
    co_await FadeAsync(1, _appear);
    // Typing and holding start together, so the line stays for the longer of the two, not for
    // their sum: 100 characters at 0.04 s type for 4 s, and a hold of 1.2 s is over by then.
    if (!_isStopped) co_await WhenAll(TypeAsync(), HoldAsync(voiceSeconds));
    // A line that ends while paused has an alpha of 0 already; it skips the fade and still counts
    // as played.
    if (!_isStopped && !_isPaused) co_await FadeAsync(0, _hide);
    _follow.Stop();
    Owner().SetActive(false);
    co_return !_isStopped;
}

void DialogueReplicaPlayer::ShowSpeaker(const Ptr<ActorData>& speaker) {
    _speakerNameText->SetText(speaker ? speaker->DisplayName() : "");
    const Ptr<Sprite> icon = speaker ? speaker->Icon() : nullptr;
    _speakerIcon->SetSprite(icon);
    _speakerIcon->Owner().SetActive(icon != nullptr);
}

// A fade that somebody ends goes no further, and neither does its wait.
Task<> DialogueReplicaPlayer::FadeAsync(float alpha, AnimationSet animation) {
    _fade.Kill();
    _fade = animation.ApplyTo(Tween::Fade(_animationGroup, alpha, animation.Duration));
    co_await _fade.Quiet();
    // Pause and Stop have set the alpha to 0 by then, and writing the target here would bring the
    // line back onto the screen.
    if (!_isStopped && !_isPaused) _animationGroup->SetAlpha(alpha);
}

Task<> DialogueReplicaPlayer::TypeAsync() {
    const int count = _replicaText->CharacterCount();
    if (count < 1) co_return;
    // With the default fields 50 characters take 2 s, 5 are raised from 0.2 to 0.3 s, and 200 are
    // cut from 8 to 6 s.
    const float seconds =
        std::clamp(_secPerChar * static_cast<float>(count), _minTypewriterDuration, _maxTypewriterDuration);
    // Not a tween: a change of scenes ends those, and the line is to be typed to its end.
    for (float typed = 0; typed < seconds && !_isStopped;) {
        co_await NextFrame();
        // Paused frames add no time, so typing goes on from the same character. After 1 s of 2, 25
        // of 50 are visible.
        if (!_isPaused) typed += Clock::UnscaledDelta();
        _replicaText->SetMaxVisibleCharacters(static_cast<int>(static_cast<float>(count) * Clamp01(typed / seconds)));
    }
}

Task<> DialogueReplicaPlayer::HoldAsync(float voiceSeconds) {
    // A voice of 3 s with an offset of 0.5 holds for 3.5 s. Without a voice the offset adds
    // nothing, and the clamped default of 1.2 s counts.
    const float voice = voiceSeconds > 0 ? voiceSeconds + _audioHoldOffset : 0;
    float remaining = std::max(voice, std::clamp(_holdDuration, _minHoldDuration, _maxHoldDuration));
    while (remaining > 0 && !_isStopped) {
        co_await NextFrame();
        const bool isHeard = remaining < _audioHoldOffset;
        const bool isRead = _replicaText->MaxVisibleCharacters() >= _replicaText->CharacterCount();
        if (_isPaused && isHeard && isRead) co_return;  // else it would flash up once more after the window
        if (!_isPaused) remaining -= Clock::UnscaledDelta();
    }
}

void DialogueReplicaPlayer::Pause() {
    if (std::exchange(_isPaused, true)) return;
    _fade.Kill();
    _move.Pause();
    _animationGroup->SetAlpha(0);
}

void DialogueReplicaPlayer::Resume() {
    if (!std::exchange(_isPaused, false)) return;
    // The fade that Pause ended isn't started again: the line is back at full alpha at once.
    _animationGroup->SetAlpha(1);
    _move.Play();
}

void DialogueReplicaPlayer::Stop() {
    _isStopped = true;
    _fade.Kill();
    _move.Kill();
    _follow.Stop();
    // OnDestroy comes through here as well, when the group may be gone already.
    if (_animationGroup) _animationGroup->SetAlpha(0);
}

void DialogueReplicaPlayer::ApplyType(ReplicaPlayerType type) {
    // Asking for the same type again must not restart a glide that is under way.
    if (std::exchange(_currentType, type) == type) return;
    // A glide to the radio's place would otherwise pull against Follow once the type is a bubble.
    _move.Kill();
    _layout->TransitionTo(type == ReplicaPlayerType::ChatBubble);
    if (type == ReplicaPlayerType::ChatBubble) return;  // from here on it follows
    _move = _radioAnimation.ApplyTo(Tween::AnchoredMove(_bubbleRoot, RadioPosition(), _radioAnimation.Duration));
}

// Before anybody sees it.
void DialogueReplicaPlayer::SnapIntoPlace() {
    const bool isBubble = _currentType == ReplicaPlayerType::ChatBubble;
    if (std::exchange(_previousType, _currentType) != _currentType) _layout->SnapLayout(isBubble);
    const std::optional<Vector2> place = isBubble ? AnchorPosition(_worldAnchor.Get()) : RadioPosition();
    // Without a camera or an anchor in front of it, the widget stays where it was last.
    if (!place) return;
    _move.Kill();
    _bubbleRoot->SetAnchoredPosition(*place);
}

void DialogueReplicaPlayer::Follow() {
    if (_currentType != ReplicaPlayerType::ChatBubble) {
        if (!_move.IsAlive()) _bubbleRoot->SetAnchoredPosition(RadioPosition());  // the window may change its size
        return;
    }
    const std::optional<Vector2> target = AnchorPosition(_worldAnchor.Get());
    if (!target) return;
    const Vector2 way = *target - _bubbleRoot->AnchoredPosition();
    const float distance = way.Length();
    // With the defaults, 250 units away gives a share of 0.5. Without a curve the factor is 1, so
    // a frame of 0.01 s moves the bubble 8 units.
    const float share = Clamp01(distance / _chatBubbleReferenceDistance);
    const float factor = _chatBubbleSpeedCurve.Keys().empty() ? 1 : _chatBubbleSpeedCurve.Evaluate(share);
    const float step = factor * _chatBubbleSpeed * Clock::UnscaledDelta();
    // Taking the target outright avoids overshooting, and also a division by a distance of zero in
    // the next line.
    const bool arrives = distance < 0.5f || step >= distance;
    _bubbleRoot->SetAnchoredPosition(arrives ? *target : _bubbleRoot->AnchoredPosition() + way * (step / distance));
}

// Tests 21 points of the bubble's rectangle as it would lie at that anchor; a single hit is enough
// to refuse.
bool DialogueReplicaPlayer::HasRoomOver(const Transform& anchor) const {
    const std::optional<Vector2> place = AnchorPosition(&anchor);
    if (!place) return false;
    const Canvas& canvas = _bubbleParent->Canvas()->Root();
    const Rect bubble = _bubbleRoot->LocalRect();
    for (const float across : {0.f, 0.17f, 0.33f, 0.5f, 0.67f, 0.83f, 1.f}) {  // counters are a fifth as wide
        for (const float up : {0.f, 0.5f, 1.f}) {
            const Vector2 point = *place + bubble.Min + Vector2{bubble.Size.X * across, bubble.Size.Y * up};
            const Vector2 pixel = canvas.ToPixels().Point({point.X, point.Y, 0}).XY();
            if (PointerRaycaster::Hit(pixel) || IsKeptFree(pixel)) return false;
        }
    }
    return true;
}

std::optional<Vector2> DialogueReplicaPlayer::AnchorPosition(const Transform* anchor) const {
    const Ref<Camera> camera = Camera::Main();
    if (!anchor || !camera || camera->WorldToViewport(anchor->Position()).Z < 0) return {};
    Vector2 place = WorldToCanvasConverter::ConvertWorldPositionToCanvas(anchor->Position(), _bubbleParent);
    // Keeps the top margin free, measured from the middle of the parent: with a height of 1920 and
    // a bubble of 200, 960 - 224 - 240 leaves 496 as the highest Y.
    const float highest = _bubbleParent->Size().Y / 2 - _topMargin - _bubbleRoot->Size().Y * 1.2f;
    place.Y = std::min(place.Y, highest);
    return place;
}

Vector2 DialogueReplicaPlayer::RadioPosition() const {
    return _bubbleParent->WorldToLocal().Point(_radioAnchor->Position()).XY() + Vector2{0, _radioVerticalOffset};
}

}  // namespace game
