#pragma once

#include "game/economy/resources/ResourceData.h"
#include "game/inventory/InventoryItem.h"

namespace game {

struct ResourceReward {
    Ptr<ResourceData> Data;
    int ResourceCount = 0;
};

/// What was in one chest. The player has it already.
struct LootboxDrop {
    std::vector<Ref<IInventoryItem>> Items;
    std::vector<ResourceReward> Resources;
};

}  // namespace game
