#pragma once

#include "game/loot/IResourceSourceProvider.h"
#include "game/raids/RaidMainInfo.h"

namespace game {

/// Where resources come from that no station makes.
class ResourceSourceConfig final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "Configs/ResourceSourceConfig";
    std::vector<Ptr<ResourceData>> PickupOnlyResources;
    std::vector<Ptr<RaidMainInfo>> RaidLootSources;
    REFLECT(ResourceSourceConfig, PickupOnlyResources, RaidLootSources)
};

/// Of several recipes for a resource the first one counts.
class ResourceSourceProvider final : public Object, public IResourceSourceProvider {
public:
    explicit ResourceSourceProvider(ISOLoader& loader);

    ResourceSourceType GetSourceType(int resourceId) const override;
    std::optional<CraftRecipeInfo> TryGetCraftRecipe(int outputResourceId) const override;
    std::vector<std::string> GetRaidIdsByAmount(int resourceId) const override;

private:
    std::unordered_map<int, CraftRecipeInfo> _craftedByOutput;
    std::unordered_set<int> _pickupOnly;
    Ptr<ResourceSourceConfig> _sources;
};

}  // namespace game
