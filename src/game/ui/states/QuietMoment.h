#pragma once

namespace game {

/// When something may open that nobody asked for. Whatever else can lie over the world is added here, so that all who
/// wait hear of it. Some want more peace than this, and ask for it besides: no wave, no talk, idle hands.
struct QuietMoment {
    /// The player is out in the world, with nothing over it but the display: no window, curtain, film, offer or advert,
    /// and isn't being shown anything.
    static bool IsNow();
    /// The camera is away from her, or about to be.
    static bool IsShownSomething();
    /// A scene is told, or the camera shows her a picture to enjoy: nothing lies over it.
    static bool IsPictureAlone();
    /// A scene is played, whatever lies over it.
    static bool HasBegun();
};

}  // namespace game
