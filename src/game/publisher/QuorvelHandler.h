#pragma once

#include "engine/time/DateTime.h"
#include "game/Engine.h"

#include <optional>

namespace game {

/// The game's side of the publisher layer.
struct QuorvelHandler {
    /// None until the publisher's server told its time.
    static std::optional<DateTime> TryGetServerUtcNow() { return std::nullopt; }
};

}  // namespace game
