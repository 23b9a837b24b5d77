/*
 * Changes the map's saved record, and writes it only when a value really is a new one. The setters
 * compare first and then go through Save, which stamps the current version. The first visit and
 * the state of a raid also ask the save service to save soon; the button and the camera leave that
 * out.
 */
#include "game/raids/map/RaidMapSaveHandler.h"

namespace game {

void RaidMapSaveHandler::Save() {
    _record->Version = RaidMapSaveData::CurrentVersion;
    _record.Save();
}

void RaidMapSaveHandler::SetFutureButtonUnlocked() {
    if (std::exchange(_record->IsFutureButtonUnlocked, true)) return;
    Save();
}

void RaidMapSaveHandler::SetFirstVisitCompleted() {
    if (std::exchange(_record->HasCompletedPlanetSelection, true)) return;
    Save();
    _saveService.SaveSoon();
}

std::optional<Vector3> RaidMapSaveHandler::TryGetSavedCameraTargetPosition() const {
    if (!_record->HasSavedCameraTargetPosition) return {};
    return _record->SavedCameraTargetPosition;
}

void RaidMapSaveHandler::SaveCameraTargetPosition(Vector3 position) {
    // Without a saved position the left side is empty and equals no position, so even the first
    // zero vector is stored.
    if (TryGetSavedCameraTargetPosition() == position) return;
    _record->HasSavedCameraTargetPosition = true;
    _record->SavedCameraTargetPosition = position;
    Save();
}

RaidMapRaidState RaidMapSaveHandler::GetVisualizedState(std::string_view raidId) const {
    const auto& entries = _record->PointVisualStates;
    const auto entry = std::ranges::find(entries, raidId, &RaidMapPointVisualStateEntry::RaidId);
    return entry == entries.end() ? RaidMapRaidState::Locked : entry->VisualizedState;
}

void RaidMapSaveHandler::SaveVisualizedState(const std::string& raidId, RaidMapRaidState state) {
    // Locked is also the answer for an unknown raid, so it needs no entry. An entry that says
    // Opened stays when Locked comes.
    if (state == RaidMapRaidState::Locked || raidId.empty() || GetVisualizedState(raidId) == state) return;
    auto& entries = _record->PointVisualStates;
    const auto entry = std::ranges::find(entries, raidId, &RaidMapPointVisualStateEntry::RaidId);
    if (entry == entries.end()) {
        entries.push_back({raidId, state});
    } else {
        entry->VisualizedState = state;
    }
    Save();
    _saveService.SaveSoon();
}

}  // namespace game
