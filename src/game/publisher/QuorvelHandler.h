#pragma once

#include "engine/events/Delegate.h"
#include "engine/time/DateTime.h"
#include "game/Engine.h"

#include <optional>
#include <string_view>

namespace game {

/// The game's side of the publisher layer.
struct QuorvelHandler {
    /// None until the publisher's server told its time.
    static std::optional<DateTime> TryGetServerUtcNow() { return std::nullopt; }
    /// Tells whether an advert was watched to its end. There are none yet.
    static void ShowReward(std::string_view /*placement*/, const Delegate<void(bool)>& onResult) { onResult(false); }
};

}  // namespace game
