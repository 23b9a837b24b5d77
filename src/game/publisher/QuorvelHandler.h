#pragma once

#include "engine/time/DateTime.h"
#include "game/Engine.h"

#include <optional>
#include <string_view>

namespace game {

/// The game's side of the publisher layer.
struct QuorvelHandler {
    /// None until the publisher's server told its time.
    static std::optional<DateTime> TryGetServerUtcNow() { return std::nullopt; }

    // Analytics. Nobody counts yet.

    static void StartTaskEvent(int /*taskIndex*/, std::string_view /*context*/) {}
    static void CompleteTaskEvent(int /*taskIndex*/, std::string_view /*context*/) {}
    static void LevelUp(int /*level*/, int /*perkId*/) {}
};

}  // namespace game
