/*
 * Turns changes of the store into messages. All of them pass through Publish, which sends at once
 * or, while a Hold is open, queues them for the last Release.
 */
#include "game/economy/resources/ResourceEventPublisher.h"

#include "game/economy/resources/ResourceMessages.h"
#include "game/messaging/IMessagingService.h"

namespace game {

void ResourceEventPublisher::Added(Ptr<ResourceData> resource, int count, int newValue) {
    CurrentValue(resource->ID, newValue);
    Publish(ResourceCountChangedMessage{resource, count});
}

Task<> ResourceEventPublisher::AddedLater(Ptr<ResourceData> resource, int count, int newValue, float delay) {
    co_await Seconds(delay, ClockKind::Unscaled);
    Added(resource, count, newValue);
}

void ResourceEventPublisher::PickedUp(Ptr<ResourceData> resource, int count, int newValue) {
    // Told before the new value, which is marked so that counters don't take it from there.
    Publish(ResourceAddedMessage{resource, count, newValue});
    CurrentValue(resource->ID, newValue, true);
}

void ResourceEventPublisher::Removed(Ptr<ResourceData> resource, int removedCount, int newValue) {
    CurrentValue(resource->ID, newValue);
    // A removal of 5 is told as -5. INT_MIN has no positive counterpart in int, so INT_MAX takes
    // its place.
    Publish(ResourceCountChangedMessage{resource, removedCount == INT_MIN ? INT_MAX : -removedCount});
    Publish(ResourceRemovedMessage{resource, removedCount, newValue});
}

void ResourceEventPublisher::CurrentValue(int id, int count, bool suppressCounters) {
    Publish(ResourceValueUpdatedMessage{id, count, suppressCounters});
}

template <class T>
void ResourceEventPublisher::Publish(const T& message) {
    if (_holds == 0) return _messagingService.Publish(message);
    // Captures a copy, since the caller's message is gone by the time of Release.
    _held.emplace_back([this, message] { _messagingService.Publish(message); });
}

// During the loop _holds is still 1, so what listeners cause is queued behind and reached too. The
// queue may reallocate meanwhile, hence the index and the moving out of each entry before its
// call. With two Holds open the first Release only counts down.
void ResourceEventPublisher::Release() {
    // Listeners may change the store: their news come behind, or counters would end with an old value.
    for (size_t i = 0; _holds == 1 && i < _held.size(); ++i) std::exchange(_held[i], nullptr)();
    if (--_holds == 0) _held.clear();
}

}  // namespace game
