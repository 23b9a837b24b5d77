#pragma once

#include "game/economy/resources/ResourceData.h"

namespace game {

/// What a raid gave, and may be more than the trunk holds.
struct RaidLoot {
    std::vector<ResourceCapacity> Resources;
    std::vector<Ptr<ResourceData>> Priority;  // what fills the trunk first
    /// At the claim, in one change of the store with what she gets.
    Delegate<void()> OnClaim;
};

/// Lets her choose what fits the trunk of her ship. Only that is hers, as soon as she claims it.
class IRaidLootExtractionService {
public:
    virtual ~IRaidLootExtractionService() = default;
    /// Until then nothing else may be bought that ends here.
    virtual bool IsOpen() const = 0;
    /// Ends when all has flown to its counters and the panel is gone. Works while the game waits.
    virtual Task<> OpenAsync(RaidLoot loot) = 0;
};

}  // namespace game
