#pragma once

#include "game/economy/resources/ResourceData.h"

namespace game {

/// How a resource is obtained.
enum class ResourceSourceType { Default = 0, Crafted = 1, PickupOnly = 2, RaidLoot = 3 };

struct CraftRecipeInfo {
    Ptr<ResourceData> Input;
    Ptr<ResourceData> Output;
    int InputAmount = 0;
    int OutputAmount = 0;
};

class IResourceSourceProvider {
public:
    virtual ~IResourceSourceProvider() = default;
    virtual ResourceSourceType GetSourceType(int resourceId) const = 0;
    virtual std::optional<CraftRecipeInfo> TryGetCraftRecipe(int outputResourceId) const = 0;
    /// The one that gives most of it first. Empty if none does.
    virtual std::vector<std::string> GetRaidIdsByAmount(int resourceId) const = 0;
};

}  // namespace game
