#pragma once

#include "game/lootbox/LootboxDrop.h"
#include "game/lootbox/LootboxType.h"

namespace game {

struct LootboxAnalytics {
    /// A chest, and each thing out of it. Those in the world have no shop drop.
    static void TrackOpen(const std::string& shopDropID, const std::string& dropID, LootboxOpenContext context,
                          const LootboxDrop& drop);
};

}  // namespace game
