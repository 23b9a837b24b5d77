#include "game/lootbox/piles/RewardedResourcePileService.h"

#include "game/economy/resources/IResourcesService.h"
#include "game/economy/resources/ResourceMessages.h"
#include "game/publisher/PublisherRemoteUtility.h"

namespace game {

RewardedResourcePileService::RewardedResourcePileService(IResourcesService& resources, IMessagingService& messages)
    : _resources(resources) {
    messages.Subscribe<ResourceValueUpdatedMessage>(Bind<&RewardedResourcePileService::ForgetFulfilled>(this),
                                                    SubscriptionType::Permanent);
}

const RewardedResourcePileRemoteData& RewardedResourcePileService::Settings() const {
    if (!_settings) {
        _settings = PublisherRemoteUtility::GetRemote<RewardedResourcePileRemoteData>(
            PublisherTuning::remoteConfig.Current().RewardedResourcePileSettings, CustomLogger("[ResourcePile] "));
    }
    return *_settings;
}

void RewardedResourcePileService::RequestResource(const Ptr<ResourceData>& resource, int amount,
                                                  ResourcePileRequestPriority priority) {
    if (!resource || amount < 1) return;
    const auto open = std::ranges::find(_requests, resource, &Request::Resource);
    if (open != _requests.end()) {
        open->TotalNeeded += amount;
        return;
    }
    const int64_t owned = _resources.GetResourceCount(resource);
    if (owned < amount) _requests.push_back({resource, priority, owned + amount});
}

bool RewardedResourcePileService::IsRequested(const Ptr<ResourceData>& resource) const {
    return std::ranges::count(_requests, resource, &Request::Resource) > 0;
}

int64_t RewardedResourcePileService::Deficit(const Request& request) const {
    return request.TotalNeeded - _resources.GetResourceCount(request.Resource);
}

void RewardedResourcePileService::ForgetFulfilled() {
    std::erase_if(_requests, [this](const Request& request) { return Deficit(request) <= 0; });
}

std::optional<ResourceCapacity> RewardedResourcePileService::TryResolveNextPile() {
    ForgetFulfilled();  // what came without a word, too
    // Of equal ones the first comes first.
    const auto next = std::ranges::max_element(_requests, {}, [this](const Request& request) {
        return std::pair(request.Priority == ResourcePileRequestPriority::Normal, Deficit(request));
    });
    if (next == _requests.end()) return std::nullopt;
    return ResourceCapacity{next->Resource, Settings().CalculatePileAmount(next->Resource->RvPileAmount)};
}

}  // namespace game
