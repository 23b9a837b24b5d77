#pragma once

#include "engine/events/Event.h"
#include "engine/time/TimeSpan.h"
#include "game/Engine.h"

namespace game {

/// The transport's fuel, which fills up by itself.
class IFuelService {
public:
    virtual ~IFuelService() = default;
    virtual int CurrentFuel() const = 0;
    /// Some of it is missing, and on its way.
    virtual bool IsTimerVisible() const = 0;

    Event<> OnFuelChanged;
    Event<TimeSpan> OnTimerTick;  // until the next one
    Event<bool> OnTimerVisibilityChanged;
};

}  // namespace game
