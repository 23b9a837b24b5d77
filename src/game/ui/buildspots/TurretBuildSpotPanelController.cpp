/*
 * Shows one shared panel for whichever turret spot the player has entered, with an order to build
 * or to upgrade. Present() turns the spot's data into one of the two and remembers the spot, the
 * orders go back to that spot, and Hide() forgets it. Follow() keeps the panel at the spot's
 * anchor while it is tracked.
 */
#include "game/ui/buildspots/TurretBuildSpotPanelController.h"

#include "game/turrets/buildspots/IBuildSpotProgressionOwner.h"
#include "game/ui/buildspots/BuildSpotUpgradeView.h"
#include "game/ui/panels/StationPlace.h"
#include "game/ui/stations/PricedOrder.h"

namespace game {

DEFINE_REFLECTION(TurretBuildSpotPanelController, NoBase, _place, _build, _upgrade, _level)
REGISTER_TYPE(TurretBuildSpotPanelController);

void TurretBuildSpotPanelController::OnWake() {
    using Events = TurretBuildSpotEvents;
    _subscriptions.Hear<Events::OnSpotEntered>(
        Bind(this, [this](const Events::OnSpotEntered& event) { Present(event.PanelData); }));
    _subscriptions.Hear<Events::OnSpotExited>(Bind(this, [this](const Events::OnSpotExited& event) {
        // When the next spot is entered before the last one is left, the late exit must not close
        // the new panel.
        if (event.SpotId == _spotId) Hide();
    }));
    // The spot takes the panel away by itself while she chooses, and once something is under way.
    _build->OnOrdered.Add(Bind(this, [this] {
        if (_spot) _spot->StartBuild();
    }));
    _upgrade->OnOrdered.Add(Bind(this, [this] {
        if (_spot) _spot->StartUpgrade();
    }));
}

void TurretBuildSpotPanelController::Present(const TurretBuildSpotPanelData& data) {
    const bool isBuilt = data.State == TurretBuildSpotState::Built;
    // Only an empty or a finished spot with a price has something to order. In the other states
    // work is under way or waits to be claimed.
    const bool isOffer = (isBuilt || data.State == TurretBuildSpotState::Idle) && !data.Resources.empty();
    if (!isOffer || !data.SpotController) {
        // News of another spot leaves the panel as it is.
        if (data.SpotId == _spotId) Hide();
        return;
    }
    _spot = data.SpotController;
    _spotId = data.SpotId;
    _place->Owner().SetActive(true);
    _build->Owner().SetActive(!isBuilt);
    _level->Owner().SetActive(isBuilt);
    if (isBuilt) _level->Show(data);
    (isBuilt ? _upgrade : _build)->Show(_spotId, data.Resources);
    _place->JumpBeside();
    // When the panel passes from spot to spot, the running tracking is kept, as Follow() reads
    // _spot each time.
    if (!_positioner.IsTracking()) _positioner.Start(Bind<&TurretBuildSpotPanelController::Follow>(this));
}

void TurretBuildSpotPanelController::Hide() {
    _spot = {};
    _spotId.clear();
    _positioner.Stop();
    _place->Owner().SetActive(false);
}

void TurretBuildSpotPanelController::Follow() {
    // A lost spot gives an empty anchor, and so ends in Hide() like a lost anchor does.
    const Ref<Transform> anchor = _spot ? _spot->UiAnchor() : Ref<Transform>();
    anchor ? _place->Follow(anchor->Position()) : Hide();  // the spot may go with its zone
}

}  // namespace game
