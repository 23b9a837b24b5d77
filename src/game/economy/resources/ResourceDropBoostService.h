/*
 * Declares the drop multipliers, at most one for a resource, so boosts replace each other and
 * don't add up.
 */
#pragma once

#include "game/economy/resources/IResourceDropBoostService.h"
#include "game/economy/resources/ResourceData.h"

namespace game {

class ResourceDropBoostService final : public Object, public IResourceDropBoostService {
public:
    void RegisterBoost(const Ptr<ResourceData>& resource, int multiplier) override;
    void UnregisterBoost(const Ptr<ResourceData>& resource) override { _multipliers.erase(resource); }
    ResourceCapacity ApplyBoost(ResourceCapacity capacity) const override;

private:
    // RegisterBoost lets in only values above 1; a resource without an entry drops its plain
    // amount.
    std::unordered_map<Ptr<ResourceData>, int> _multipliers;
};

}  // namespace game
