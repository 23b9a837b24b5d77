#pragma once

#include "engine/events/Event.h"
#include "game/Engine.h"
#include "game/lootbox/LootboxType.h"

#include <string>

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
