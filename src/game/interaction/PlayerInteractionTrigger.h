#pragma once

#include "game/interaction/BaseInteractionTrigger.h"

namespace game {

/// Takes notice of the hero alone.
class PlayerInteractionTrigger : public BaseInteractionTrigger {
public:
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    REFLECT_DERIVED(PlayerInteractionTrigger, BaseInteractionTrigger)
};

}  // namespace game
