/*
 * Small components around trigger volumes: one tells of entry and exit whoever it is, another
 * shows an object in step with a player trigger. Switching either off ends what it had begun.
 */
#include "game/interaction/InteractionTriggers.h"

namespace game {

DEFINE_REFLECTION(SimpleTrigger, NoBase, _trigger)
DEFINE_REFLECTION(EnableObjectWhenTriggered, NoBase, _interactionTrigger, _objectToEnable)
REGISTER_TYPE(InteractionTrigger);
REGISTER_TYPE(SimpleTrigger);
REGISTER_TYPE(EnableObjectWhenTriggered);

void SimpleTrigger::FillUnset() {
    if (!_trigger) _trigger = Owner().Get<Collider>();
}
void SimpleTrigger::DisableTrigger() {
    if (_trigger) _trigger->SetEnabled(false);
}
bool SimpleTrigger::Holds(Vector3 place) const {
    const Bounds bounds = _trigger->WorldBounds();
    // The centre lends its own height, so X and Z alone decide.
    return bounds.Contains({place.X, bounds.Center.Y, place.Z});
}
void SimpleTrigger::OnTriggerEnter(Collider&) {
    // With two inside, the second entry is silent, the first exit ends the stay and the second
    // exit is silent.
    if (!std::exchange(_isEntered, true)) OnEnter();
}
void SimpleTrigger::OnTriggerExit(Collider&) { End(); }
void SimpleTrigger::End() {
    if (std::exchange(_isEntered, false)) OnExit();
}

void EnableObjectWhenTriggered::OnEnable() {
    _subscriptions.Add(_interactionTrigger->OnEnter, Bind<&EnableObjectWhenTriggered::Show>(this));
    _subscriptions.Add(_interactionTrigger->OnExit, Bind<&EnableObjectWhenTriggered::Hide>(this));
    // An entry told before won't be told again, so Show is called directly. Otherwise TryEnter
    // brings up one who is there but untold.
    _interactionTrigger->IsInside() ? Show() : TryEnter();
}
void EnableObjectWhenTriggered::OnDisable() {
    _subscriptions.Clear();
    if (_objectToEnable) Hide();
}
void EnableObjectWhenTriggered::TryEnter() { _interactionTrigger->TryEnter(); }

}  // namespace game
