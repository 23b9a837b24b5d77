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
    /// What she lacks for something now, in place of what she lacked for it before. Who has more of it than she lacks
    /// begins no request.
    void RequestResources(const std::string& session, const std::vector<ResourceCapacity>& lacking,
                          ResourcePileRequestPriority priority);
    /// Of what she lacks most. The request stays until she has it, or lacks it no more.
    std::optional<ResourceCapacity> TryResolveNextPile();

private:
    struct Request {
        std::string Session;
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
