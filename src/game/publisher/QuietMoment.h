#pragma once

namespace game {

/// When a window may open that nobody asked for.
struct QuietMoment {
    /// The player is out in the world, with nothing over it but the display: no window, film, offer or advert.
    static bool IsNow();
    /// A scene is played, whatever lies over it.
    static bool HasBegun();
};

}  // namespace game
