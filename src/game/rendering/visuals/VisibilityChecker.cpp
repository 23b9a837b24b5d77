/*
 * Turns visibility callbacks into a stored flag with an event, or into the enabled state of an
 * effect.
 */
#include "game/rendering/visuals/VisibilityChecker.h"

#include "engine/drawing/Renderer.h"

namespace game {

REGISTER_TYPE(VisibilityChecker);

void VisibilityChecker::Change(bool isVisible) {
    _isVisible = isVisible;
    OnVisibilityChanged();
}

void RunsWhileVisible::OnWake() { Renderer = Owner().Get<::engine::Renderer>(); }
void RunsWhileVisible::OnStart() {
    // Sets the first state, before any change is reported.
    if (Renderer) SetEnabled(Renderer->IsVisible());
}

}  // namespace game
