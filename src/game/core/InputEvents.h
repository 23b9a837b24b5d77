#pragma once

#include "game/core/Hold.h"

namespace game {

/// Whether the player steers the hero.
struct InputEvents {
    struct OnActivateInput : HoldEvent {};
    struct OnDeactivateInput : HoldEvent {};
};
/// Takes the hero out of the player's hands.
using HeroControl = Hold<InputEvents::OnDeactivateInput, InputEvents::OnActivateInput>;

// On the message bus

struct InputPressMessage {};    // the joystick was taken
struct InputDragMessage {};     // in each update while it is held
struct InputUnpressMessage {};  // and let go
/// A finger or the mouse button went down anywhere, whoever steers.
struct InputClearPressMessage {};

}  // namespace game
