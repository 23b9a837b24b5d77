#pragma once

#include "game/home/repairs/IRepairableSaveHandler.h"

namespace game {

/// Who waits in a rescue cage, and what it costs to open it.
struct ApeRescueCageInfo {
    std::string UnitId;
    std::vector<ResourceLeftEntry> Resources;
    int CardCount = 0;
    int CageId = 0;  // of its place
    REFLECT(ApeRescueCageInfo, UnitId, Resources, CardCount, CageId)
};

}  // namespace game
