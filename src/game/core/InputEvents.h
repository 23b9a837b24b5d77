#pragma once

namespace game {

/// Who steers: cutscenes, windows and flights of the camera take the control away and give it back.
struct InputEvents {
    struct OnActivateInput {};
    struct OnDeactivateInput {};
};

// On the message bus

struct InputPressMessage {};    // the joystick was taken
struct InputDragMessage {};     // in each update while it is held
struct InputUnpressMessage {};  // and let go
/// A finger or the mouse button went down anywhere, whoever steers.
struct InputClearPressMessage {};

}  // namespace game
