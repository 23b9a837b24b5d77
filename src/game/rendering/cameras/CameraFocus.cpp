/*
 * Moves the point that the camera looks at, and reports when a focus zone is entered or left. The
 * trigger turns the signals of its interaction trigger into events of EventHolder; _isEntered
 * keeps these in pairs, whichever path reports first.
 */
#include "game/rendering/cameras/CameraFocus.h"

#include "game/entities/character/CharacterEvents.h"
#include "game/interaction/BaseInteractionTrigger.h"

namespace game {

DEFINE_REFLECTION(CameraFocusTrigger, NoBase, _interactionTrigger, _focusTarget)
REGISTER_TYPE(CameraFocusPoint);
REGISTER_TYPE(CameraFocusTrigger);

Vector3 CameraFocusPoint::GetWorldPosition() const { return Owner().Transform().Position(); }
void CameraFocusPoint::SetPosition(Vector3 position) {
    // With a step of 0.02 s, a speed of 50 gives a share of 1, the whole way in one call. A speed
    // of 10 gives 0.2: from 0 towards 5 it gets to 1.
    const float share = static_cast<float>(Clock::StepSeconds) * _positionSpeed;
    Owner().Transform().SetPosition(Lerp(GetWorldPosition(), position, share));
}

void CameraFocusTrigger::FillUnset() {
    if (!_interactionTrigger) _interactionTrigger = Owner().Get<BaseInteractionTrigger>();
}

void CameraFocusTrigger::OnEnable() {
    if (!_interactionTrigger) return;
    _subscriptions.Add(_interactionTrigger->OnEnter, Bind<&CameraFocusTrigger::Enter>(this));
    _subscriptions.Add(_interactionTrigger->OnExit, Bind<&CameraFocusTrigger::Exit>(this));
    // For a hero who already stands inside when this is enabled. It comes after the subscriptions,
    // so an OnEnter raised by TryEnter is heard.
    _interactionTrigger->IsInside() ? Enter() : _interactionTrigger->TryEnter();
}

void CameraFocusTrigger::OnDisable() {
    _subscriptions.Clear();
    // Called by hand, since OnExit is no longer heard; without it the zone would still count as
    // entered.
    Exit();
}

void CameraFocusTrigger::Enter() {
    if (std::exchange(_isEntered, true)) return;
    EventHolder<CharacterEvents::OnEnteredInCameraFocusZone>::CallEvent({Ref(this)});
}
void CameraFocusTrigger::Exit() {
    if (!std::exchange(_isEntered, false)) return;
    EventHolder<CharacterEvents::OnExitCameraFocusZone>::CallEvent({Ref(this)});
}

}  // namespace game
