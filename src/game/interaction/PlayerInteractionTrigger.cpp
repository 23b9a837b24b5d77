/*
 * Lets collider callbacks through to the base only for owners tagged Player.
 */
#include "game/interaction/PlayerInteractionTrigger.h"

namespace game {

REGISTER_TYPE(PlayerInteractionTrigger);

void PlayerInteractionTrigger::OnTriggerEnter(Collider& other) {
    if (other.Owner().Tag() == "Player") BaseInteractionTrigger::OnTriggerEnter(other);
}

void PlayerInteractionTrigger::OnTriggerExit(Collider& other) {
    // The base doesn't look at who leaves, so without this anybody could end the hero's stay.
    if (other.Owner().Tag() == "Player") BaseInteractionTrigger::OnTriggerExit(other);
}

}  // namespace game
