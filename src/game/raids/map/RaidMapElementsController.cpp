/*
 * Gathers the raid points below it, links them and passes the map's calls on to each. Refresh,
 * RevealPendingChanges and OpenAllRaids run InitializeIfNeeded first, so the map may begin with
 * any of them. Changes come out in two steps: Refresh notes them, then RevealPendingChanges lets
 * them be seen.
 */
#include "game/raids/map/RaidMapElementsController.h"

#include "game/core/ICheatService.h"
#include "game/raids/map/RaidMapRaidPoint.h"

namespace game {

REGISTER_TYPE(RaidMapElementsController);
CALLABLE(RaidMapElementsController, OpenAllRaids);

void RaidMapElementsController::InitializeIfNeeded() {
    if (!_raidPoints.empty()) return;
    // Inactive ones count too: once the list is filled it isn't gathered again, so a point missed
    // here would stay unknown.
    _raidPoints = Owner().GetAllBelow<RaidMapRaidPoint>(Inactive::Include);
    // Each must know what opens it before any of them looks at that.
    for (const Ref<RaidMapRaidPoint>& point : _raidPoints) {
        for (const RaidMapConnector& connector : point->Connectors()) {
            if (connector.ToRaid) connector.ToRaid->RegisterUnlockDependency(point);
        }
    }
    for (const Ref<RaidMapRaidPoint>& point : _raidPoints) point->RefreshState();
    // Comes last, so that the registry gets points whose state is resolved.
    for (const Ref<RaidMapRaidPoint>& point : _raidPoints) point->Initialize();
    if (_cheats) _cheats->RegisterDebugObject(Ref<Object>(this));
}

void RaidMapElementsController::OnDestroy() {
    if (_cheats) _cheats->UnregisterDebugObject(Ref<Object>(this));
}

void RaidMapElementsController::Refresh() {
    InitializeIfNeeded();
    for (const Ref<RaidMapRaidPoint>& point : _raidPoints) {
        if (point) point->RefreshState();
    }
}

void RaidMapElementsController::RevealPendingChanges() {
    InitializeIfNeeded();
    for (const Ref<RaidMapRaidPoint>& point : _raidPoints) {
        if (point) point->AllowReveal();
    }
}

void RaidMapElementsController::OpenAllRaids() {
    InitializeIfNeeded();
    for (const Ref<RaidMapRaidPoint>& point : _raidPoints) {
        // Each is forced by itself, since a raid opens those behind it by being won, not by being
        // open.
        if (point) point->ForceOpen();
    }
}

}  // namespace game
