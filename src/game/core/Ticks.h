#pragma once

#include "game/messaging/IMessagingService.h"

// Published on the message bus by the tick service: for services that have work in every frame. Seconds; Delta is game
// time, which stands still in a pause. A handler that fails doesn't keep the others from their tick.

namespace game {

/// Every frame.
struct TickData {
    float Delta = 0;
    float UnscaledDelta = 0;
};

/// Every fixed step of the physics.
struct FixedTickData {
    float Delta = 0;
    float UnscaledDelta = 0;
};

/// Every frame, after animation.
struct LateTickData {
    float Delta = 0;
    float UnscaledDelta = 0;
};

template <>
inline constexpr bool IsGuardedMessage<TickData> = true;
template <>
inline constexpr bool IsGuardedMessage<FixedTickData> = true;
template <>
inline constexpr bool IsGuardedMessage<LateTickData> = true;

}  // namespace game
