/*
 * Keeps a hand hanging as a child on the element that a tutorial points at. Show and Hide only
 * change the claims; Refresh then compares the winning target with the present one and moves the
 * hand when they differ. From there the target's enable and disable events, passed on by a relay
 * component, bring the hand and take it away, while SetWaiting holds it back. A hand that is let
 * go fades and destroys its own object, so the handler forgets it at once.
 */
#include "game/guidance/tutorial/TutorialHand.h"

#include "engine/interface/Canvas.h"
#include "game/guidance/tutorial/TutorialTargets.h"

namespace game {

DEFINE_REFLECTION(TutorialHand, NoBase, _content, _animator, _isSwiping, _fadeDuration, _fadeCurve)
REGISTER_TYPE(TutorialHand);

void TutorialHand::Appear() {
    if (_isSwiping) _animator->SetTrigger("Swipe");
    _content->SetAlpha(0);
    _fadeTween = Tween::Fade(_content, 1, _fadeDuration).SetEase(_fadeCurve).SetUnscaled();
}

// Turns the hand over once, and never back. The test point lies 150 units below the target's
// origin: at a scale of one, an origin 100 pixels above the screen's lower edge gives Y = -50, so
// the hand moves to the top.
void TutorialHand::OnLateUpdate() {
    constexpr float HeightOfHand = 150;
    if (_isSwiping || _isFromAbove) return;
    const RectTransform& place = *RectOf(*this);
    const Canvas* canvas = place.Canvas();
    if (!canvas) return;
    const Transform& target = Owner().Parent()->Transform();
    const Vector2 end = ToScreen(canvas->CameraInUse(), target.ToWorldPoint({0, -HeightOfHand, 0}));
    if (end.Y >= 0) return;
    _isFromAbove = true;
    RectOf(*this)->SetPlace(RectPlace::Top);
    RectOf(*this)->SetAnchoredPosition({0, -14});
    Owner().Transform().SetLocalEulerAngles({0, 0, 180});
}

// The fade-in is killed first, or two tweens would drive the same alpha.
void TutorialHand::Leave() {
    _fadeTween.Kill();
    _fadeTween =
        Tween::Fade(_content, 0, _fadeDuration).SetEase(_fadeCurve).SetUnscaled().OnComplete(Bind(this, [this] {
            Destroy(Owner());
        }));
}

void HandTutorialHandler::Show(const ITutorialPart& part, const Ref<RectTransform>& target, bool isOverwriteExist) {
    _claims.Add(part, target, isOverwriteExist);
    Refresh();
}
void HandTutorialHandler::Hide(const ITutorialPart& part) {
    _claims.Remove(part);
    Refresh();
}

void HandTutorialHandler::SetWaiting(bool isWaiting) {
    // The exchange yields the old value, so a repeated call with the same value does nothing.
    if (std::exchange(_isWaiting, isWaiting) != isWaiting) isWaiting ? HideHand() : TryShowHand();
}

void HandTutorialHandler::Refresh() {
    const Ref<RectTransform> target = _claims.Current();
    if (target == _target) return;
    HideHand();
    _targetLife.Clear();
    _target = target;
    if (!_target || _target->Owner().IsDoomed()) return;
    const auto relay = _target->Owner().GetOrAdd<MaskTargetLifecycleRelay>();
    _targetLife.Add(relay->OnEnabled, Bind<&HandTutorialHandler::TryShowHand>(this));
    _targetLife.Add(relay->OnDisabled, Bind<&HandTutorialHandler::RemoveHand>(this));
    TryShowHand();
}

void HandTutorialHandler::TryShowHand() {
    // Reached from Refresh, from the relay and from SetWaiting, so an existing hand must stop it,
    // or a second one would appear.
    if (_hand || _isWaiting || !_target || !_target->Owner().IsActive()) return;
    const Ref<SceneObject> hand = _container.Instantiate(*_template, {.Parent = Ref<SceneObject>(_target->Owner())});
    _hand = hand->Get<TutorialHand>();
    _hand->Appear();
}

/// Its target is just being switched off, and can't lose a child now.
void HandTutorialHandler::RemoveHand() {
    // _hand is emptied now, not a frame later, so a target that is switched on again in between
    // gets a new hand.
    if (const Ref<TutorialHand> hand = std::exchange(_hand, nullptr)) {
        AfterFrames(1, Bind(hand.Get(), [hand] { Destroy(hand->Owner()); }));
    }
}
void HandTutorialHandler::HideHand() {
    if (const Ref<TutorialHand> hand = std::exchange(_hand, nullptr)) hand->Leave();
}

}  // namespace game
