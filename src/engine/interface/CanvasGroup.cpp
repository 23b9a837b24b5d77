/*
 * Stores a group's opacity and decides whether presses on an element are let through. The waiting
 * time starts anew at each enabling, on the unscaled clock.
 */
#include "engine/interface/CanvasGroup.h"

#include "engine/data/TypeRegistry.h"
#include "engine/interface/RectTransform.h"

namespace engine {

DEFINE_REFLECTION(CanvasGroup, NoBase, _alpha, _interactable, _blocksRaycasts, _secondsToSee)
REGISTER_TYPE(CanvasGroup);
PROPERTY(CanvasGroup, Alpha, SetAlpha);

void CanvasGroup::SetAlpha(float alpha) {
    if (std::exchange(_alpha, alpha) != alpha) MarkForRedraw();
}

void CanvasGroup::OnEnable() { _seenFrom = Clock::Now(ClockKind::Unscaled) + _secondsToSee; }

bool CanvasGroup::AllInteractable(const RectTransform& rect) {
    for (const RectTransform* above = &rect; above; above = above->RectAbove()) {
        const CanvasGroup* group = above->Parts().Group;
        // A disabled group neither blocks nor ends the walk, so groups further up still have their
        // say.
        if (!group || !group->Enabled()) continue;
        if (!group->_interactable || Clock::Now(ClockKind::Unscaled) < group->_seenFrom) return false;
    }
    return true;
}

}  // namespace engine
