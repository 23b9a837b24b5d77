/*
 * Keeps the open requests, one for each session and resource, with the owned count that ends each,
 * and chooses from them what the next pile holds. A request goes when that count is reached, which
 * is checked at each resource message and before each choice, or when its session asks again
 * without naming the resource. Choosing a pile doesn't close it.
 */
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

void RewardedResourcePileService::RequestResources(const std::string& session,
                                                   const std::vector<ResourceCapacity>& lacking,
                                                   ResourcePileRequestPriority priority) {
    // Requests of other sessions stay, even for the same resource.
    std::erase_if(_requests, [&](const Request& each) {
        return each.Session == session && !std::ranges::count(lacking, each.Resource, &ResourceCapacity::Data);
    });
    for (const ResourceCapacity& part : lacking) {
        const int64_t owned = _resources.GetResourceCount(part.Data);
        const auto open = std::ranges::find_if(
            _requests, [&](const Request& each) { return each.Session == session && each.Resource == part.Data; });
        if (open != _requests.end()) {
            // Stored as a goal, not as a gap: with 30 owned and 70 lacking it is 100, so whatever
            // she gains later brings it nearer.
            open->TotalNeeded = owned + part.Capacity;
        } else if (owned < part.Capacity) {
            _requests.push_back({session, part.Data, priority, owned + part.Capacity});
        }
    }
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
        // Pairs compare their first part first: a Normal request that lacks 5 goes before a Low
        // one that lacks 500. The deficit decides only within one priority.
        return std::pair(request.Priority == ResourcePileRequestPriority::Normal, Deficit(request));
    });
    if (next == _requests.end()) return std::nullopt;
    // The amount comes from the resource and the settings, not from the deficit, so one request
    // may take several piles.
    return ResourceCapacity{next->Resource, Settings().CalculatePileAmount(next->Resource->RvPileAmount)};
}

}  // namespace game
