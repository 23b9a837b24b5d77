/*
 * Offers the fuel values and actions to the debug panel and reports both values as changed
 * whenever the fuel service signals a change.
 */
#include "game/home/stations/transport/FuelSRCheats.h"

#include "engine/debug/DebugPanel.h"

namespace game {

PROPERTY(FuelSRCheats, CurrentFuel);
PROPERTY(FuelSRCheats, MaxFuel);
CALLABLE(FuelSRCheats, AddFuel, FillToMax);

FuelSRCheats::FuelSRCheats(IFuelService& fuelService) : _fuelService(fuelService) {
    _fuelService.OnFuelChanged.Add(Bind(this, [this] {
        DebugPanel::ValueChanged(this, "CurrentFuel");
        DebugPanel::ValueChanged(this, "MaxFuel");
    }));
}

}  // namespace game
