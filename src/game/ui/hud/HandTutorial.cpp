/*
 * Puts a hand on a target, plays a press or a swipe there, and follows the target each frame after
 * other things have moved. With a free parent the target is used once for the place and then
 * forgotten, so the hand stays. When a followed target is destroyed or switched off, the hand
 * deactivates itself.
 */
#include "game/ui/hud/HandTutorial.h"

#include "engine/interface/Canvas.h"
#include "engine/screen/Screen.h"

namespace game {

DEFINE_REFLECTION(HandTutorial, NoBase, _handUIAnimator)
REGISTER_TYPE(HandTutorial);

void HandTutorial::Activate() { Owner().SetActive(true); }
void HandTutorial::Deactivate() {
    CurrentState = HandTutorialState::None;
    _target = nullptr;
    _handUIAnimator->Owner().SetActive(false);
    Owner().SetActive(false);
}

void HandTutorial::SetAt(const Ref<RectTransform>& rect, bool isFreeParent) {
    CurrentState = HandTutorialState::Press;
    _target = rect;
    Place();
    // Place needs the target, so it can be let go only afterwards; OnLateUpdate then has nothing
    // to follow.
    if (isFreeParent) _target = nullptr;
}
void HandTutorial::PlayPress(const Ref<RectTransform>& rect, bool isFreeParent) {
    Play(rect, isFreeParent, HandTutorialState::Press);
}
void HandTutorial::PlaySwipe(const Ref<RectTransform>& rect, bool isFreeParent) {
    Play(rect, isFreeParent, HandTutorialState::Swipe);
}
void HandTutorial::Play(const Ref<RectTransform>& rect, bool isFreeParent, HandTutorialState state) {
    // Without a rect the former target is kept, and a hand that was following goes on doing so.
    if (rect) SetAt(rect, isFreeParent);
    // Comes after SetAt, which sets the state to Press.
    CurrentState = state;
    SceneObject& hand = _handUIAnimator->Owner();
    hand.SetActive(false);  // each clip begins anew
    hand.SetActive(true);
    if (state == HandTutorialState::Swipe) _handUIAnimator->SetTrigger("Swipe");
}

void HandTutorial::OnLateUpdate() {
    if (!_target.IsSet()) return;
    // A target that was set but is no longer there has been destroyed, which differs from none
    // being set.
    if (!_target || !_target->Owner().IsActive()) return Deactivate();
    Place();
}

void HandTutorial::Place() {
    const Vector2 point = _target->ScreenPoint();
    RectTransform& hand = *RectOf(*this);
    hand.SetPosition(hand.Canvas()->ScreenToWorld(point));
    // The hand comes from the right; near the left edge from the left, or it would cover what it shows.
    const bool isLeft = point.X < 0.3f * static_cast<float>(Screen::Current()->Size().X);
    // On a screen 1000 wide the hand is mirrored for a point at 250, which is below 300, and
    // turned back at 300 or more.
    hand.SetLocalScale({isLeft ? -1.f : 1.f, 1, 1});
}

}  // namespace game
