/*
 * Stores, by place, the cage now standing there and how many were freed, in a single record. Both
 * changing methods save before they return; the reading ones answer with nothing or 0 for a place
 * not yet known.
 */
#include "game/gacha/cages/ApeResqueZoneSaveHandler.h"

namespace game {

std::optional<ApeResqueCageInfo> ApeResqueZoneSaveHandler::TryGetCage(int zoneId) const {
    const auto cage = std::ranges::find(_record->SpawnedUnitInfo, zoneId, &ApeResqueCageInfo::CageId);
    return cage == _record->SpawnedUnitInfo.end() ? std::nullopt : std::optional(*cage);
}

void ApeResqueZoneSaveHandler::SaveCage(const ApeResqueCageInfo& cage) {
    // A place holds one cage at most, so its former entry goes before the new one is added; a
    // lookup stops at the first match.
    std::erase_if(_record->SpawnedUnitInfo, [&](const auto& other) { return other.CageId == cage.CageId; });
    _record->SpawnedUnitInfo.push_back(cage);
    _record.Save();
}

int ApeResqueZoneSaveHandler::GetClaimedCount(int zoneId) const {
    const auto count = std::ranges::find(_record->ClaimedCountInfo, zoneId, &IntIntEntry::Key);
    return count == _record->ClaimedCountInfo.end() ? 0 : count->Value;
}

// Works without a saved cage too: the erase then finds nothing, and the count still rises,
// starting at 1 for a new place.
void ApeResqueZoneSaveHandler::AddClaimed(int zoneId) {
    std::erase_if(_record->SpawnedUnitInfo, [&](const auto& cage) { return cage.CageId == zoneId; });
    const auto count = std::ranges::find(_record->ClaimedCountInfo, zoneId, &IntIntEntry::Key);
    if (count == _record->ClaimedCountInfo.end())
        _record->ClaimedCountInfo.push_back({zoneId, 1});
    else
        ++count->Value;
    _record.Save();
}

}  // namespace game
