#pragma once

namespace game {

/// The disk refused an autosave. The next one tries again.
struct AutosaveFailedMessage {};

}  // namespace game
