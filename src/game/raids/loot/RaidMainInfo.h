#pragma once

#include "game/economy/resources/ResourceData.h"

#include <string>

namespace game {

/// A raid, and what it gives.
class RaidMainInfo final : public Asset {
public:
    std::string RaidId;
    std::vector<ResourceCapacity> Resources;
    REFLECT(RaidMainInfo, RaidId, Resources)
};

}  // namespace game
