/*
 * Keeps a short list of the resources gained last, fed by two messages on the bus. Both handlers
 * end in Register, which moves an id to the front, and GetRecencyRank gives its position back as
 * the rank. Dispose names the same handlers as Initialize, or the subscriptions would stay.
 */
#include "game/economy/resources/RecentResourcePickupRegistry.h"

#include "game/economy/resources/ResourceMessages.h"
#include "game/messaging/IMessagingService.h"

namespace game {

void RecentResourcePickupRegistry::Initialize() {
    _messagingService.Subscribe<ResourceAddedMessage>(Bind<&RecentResourcePickupRegistry::HandlePickedUp>(this),
                                                      SubscriptionType::Permanent);
    // A direct gain comes with this message and a landed pickup with the other, so both are
    // needed.
    _messagingService.Subscribe<ResourceCountChangedMessage>(
        Bind<&RecentResourcePickupRegistry::HandleCountChanged>(this), SubscriptionType::Permanent);
}
void RecentResourcePickupRegistry::Dispose() {
    _messagingService.Unsubscribe<ResourceAddedMessage>(Bind<&RecentResourcePickupRegistry::HandlePickedUp>(this));
    _messagingService.Unsubscribe<ResourceCountChangedMessage>(
        Bind<&RecentResourcePickupRegistry::HandleCountChanged>(this));
    _recentIds.clear();
}

int RecentResourcePickupRegistry::GetRecencyRank(int resourceId) const {
    const auto found = std::ranges::find(_recentIds, resourceId);
    return found == _recentIds.end() ? INT_MAX : static_cast<int>(found - _recentIds.begin());
}

void RecentResourcePickupRegistry::HandlePickedUp(const ResourceAddedMessage& message) {
    if (message.Resource) Register(message.Resource->ID);
}
void RecentResourcePickupRegistry::HandleCountChanged(const ResourceCountChangedMessage& message) {
    // Spending arrives here with a negative ChangedBy and must not count as a gain.
    if (message.Resource && message.ChangedBy > 0) Register(message.Resource->ID);
}
void RecentResourcePickupRegistry::Register(int id) {
    // Keeps each id single: with 7, 3, 5 a new gain of 5 gives 5, 7, 3.
    std::erase(_recentIds, id);
    _recentIds.insert(_recentIds.begin(), id);
    if (_recentIds.size() > MaxTracked) _recentIds.pop_back();
}

}  // namespace game
