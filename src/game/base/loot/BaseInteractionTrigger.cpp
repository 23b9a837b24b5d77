/*
 * Turns collider events into one OnEnter and one OnExit for each stay. Entering needs a remembered
 * object and leaving needs an earlier entry, so repeated calls do nothing.
 */
#include "game/base/loot/BaseInteractionTrigger.h"

#include "engine/data/TypeRegistry.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/physics/Collider.h"

namespace game {

REGISTER_TYPE(BaseInteractionTrigger);

void BaseInteractionTrigger::TryEnter() {
    if (!_triggeredObject || _isInside) return;
    _isInside = true;
    OnEnter();
}

void BaseInteractionTrigger::TryExit() {
    if (!_isInside) return;
    _isInside = false;
    OnExit();
}

void BaseInteractionTrigger::OnTriggerEnter(Collider& other) {
    _triggeredObject = other.Owner().Transform();
    TryEnter();
}

void BaseInteractionTrigger::OnTriggerExit(Collider&) { OnDisable(); }

void BaseInteractionTrigger::OnDisable() {
    // Leaves before the object is forgotten, so OnExit can still use it. Afterwards TryEnter does
    // nothing until a collider enters again.
    TryExit();
    _triggeredObject = {};
}

}  // namespace game
