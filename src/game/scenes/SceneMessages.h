#pragma once

namespace game {

/// The curtain is fully shown, and the old scene is about to be replaced.
struct SceneUnloadingMessage {};
/// The new scene is active and ready; the curtain is still up.
struct SceneLoadedMessage {};
/// The curtain has gone at the end of a load.
struct OnFadeHidedMessage {};

}  // namespace game
