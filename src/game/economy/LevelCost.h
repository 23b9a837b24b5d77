#pragma once

#include "game/economy/resources/ResourceData.h"
#include "game/economy/timers/TimeDuration.h"

namespace game {

/// What the next level of something costs, and how long it takes.
struct LevelCost {
    std::vector<ResourceCapacity> Resources;
    TimeDuration Time;
    REFLECT(LevelCost, Resources, Time)
};

}  // namespace game
