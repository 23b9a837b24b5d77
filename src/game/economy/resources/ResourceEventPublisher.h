#pragma once

#include "game/economy/resources/ResourceData.h"

namespace game {

/// Tells the store's changes.
class ResourceEventPublisher final : public Object {
public:
    explicit ResourceEventPublisher(IMessagingService& messagingService) : _messagingService(messagingService) {}

    void Added(Ptr<ResourceData> resource, int count, int newValue);
    /// After so many seconds of real time, with the numbers of now; never if this object is gone by then.
    Task<> AddedLater(Ptr<ResourceData> resource, int count, int newValue, float delay);
    void PickedUp(Ptr<ResourceData> resource, int count, int newValue);
    void Removed(Ptr<ResourceData> resource, int removedCount, int newValue);
    void CurrentValue(int id, int count, bool suppressCounters = false);

    /// What happens from here on is told by the last Release, in its order.
    void Hold() { ++_holds; }
    void Release();

private:
    template <class T>
    void Publish(const T& message);

    IMessagingService& _messagingService;
    int _holds = 0;
    std::vector<std::function<void()>> _held;
};

}  // namespace game
