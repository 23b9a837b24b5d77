/*
 * Answers where a resource comes from: a station recipe, picking up, a raid, or none of these. The
 * constructor reads two configurations and turns the recipes and the pickup list into lookups by
 * resource ID. The raid list stays in its configuration and is searched anew for each question.
 * GetSourceType asks the lookups first and the raids last.
 */
#include "game/home/stations/craft/ResourceSourceProvider.h"

#include "game/assets/SOLoader.h"
#include "game/home/stations/craft/CraftData.h"

namespace game {

REGISTER_TYPE(ResourceSourceConfig);

namespace {

/// What a raid gives of it. The first entry counts.
int AmountIn(const Ptr<RaidMainInfo>& raid, int resourceId) {
    const std::vector<ResourceCapacity> gains = raid->Gains();
    const auto entry = std::ranges::find_if(
        gains, [=](const ResourceCapacity& given) { return given.Data && given.Data->ID == resourceId; });
    return entry == gains.end() ? 0 : entry->Capacity;
}

}  // namespace

ResourceSourceProvider::ResourceSourceProvider(ISOLoader& loader) {
    if (const auto recipes = loader.Load<CraftRecipeConfig>(CraftRecipeConfig::ConfigKey)) {
        for (const Ptr<CraftData>& craft : recipes->Crafts) {
            if (!craft) continue;  // an empty place in the list
            const auto& [in, out] = craft->CraftSwapRequest();
            if (!in.Data || !out.Data) continue;
            // try_emplace leaves a present entry alone, so the order of the list decides between
            // recipes with the same output.
            _craftedByOutput.try_emplace(out.Data->ID, CraftRecipeInfo{in.Data, out.Data, in.Capacity, out.Capacity});
        }
    }
    _sources = loader.Load<ResourceSourceConfig>(ResourceSourceConfig::ConfigKey);
    if (_sources) {
        for (const Ptr<ResourceData>& resource : _sources->PickupOnlyResources) {
            if (resource) _pickupOnly.insert(resource->ID);
        }
    }
}

// A resource that is both crafted and found in raids counts as crafted; the raid search runs only
// when both lookups miss.
ResourceSourceType ResourceSourceProvider::GetSourceType(int resourceId) const {
    if (_craftedByOutput.contains(resourceId)) return ResourceSourceType::Crafted;
    if (_pickupOnly.contains(resourceId)) return ResourceSourceType::PickupOnly;
    return GetRaidIdsByAmount(resourceId).empty() ? ResourceSourceType::Default : ResourceSourceType::RaidLoot;
}

std::optional<CraftRecipeInfo> ResourceSourceProvider::TryGetCraftRecipe(int outputResourceId) const {
    const auto found = _craftedByOutput.find(outputResourceId);
    return found == _craftedByOutput.end() ? std::nullopt : std::optional(found->second);
}

std::vector<std::string> ResourceSourceProvider::GetRaidIdsByAmount(int resourceId) const {
    if (!_sources) return {};
    std::vector<Ptr<RaidMainInfo>> raids = _sources->RaidLootSources;
    // Null raids must go here, since the sort and the loop below read through the pointer.
    std::erase_if(raids, [=](const Ptr<RaidMainInfo>& raid) { return !raid || AmountIn(raid, resourceId) <= 0; });
    // Largest amount first, ties in the order of the configuration: amounts 5, 0, 9, 5 give the
    // third, first and fourth raid.
    std::ranges::stable_sort(raids, std::greater(),
                             [=](const Ptr<RaidMainInfo>& raid) { return AmountIn(raid, resourceId); });
    std::vector<std::string> ids;
    for (const Ptr<RaidMainInfo>& raid : raids) ids.push_back(raid->RaidId);
    return ids;
}

}  // namespace game
