/*
 * Lays values from the remote balance over a raid's own data. Initialize reads the table into a
 * map by raid id, and GetData starts from the raid's asset and replaces only what its cell sets.
 */
#include "game/raids/towerdefense/TowerDefenseRaidRemoteContainerService.h"

#include "game/publisher/PublisherRemoteUtility.h"

namespace game {

void TowerDefenseRaidRemoteContainerService::Initialize() {
    // A repeated call starts afresh, so raids that left the table lose their old values.
    _cells.clear();
    const auto table = PublisherRemoteUtility::GetBalance<TowerDefenseRaidRemoteData>(
        &InGameBalanceContainer::TowerDefenseRaid, "TowerDefenseRaid");
    // Of several entries for a raid the last one counts.
    for (const TowerDefenseRaidRemoteCell& cell : table.Raids) {
        if (!cell.Id.empty()) _cells.insert_or_assign(cell.Id, cell);
    }
}

TowerDefenseRaidRuntimeData TowerDefenseRaidRemoteContainerService::GetData(const TowerDefenseRaidInfo& raid) const {
    TowerDefenseRaidRuntimeData data{raid.PowerToOpen, raid.EnterCost, raid.Difficulty};
    const auto found = _cells.find(raid.RaidId);
    if (found == _cells.end()) return data;
    const TowerDefenseRaidRemoteCell& cell = found->second;
    // 0 is a real value: a cell with PowerToOpen 0 and EnterCostCapacity -1 gives power 0 and
    // keeps the asset's cost.
    if (cell.PowerToOpen >= 0) data.PowerToOpen = cell.PowerToOpen;
    if (cell.EnterCostCapacity >= 0) data.EnterCost.Capacity = cell.EnterCostCapacity;
    if (cell.Difficulty >= 0) data.Difficulty = static_cast<TowerDefenseRaidDifficulty>(cell.Difficulty);
    return data;
}

}  // namespace game
