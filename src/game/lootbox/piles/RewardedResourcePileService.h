#pragma once

#include "game/economy/resources/ResourceData.h"
#include "game/lootbox/piles/RewardedResourcePileConfig.h"

namespace game {

/// Low ones wait until no normal one is open.
enum class ResourcePileRequestPriority { Normal, Low };

/// Remembers what the player lacks until she has it, and says what the next pile holds.
class RewardedResourcePileService final : public Object {
public:
    RewardedResourcePileService(IResourcesService& resources, IMessagingService& messages);

    const RewardedResourcePileRemoteData& Settings() const;
    /// So much more of it, as long as she has less than that.
    void RequestResource(const Ptr<ResourceData>& resource, int amount, ResourcePileRequestPriority priority);
    bool IsRequested(const Ptr<ResourceData>& resource) const;
    /// Of what she lacks most. The request stays: only having it ends it.
    std::optional<ResourceCapacity> TryResolveNextPile();

private:
    struct Request {
        Ptr<ResourceData> Resource;
        ResourcePileRequestPriority Priority = ResourcePileRequestPriority::Normal;
        int64_t TotalNeeded = 0;  // the count that ends it
    };
    void ForgetFulfilled();
    int64_t Deficit(const Request& request) const;

    IResourcesService& _resources;
    std::vector<Request> _requests;
    mutable std::optional<RewardedResourcePileRemoteData> _settings;  // none before the first use
};

}  // namespace game
