#pragma once

#include "game/economy/resources/ResourceData.h"
#include "game/messaging/IMessagingService.h"

// What the store tells on the message bus. The counts in them are those that the save service has already.

namespace game {

struct ResourceValueUpdatedMessage {
    int ResourceId = 0;
    int NewValue = 0;
    bool SuppressCounters = false;  // counters wait until the icons that fly to them have landed
};

struct ResourceCountChangedMessage {
    Ptr<ResourceData> Resource;
    int ChangedBy = 0;  // as it was asked for, also when less was there
};

struct ResourceRemovedMessage {
    Ptr<ResourceData> Resource;
    int RemovedCount = 0;  // as it was asked for, also when less was there
    int NewValue = 0;
};

/// Icons of a pickup reached their counter. The store has had the resources since they were picked up.
struct ResourceAddedMessage {
    Ptr<ResourceData> Resource;
    int Count = 0;
    int NewValue = 0;

    /// What a counter shows from now on. Others may still fly, and what was spent meanwhile doesn't come back.
    int CountAfter(int shown, int owned) const { return std::min(owned, std::max(shown + Count, NewValue)); }
};

// Payments and rewards go on, whoever fails.
template <>
inline constexpr bool IsGuardedMessage<ResourceValueUpdatedMessage> = true;
template <>
inline constexpr bool IsGuardedMessage<ResourceCountChangedMessage> = true;
template <>
inline constexpr bool IsGuardedMessage<ResourceRemovedMessage> = true;
template <>
inline constexpr bool IsGuardedMessage<ResourceAddedMessage> = true;

}  // namespace game
