/*
 * Keeps two lists in one saved record, both looked up by place: the cage standing there and the
 * number freed. SaveCage and AddClaimed write the record at once, and a place without an entry
 * reads as no cage or a count of 0.
 */
#include "game/gacha/cages/ApeRescueZoneSaveHandler.h"

namespace game {

std::optional<ApeRescueCageInfo> ApeRescueZoneSaveHandler::TryGetCage(int zoneId) const {
    const auto cage = std::ranges::find(_record->SpawnedUnitInfo, zoneId, &ApeRescueCageInfo::CageId);
    return cage == _record->SpawnedUnitInfo.end() ? std::nullopt : std::optional(*cage);
}

void ApeRescueZoneSaveHandler::SaveCage(const ApeRescueCageInfo& cage) {
    // Removing the old entry first keeps one cage per place; TryGetCage returns the first match
    // and would otherwise find the outdated one.
    std::erase_if(_record->SpawnedUnitInfo, [&](const auto& other) { return other.CageId == cage.CageId; });
    _record->SpawnedUnitInfo.push_back(cage);
    _record.Save();
}

int ApeRescueZoneSaveHandler::GetClaimedCount(int zoneId) const {
    const auto count = std::ranges::find(_record->ClaimedCountInfo, zoneId, &IntIntEntry::Key);
    return count == _record->ClaimedCountInfo.end() ? 0 : count->Value;
}

// Emptying the place and raising its count go into a single save, so the stored record doesn't
// show one without the other.
void ApeRescueZoneSaveHandler::AddClaimed(int zoneId) {
    std::erase_if(_record->SpawnedUnitInfo, [&](const auto& cage) { return cage.CageId == zoneId; });
    const auto count = std::ranges::find(_record->ClaimedCountInfo, zoneId, &IntIntEntry::Key);
    if (count == _record->ClaimedCountInfo.end())
        _record->ClaimedCountInfo.push_back({zoneId, 1});
    else
        ++count->Value;
    _record.Save();
}

}  // namespace game
