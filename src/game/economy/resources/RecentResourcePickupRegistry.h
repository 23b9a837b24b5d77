#pragma once

#include "engine/container/Container.h"
#include "game/Engine.h"

#include <vector>

namespace game {

class IMessagingService;
struct ResourceAddedMessage;
struct ResourceCountChangedMessage;

/// Remembers what the player gained last in this run, so that lists can show it first.
class IRecentResourcePickupRegistry {
public:
    virtual ~IRecentResourcePickupRegistry() = default;
    virtual void Initialize() = 0;
    /// 0 for the latest; the largest int for what was gained long ago or never.
    virtual int GetRecencyRank(int resourceId) const = 0;
};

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
