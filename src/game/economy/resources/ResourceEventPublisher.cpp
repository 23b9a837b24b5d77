#include "game/economy/resources/ResourceEventPublisher.h"

#include "engine/log/Log.h"
#include "engine/tasks/Waits.h"
#include "game/economy/resources/ResourceMessages.h"
#include "game/messaging/IMessagingService.h"

#include <climits>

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
    Publish(ResourceAddedMessage{resource, count, newValue});
    CurrentValue(resource->ID, newValue, true);
}

void ResourceEventPublisher::Removed(Ptr<ResourceData> resource, int removedCount, int newValue) {
    CurrentValue(resource->ID, newValue);
    Publish(ResourceCountChangedMessage{resource, removedCount == INT_MIN ? INT_MAX : -removedCount});
    Publish(ResourceRemovedMessage{resource, removedCount, newValue});
}

void ResourceEventPublisher::CurrentValue(int id, int count, bool suppressCounters) {
    Publish(ResourceValueUpdatedMessage{id, count, suppressCounters});
}

template <class T>
void ResourceEventPublisher::Publish(const T& message) {
    try {
        _messagingService.Publish(message);
    } catch (const std::exception& exception) {
        Log::Exception(exception);
    }
}

}  // namespace game
