#pragma once

#include "game/economy/resources/ResourceData.h"

#include <unordered_map>

namespace game {

/// Multiplies what the world drops of a resource.
class IResourceDropBoostService {
public:
    virtual ~IResourceDropBoostService() = default;
    /// Replaces an earlier one. A multiplier below 2 boosts nothing and isn't taken.
    virtual void RegisterBoost(const Ptr<ResourceData>& resource, int multiplier) = 0;
    virtual void UnregisterBoost(const Ptr<ResourceData>& resource) = 0;
    /// Every drop goes through here.
    virtual ResourceCapacity ApplyBoost(ResourceCapacity capacity) const = 0;
};

class ResourceDropBoostService final : public Object, public IResourceDropBoostService {
public:
    void RegisterBoost(const Ptr<ResourceData>& resource, int multiplier) override;
    void UnregisterBoost(const Ptr<ResourceData>& resource) override { _multipliers.erase(resource); }
    ResourceCapacity ApplyBoost(ResourceCapacity capacity) const override;

private:
    std::unordered_map<Ptr<ResourceData>, int> _multipliers;
};

}  // namespace game
