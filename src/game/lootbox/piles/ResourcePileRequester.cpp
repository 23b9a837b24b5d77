#include "game/lootbox/piles/ResourcePileRequester.h"

#include "game/economy/resources/IResourcesService.h"
#include "game/loot/IResourceSourceProvider.h"

namespace game {

void ResourcePileRequester::TryPublish(const std::string& session, const std::vector<ResourceCapacity>& price,
                                       ResourcePileRequestPriority priority) {
    const std::unordered_map<int, int> before = std::exchange(_asked[session], {});
    for (const ResourceCapacity& part : price) {
        if (!part.Data) continue;
        const int deficit = part.Capacity - _resources.GetResourceCount(part.Data);
        const ResourceCapacity wish = deficit > 0 ? WishFor(part, deficit) : ResourceCapacity();
        if (!wish.Data) continue;
        const auto asked = before.find(part.Data->ID);
        // What she has got and spent elsewhere is asked for anew.
        const int already = asked == before.end() || !_piles.IsRequested(wish.Data) ? 0 : asked->second;
        _piles.RequestResource(wish.Data, wish.Capacity - already, priority);
        _asked[session][part.Data->ID] = std::max(wish.Capacity, already);
    }
    if (_asked[session].empty()) _asked.erase(session);
}

ResourceCapacity ResourcePileRequester::WishFor(const ResourceCapacity& part, int deficit) const {
    if (part.IsAbleForRw) return {part.Data, deficit};
    if (_sources.GetSourceType(part.Data->ID) != ResourceSourceType::Crafted) return {};
    const std::optional<CraftRecipeInfo> recipe = _sources.TryGetCraftRecipe(part.Data->ID);
    if (!recipe) return {};
    if (recipe->InputAmount < 1 || recipe->OutputAmount < 1) return {recipe->Input, deficit};
    const int64_t crafts = (int64_t{deficit} + recipe->OutputAmount - 1) / recipe->OutputAmount;
    return {recipe->Input, TruncateToInt(static_cast<double>(crafts * recipe->InputAmount))};
}

}  // namespace game
