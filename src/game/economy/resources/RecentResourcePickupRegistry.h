#pragma once

#include "engine/container/Container.h"
#include "game/Engine.h"
#include "game/economy/resources/IRecentResourcePickupRegistry.h"

#include <vector>

namespace game {

class IMessagingService;
struct ResourceAddedMessage;
struct ResourceCountChangedMessage;

class RecentResourcePickupRegistry final : public Object, public IRecentResourcePickupRegistry, public IDisposable {
public:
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
    std::vector<int> _recentIds;  // the latest first
};

}  // namespace game
