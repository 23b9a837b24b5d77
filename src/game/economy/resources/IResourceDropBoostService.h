#pragma once

#include "game/economy/resources/ResourceData.h"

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

}  // namespace game
