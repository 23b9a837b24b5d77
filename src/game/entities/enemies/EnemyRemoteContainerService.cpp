/*
 * Indexes the remote rows by enemy id at initialization, then lays the matching row over a record
 * whenever one is asked for.
 */
#include "game/entities/enemies/EnemyRemoteContainerService.h"

#include "game/entities/enemies/EnemyData.h"

namespace game {

void EnemyRemoteContainerService::Initialize() {
    _cellMap.clear();
    if (!_remoteProvider) return;
    for (const EnemyRemoteCell& cell : _remoteProvider->GetRemoteData()) {
        // An id that is already there is left alone by emplace, so its first row wins; rows
        // without an id are skipped silently.
        if (cell.Id.empty() || _cellMap.emplace(cell.Id, cell).second) continue;
        Log::Error("[EnemyRemote] Duplicate enemy Id '" + cell.Id +
                   "' in remote data — first entry kept, duplicates ignored. Every enemy Id must be unique.");
    }
}

Ptr<IEnemyData> EnemyRemoteContainerService::GetData(const Ptr<EnemyData>& data) const {
    if (!data) return {};
    const auto cell = _cellMap.find(data->Id);
    if (cell == _cellMap.end()) return data;
    return data->WithRemote(cell->second);
}

}  // namespace game
