#pragma once

#include "engine/events/Event.h"
#include "game/Engine.h"

#include <string>

namespace game {

/// Opens chests.
class ILootboxService {
public:
    virtual ~ILootboxService() = default;
    /// With the key of the chest's place in the world.
    Event<const std::string&> OnWorldLootboxOpen;
};

}  // namespace game
