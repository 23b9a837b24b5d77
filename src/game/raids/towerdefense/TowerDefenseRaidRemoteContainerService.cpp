#include "game/raids/towerdefense/TowerDefenseRaidRemoteContainerService.h"

#include "engine/data/DataError.h"
#include "engine/data/Json.h"
#include "engine/log/Log.h"
#include "game/publisher/PellmarkManager.h"

namespace game {

void TowerDefenseRaidRemoteContainerService::Initialize() {
    _cells.clear();
    const RemoteBalanceBlock& block = PellmarkManager::remoteConfig.Current().InGameBalance.TowerDefenseRaid;
    if (!block.IsEnabled || block.Data.empty()) return;
    try {
        // Of several entries for a raid the last one counts.
        for (const auto& cell : Json::Read<TowerDefenseRaidRemoteData>(block.Data, Json::Mode::Remote).Raids) {
            if (!cell.Id.empty()) _cells.insert_or_assign(cell.Id, cell);
        }
    } catch (const DataError& error) {
        Log::Warning(std::string("[TowerDefenseRaidRemote] Can't be read: ") + error.what());
    }
}

TowerDefenseRaidRuntimeData TowerDefenseRaidRemoteContainerService::GetData(const TowerDefenseRaidInfo& raid) const {
    TowerDefenseRaidRuntimeData data{raid.PowerToOpen, raid.EnterCost, raid.Difficulty};
    const auto found = _cells.find(raid.RaidId);
    if (found == _cells.end()) return data;
    const TowerDefenseRaidRemoteCell& cell = found->second;
    if (cell.PowerToOpen >= 0) data.PowerToOpen = cell.PowerToOpen;
    if (cell.EnterCostCapacity >= 0) data.EnterCost.Capacity = cell.EnterCostCapacity;
    if (cell.Difficulty >= 0) data.Difficulty = static_cast<TowerDefenseRaidDifficulty>(cell.Difficulty);
    return data;
}

}  // namespace game
