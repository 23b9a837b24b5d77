/*
 * Ties an information plate to the trigger that notices the player, and passes a request to enter
 * on to that trigger.
 */
#include "game/base/loot/InformTriggerObjectController.h"

#include "engine/data/TypeRegistry.h"
#include "game/base/loot/PlayerInteractionTrigger.h"

namespace game {

DEFINE_REFLECTION(InformTriggerObjectController, NoBase, AS(_playerTrigger, "PlayerTrigger"),
                  AS(_informTriggerData, "InformTriggerData"))
REGISTER_TYPE(InformTriggerData);
REGISTER_TYPE(InformTriggerObjectController);

void InformTriggerObjectController::FillUnset() {
    // A trigger that was assigned by hand is kept; the search also finds switched-off objects.
    if (!_playerTrigger) _playerTrigger = Owner().GetBelow<PlayerInteractionTrigger>(Inactive::Include);
}
void InformTriggerObjectController::TryEnter() { _playerTrigger->TryEnter(); }

}  // namespace game
