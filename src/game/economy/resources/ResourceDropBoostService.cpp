/*
 * Scales drops by the multiplier that is registered for their resource.
 */
#include "game/economy/resources/ResourceDropBoostService.h"

namespace game {

void ResourceDropBoostService::RegisterBoost(const Ptr<ResourceData>& resource, int multiplier) {
    if (resource && multiplier > 1) _multipliers[resource] = multiplier;
}

ResourceCapacity ResourceDropBoostService::ApplyBoost(ResourceCapacity capacity) const {
    const auto boost = _multipliers.find(capacity.Data);
    // Works on its own copy, so the caller's amount stays: 5 with a multiplier of 3 returns 15.
    // ExtraCapacity isn't scaled.
    if (boost != _multipliers.end()) capacity.Capacity = RoundToInt(double{1} * capacity.Capacity * boost->second);
    return capacity;
}

}  // namespace game
