#pragma once

#include "game/messaging/IMessagingService.h"

namespace game {

/// The new scene has been read, and takes the place of the old one in the next frame: nothing can stop that any more.
struct SceneUnloadingMessage {};
/// The new scene is active and ready; the curtain is still up.
struct SceneLoadedMessage {};
/// The curtain has gone at the end of a load.
struct OnFadeHidedMessage {};

template <>
inline constexpr bool IsGuardedMessage<SceneUnloadingMessage> = true;

}  // namespace game
