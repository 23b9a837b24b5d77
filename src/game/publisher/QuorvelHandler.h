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
    /// Tells, mostly later, whether an advert was watched to its end. When there is none, the player hears that.
    static void ShowReward(std::string_view placement, const Delegate<void(bool)>& onResult);

    // Analytics. Nobody counts yet.

    static void StartTaskEvent(int /*taskIndex*/, std::string_view /*context*/) {}
    static void CompleteTaskEvent(int /*taskIndex*/, std::string_view /*context*/) {}
    static void UpgradeToolEvent(int /*level*/) {}
    static void TransportUpgrade(int /*level*/, int /*category*/, int /*step*/) {}
    static void TransportBreakthrough(int /*level*/) {}
    static void LevelUp(int /*level*/, int /*perkId*/) {}
    static void RaidStart(std::string_view /*raidId*/) {}
};

}  // namespace game
