/*
 * Tells where a resource comes from: a craft recipe, pickup alone, or neither of them. The
 * constructor reads both configurations once into lookups keyed by resource ID; the queries look
 * nowhere else, so they see nothing of a later change.
 */
#include "game/base/stations/craft/ResourceSourceProvider.h"

#include "engine/data/TypeRegistry.h"
#include "game/assets/SOLoader.h"
#include "game/base/stations/craft/CraftData.h"

namespace game {

REGISTER_TYPE(ResourceSourceConfig);

ResourceSourceProvider::ResourceSourceProvider(ISOLoader& loader) {
    if (const auto recipes = loader.Load<CraftRecipeConfig>(CraftRecipeConfig::ConfigKey)) {
        for (const Ptr<CraftData>& craft : recipes->Crafts) {
            const auto& [in, out] = craft->CraftSwapRequest();
            if (!in.Data || !out.Data) continue;
            // The first recipe for an output wins: if two crafts yield resource 7, try_emplace
            // leaves the later one out.
            _craftedByOutput.try_emplace(out.Data->ID, CraftRecipeInfo{in.Data, out.Data, in.Capacity, out.Capacity});
        }
    }
    if (const auto sources = loader.Load<ResourceSourceConfig>(ResourceSourceConfig::ConfigKey)) {
        for (const Ptr<ResourceData>& resource : sources->PickupOnlyResources) _pickupOnly.insert(resource->ID);
    }
}

ResourceSourceType ResourceSourceProvider::GetSourceType(int resourceId) const {
    // Asked first, so a resource in both lookups counts as crafted.
    if (_craftedByOutput.contains(resourceId)) return ResourceSourceType::Crafted;
    if (_pickupOnly.contains(resourceId)) return ResourceSourceType::PickupOnly;
    return ResourceSourceType::Default;
}

std::optional<CraftRecipeInfo> ResourceSourceProvider::TryGetCraftRecipe(int outputResourceId) const {
    const auto found = _craftedByOutput.find(outputResourceId);
    return found == _craftedByOutput.end() ? std::nullopt : std::optional(found->second);
}

}  // namespace game
