#pragma once

#include "game/base/loot/ResourceLeftSaveData.h"

namespace game {

/// Who waits in a rescue cage, and what it costs to open it.
struct ApeResqueCageInfo {
    std::string UnitId;
    std::vector<ResourceLeftSaveData> Resources;
    int CardCount = 0;
    REFLECT(ApeResqueCageInfo, UnitId, Resources, CardCount)
};

}  // namespace game
