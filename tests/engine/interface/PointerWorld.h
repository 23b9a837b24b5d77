#pragma once

#include "InterfaceWorld.h"
#include "engine/interface/pointer/EventSystem.h"
#include "engine/interface/pointer/PointerRaycaster.h"

namespace engine {

/// With a mouse that the test moves.
class PointerWorld : public InterfaceWorld {
public:
    PointerWorld() : Events(Spawn<EventSystem>("Events")) { Root->Owner().Add<PointerRaycaster>(); }

    /// In canvas units from the centre, for one frame.
    void Mouse(Vector2 position, bool isPressed) {
        const PointerState state{.Position = position + Vector2{960, 540}, .IsPressed = isPressed};
        Events->Process({&state, 1});
    }

    Ref<EventSystem> Events;
};

}  // namespace engine
