/*
 * Compares a price with what the player owns and passes what is lacking to the pile service, as
 * the resource itself or as the input of its recipe.
 */
#include "game/lootbox/piles/ResourcePileRequester.h"

#include "game/economy/resources/IResourcesService.h"
#include "game/loot/IResourceSourceProvider.h"

namespace game {

void ResourcePileRequester::TryPublish(const std::string& session, const std::vector<ResourceCapacity>& price,
                                       ResourcePileRequestPriority priority) {
    std::vector<ResourceCapacity> wishes;
    for (const ResourceCapacity& part : price) {
        if (!part.Data) continue;
        const int deficit = part.Capacity - _resources.GetResourceCount(part.Data);
        const ResourceCapacity wish = deficit > 0 ? WishFor(part, deficit) : ResourceCapacity();
        if (wish.Data) wishes.push_back(wish);
    }
    // Sent even when nothing is lacking: an empty list closes what this session still had open.
    _piles.RequestResources(session, wishes, priority);
}

ResourceCapacity ResourcePileRequester::WishFor(const ResourceCapacity& part, int deficit) const {
    if (part.IsAbleForRw) return {part.Data, deficit};
    if (_sources.GetSourceType(part.Data->ID) != ResourceSourceType::Crafted) return {};
    const std::optional<CraftRecipeInfo> recipe = _sources.TryGetCraftRecipe(part.Data->ID);
    if (!recipe) return {};
    if (recipe->InputAmount < 1 || recipe->OutputAmount < 1) return {recipe->Input, deficit};
    // Rounds up to whole crafts: 7 lacking at 3 a craft are (7 + 2) / 3 = 3 crafts, and with 2 of
    // the input each, 6 are wished for.
    const int64_t crafts = (int64_t{deficit} + recipe->OutputAmount - 1) / recipe->OutputAmount;
    return {recipe->Input, TruncateToInt(static_cast<double>(crafts * recipe->InputAmount))};
}

}  // namespace game
