/*
 * Walks the windows in their stored order and returns the button of the first that is active, not
 * completed and has at least one unit in store, or else nothing.
 */
#include "game/ui/stations/RepairTutorialTargets.h"

#include "game/ui/stations/RequestWindowController.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(TutorialRepairPointerTarget, TutorialPartBase, _views)
REGISTER_TYPE(TutorialRepairPointerTarget);

Ref<RectTransform> TutorialRepairPointerTarget::PointerTarget() const {
    for (const Ref<RequestWindowController>& window : _views) {
        if (window && window->Owner().IsActive() && !window->IsCompleted() && window->HasAny()) {
            return Ref<RectTransform>(RectOf(*window->Button()));
        }
    }
    return {};
}

}  // namespace game
