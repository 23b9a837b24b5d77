/*
 * Finds a boss's entry in the saved record by its id, adds one at the first save, and saves the
 * record with every change.
 */
#include "game/entities/enemies/bosses/BossZoneSaveHandler.h"

namespace game {

BossZoneState BossZoneSaveHandler::GetZoneState(int bossId) const {
    const auto entry = std::ranges::find(_record->BossZoneStateIds, bossId, &BossZoneEntry::BossId);
    if (entry == _record->BossZoneStateIds.end()) return BossZoneState::Undiscovered;
    // A stored number beyond the known states becomes the nearest of them, so callers get one they
    // can handle.
    return std::clamp(entry->StateId, BossZoneState::Undiscovered, BossZoneState::Done);
}

void BossZoneSaveHandler::SaveZoneState(int bossId, BossZoneState state) {
    auto entry = std::ranges::find(_record->BossZoneStateIds, bossId, &BossZoneEntry::BossId);
    if (entry == _record->BossZoneStateIds.end()) {
        entry = _record->BossZoneStateIds.insert(entry, {.BossId = bossId});
    }
    entry->StateId = state;
    _record->Version = 1;
    _record.Save();
}

}  // namespace game
