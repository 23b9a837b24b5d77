/*
 * Leads the records and timers of a scene's build spots to their store: the home save, the raid's
 * save while its session is the active one, or a copy in memory once a visit has ended. The store
 * is looked up at each call, so it can change while the scene is open. Callers change what
 * GetOrCreate returns and then call Persist.
 */
#include "game/turrets/buildspots/TurretBuildSpotSaveHandler.h"

#include "game/economy/timers/ITimerService.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/towerdefense/TowerDefenseRaidSaveHandler.h"

namespace game {

// In a raid

bool TowerDefenseTurretBuildSpotSaveContext::IsTowerDefenseRaidSessionActive() const {
    // The order matters: CurrentRaidInfo is followed only once she is known to be on such a raid.
    return _session.IsOnTowerDefenseRaid() && _raidSave.IsActiveSessionFor(_session.CurrentRaidInfo()->RaidId);
}
std::vector<TurretBuildSpotEntry>& TowerDefenseTurretBuildSpotSaveContext::Spots() {
    return IsTowerDefenseRaidSessionActive() ? _raidSave.Data().TurretBuildSpots : _home.Spots();
}
void TowerDefenseTurretBuildSpotSaveContext::Persist() {
    IsTowerDefenseRaidSessionActive() ? _raidSave.Save() : _home.Persist();
}
std::string TowerDefenseTurretBuildSpotSaveContext::BuildTimerId(const std::string& spotId) const {
    // Any kept session is enough here, while Spots also wants her to be on that raid. Raid "r1"
    // and spot "a" give "TurretBuildSpot_TD_r1_a".
    if (!_raidSave.HasActiveSession()) return _home.BuildTimerId(spotId);
    return "TurretBuildSpot_TD_" + _raidSave.Data().ActiveRaidId + "_" + spotId;
}

// Spots

TurretBuildSpotInfo& TurretBuildSpotSaveHandler::GetOrCreate(const std::string& spotId) {
    std::vector<TurretBuildSpotEntry>& spots = _past ? *_past : _context.Spots();
    const auto known = std::ranges::find(spots, spotId, &TurretBuildSpotEntry::Id);
    // Adding an entry may move the whole vector, which ends references from earlier calls. The new
    // record starts as Idle and isn't saved until Persist.
    return known == spots.end() ? spots.emplace_back(TurretBuildSpotEntry{spotId, {}}).Info : known->Info;
}

Ptr<ITimer> TurretBuildSpotSaveHandler::StartTimer(const std::string& spotId, TimeSpan duration) {
    return _timers.StartTimer(TimerId(spotId), duration);
}
Ptr<ITimer> TurretBuildSpotSaveHandler::TryGetTimer(const std::string& spotId) const {
    return _timers.TryGetTimer(TimerId(spotId));
}
void TurretBuildSpotSaveHandler::RemoveTimer(const std::string& spotId) {
    if (const Ptr<ITimer> timer = TryGetTimer(spotId)) _timers.RemoveTimer(timer);
}
void TurretBuildSpotSaveHandler::Persist() {
    if (!_past) _context.Persist();
}

void TurretBuildSpotSaveHandler::EndVisit(const std::vector<TurretBuildSpotEntry>& spots) {
    // Timers go first, while the context can still build their ids from the raid's. From the copy
    // on, GetOrCreate serves the copy and Persist does nothing.
    RemoveTimers(spots);
    _past = spots;
}

void TurretBuildSpotSaveHandler::RemoveTimers(const std::vector<TurretBuildSpotEntry>& spots) {
    for (const TurretBuildSpotEntry& spot : spots) RemoveTimer(spot.Id);
}

}  // namespace game
