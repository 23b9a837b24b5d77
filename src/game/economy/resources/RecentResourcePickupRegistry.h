/*
 * Declares the registry that ranks resources by how recently they were gained, with the order of
 * one small list as its whole state.
 */
#pragma once

#include "game/economy/resources/IRecentResourcePickupRegistry.h"

namespace game {

struct ResourceAddedMessage;
struct ResourceCountChangedMessage;

class RecentResourcePickupRegistry final : public Object, public IRecentResourcePickupRegistry, public IDisposable {
public:
    // Ranks run from 0 to 11; a thirteenth id pushes out the oldest, which then ranks as if never
    // gained.
    static constexpr size_t MaxTracked = 12;

    explicit RecentResourcePickupRegistry(IMessagingService& messagingService) : _messagingService(messagingService) {}
    void Initialize() override;
    void Dispose() override;
    int GetRecencyRank(int resourceId) const override;

private:
    void HandlePickedUp(const ResourceAddedMessage& message);
    void HandleCountChanged(const ResourceCountChangedMessage& message);
    void Register(int id);

    IMessagingService& _messagingService;
    // No id is in here twice, so the index can serve as the rank.
    std::vector<int> _recentIds;  // the latest first
};

}  // namespace game
