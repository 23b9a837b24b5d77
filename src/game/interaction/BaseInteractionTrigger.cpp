/*
 * Turns collider callbacks into paired OnEnter and OnExit events. Who came in is kept apart from
 * whether it was told, so TryEnter and TryExit can be called at any time.
 */
#include "game/interaction/BaseInteractionTrigger.h"

namespace game {

DEFINE_REFLECTION(BaseInteractionTrigger, NoBase, _trigger)
REGISTER_TYPE(BaseInteractionTrigger);

void BaseInteractionTrigger::FillUnset() {
    if (!_trigger) _trigger = Owner().Get<Collider>();
}

void BaseInteractionTrigger::EnableTrigger() {
    if (_trigger) _trigger->SetEnabled(true);
}
void BaseInteractionTrigger::DisableTrigger() {
    if (_trigger) _trigger->SetEnabled(false);
    OnDisable();
}

void BaseInteractionTrigger::TryEnter() {
    if (!_triggeredObject || _isInside) return;
    // Set before the event, so a listener who calls TryEnter doesn't set it off again.
    _isInside = true;
    OnEnter();
}

// Who has gone for good while inside can't be told of any more.
void BaseInteractionTrigger::TryExit() {
    if (!_triggeredObject || !std::exchange(_isInside, false)) return;
    OnExit();
}

void BaseInteractionTrigger::OnTriggerEnter(Collider& other) {
    _triggeredObject = other.Owner().Transform();
    TryEnter();
}

void BaseInteractionTrigger::OnTriggerExit(Collider&) { OnDisable(); }

void BaseInteractionTrigger::OnDisable() {
    // Must come before the object is cleared: TryExit tells nothing without it.
    TryExit();
    _triggeredObject = {};
    _isInside = false;
}

}  // namespace game
