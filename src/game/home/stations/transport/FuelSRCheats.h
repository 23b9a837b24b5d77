/*
 * Gives a debug panel readable fuel values and two ways to add fuel, all through IFuelService.
 */
#pragma once

#include "game/home/stations/IFuelService.h"

namespace game {

/// Fuel for developers.
class FuelSRCheats final : public Object {
public:
    explicit FuelSRCheats(IFuelService& fuelService);

    int CurrentFuel() const { return _fuelService.CurrentFuel(); }
    int MaxFuel() const { return _fuelService.MaxFuel(); }
    int Amount = 1;
    void AddFuel() { _fuelService.AddFuel(Amount); }
    // Asks for a whole tank; FuelRegenerationService cuts that to the room left.
    void FillToMax() { _fuelService.AddFuel(MaxFuel()); }

    REFLECT(FuelSRCheats, Amount)

private:
    IFuelService& _fuelService;
};

}  // namespace game
