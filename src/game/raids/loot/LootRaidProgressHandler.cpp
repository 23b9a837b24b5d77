/*
 * Holds the state of one visit: its raid, how often that was won before, and whether the visit is
 * done and counted. RaidDone has to come before CountSuccess, which does nothing otherwise.
 * LeaveRaid counts what can be counted and then unloads the raid.
 */
#include "game/raids/loot/LootRaidProgressHandler.h"

#include "game/publisher/PublisherLink.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/loot/ILootRaidService.h"
#include "game/raids/loot/LootRaidResourceTracker.h"

namespace game {

LootRaidProgressHandler::LootRaidProgressHandler(RaidSessionController& session, ILootRaidService& raids,
                                                 LootRaidResourceTracker& haul)
    : _session(session), _raids(raids), _haul(haul), _raid(Cast<LootRaidInfo>(session.CurrentRaidInfo())) {
    if (!_raid) return;
    _visitIndex = raids.CompletedCountById(_raid->RaidId);
    _taskType = _raid->GetCurrentTaskType(raids);
}

void LootRaidProgressHandler::RaidDone() {
    _isDone = true;
    _haul.MarkWon(*_raid);
}

void LootRaidProgressHandler::CountSuccess() {
    // The order of the tests matters: the exchange runs only for a finished raid, so leaving early
    // doesn't use up the one count.
    if (!_isDone || std::exchange(_isCounted, true)) return;
    _raids.MarkRaidCompleted(_raid->RaidId);
    PublisherLink::RaidCompleted(_raid->RaidId);
}

void LootRaidProgressHandler::LeaveRaid() {
    CountSuccess();
    _session.UnloadCurrentRaid();
}

}  // namespace game
