#pragma once

#include "game/lootbox/LootboxType.h"

namespace game {

/// Opens chests.
class ILootboxService {
public:
    virtual ~ILootboxService() = default;
    /// Any chest, also one of the shop.
    Event<LootboxType> OnLootboxOpen;
    /// With the key of the chest's place in the world.
    Event<const std::string&> OnWorldLootboxOpen;
};

}  // namespace game
