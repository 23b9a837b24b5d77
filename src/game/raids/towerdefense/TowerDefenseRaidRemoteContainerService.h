#pragma once

#include "game/raids/towerdefense/ITowerDefenseRaidRemoteContainer.h"

namespace game {

/// What the remote balance changes about one raid. Values below 0 change nothing.
struct TowerDefenseRaidRemoteCell {
    std::string Id;
    int PowerToOpen = -1;
    int EnterCostCapacity = -1;
    int Difficulty = -1;
    REFLECT(TowerDefenseRaidRemoteCell, Id, PowerToOpen, EnterCostCapacity, Difficulty)
};
struct TowerDefenseRaidRemoteData {
    std::vector<TowerDefenseRaidRemoteCell> Raids;
    REFLECT(TowerDefenseRaidRemoteData, Raids)
};

class TowerDefenseRaidRemoteContainerService final : public Object, public ITowerDefenseRaidRemoteContainer {
public:
    void Initialize() override;
    TowerDefenseRaidRuntimeData GetData(const TowerDefenseRaidInfo& raid) const override;

private:
    std::unordered_map<std::string, TowerDefenseRaidRemoteCell> _cells;  // by the raid's id
};

}  // namespace game
