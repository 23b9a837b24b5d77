#pragma once

#include "game/raids/towerdefense/TowerDefenseRaidInfo.h"

namespace game {

/// A raid's values as they count in this run.
struct TowerDefenseRaidRuntimeData {
    int PowerToOpen = 0;
    ResourceCapacity EnterCost;
    TowerDefenseRaidDifficulty Difficulty = TowerDefenseRaidDifficulty::Easy;
};

class ITowerDefenseRaidRemoteContainer {
public:
    virtual ~ITowerDefenseRaidRemoteContainer() = default;
    /// Once the remote balance is there.
    virtual void Initialize() = 0;
    virtual TowerDefenseRaidRuntimeData GetData(const TowerDefenseRaidInfo& raid) const = 0;
};

}  // namespace game
