#pragma once

#include "engine/time/Stopwatch.h"
#include "game/economy/ITimeProvider.h"

namespace game {

/// Taken once at the start, from the publisher's server if its time is known by then, else from the device, and counted
/// on from there: changing the device's clock finishes no timer.
class StartupSyncedTimeProvider final : public Object, public ITimeProvider {
public:
    StartupSyncedTimeProvider();
    DateTime UtcNow() const override { return _baseUtc + _sw.Elapsed(); }

private:
    Stopwatch _sw;
    DateTime _baseUtc;
};

}  // namespace game
