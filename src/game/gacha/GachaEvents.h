#pragma once

namespace game {

/// Calls for units.
struct GachaEvents {
    /// On the message bus: a call begins, or has ended.
    struct GachaStateData {
        bool IsOpen = false;
    };
};

}  // namespace game
