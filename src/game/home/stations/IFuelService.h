#pragma once

#include "game/economy/resources/ResourceData.h"

namespace game {

/// The transport's fuel: a resource of the store that fills up by itself to a maximum, also while the game is closed.
class IFuelService {
public:
    virtual ~IFuelService() = default;

    /// From then on it fills up. The transport calls this, and tells later changes with FuelStatsChangedMessage.
    virtual void Initialize(int maxFuel, int refuelIntervalSeconds) = 0;

    virtual Ptr<ResourceData> FuelResource() const = 0;
    virtual int CurrentFuel() const = 0;
    /// Rewards may go beyond it.
    virtual int MaxFuel() const = 0;
    /// Seconds for each unit.
    virtual int RegenIntervalSeconds() const = 0;
    /// Some of it is missing, and on its way.
    virtual bool IsTimerVisible() const = 0;

    /// False, and nothing is taken, when there is less.
    virtual bool TryConsumeFuel(int amount) = 0;
    /// As much as fits into the tank.
    virtual void AddFuel(int amount) = 0;
    /// After changes that the store kept silent about.
    virtual void UpdateCurrentValue() = 0;

    // What the player bought. Nobody keeps it here: whoever sells it says so at each start, before Initialize, which
    // counts what has filled up while the game was closed.

    virtual int AdditionalPurchasedMaxFuel() const = 0;
    /// All of it, not what is new.
    virtual void SetAdditionalPurchasedMaxFuel(int amount) = 0;
    /// Twice as fast.
    virtual void SetPurchasedRegenBoostActive(bool isActive) = 0;

    Event<> OnFuelChanged;        // how much there is, or fits in
    Event<TimeSpan> OnTimerTick;  // until the next one
    Event<bool> OnTimerVisibilityChanged;
};

}  // namespace game
