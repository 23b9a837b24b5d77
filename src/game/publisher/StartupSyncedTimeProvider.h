#pragma once

#include "engine/time/Stopwatch.h"
#include "game/economy/timers/ITimeProvider.h"

namespace game {

class IServerTimeSource;

/// Taken once at the start, from the publisher's server or, where that gives no answer, from the device, and counted on
/// from there: changing the device's clock finishes no timer.
class StartupSyncedTimeProvider final : public Object, public ITimeProvider {
public:
    StartupSyncedTimeProvider() { _sw.Start(); }
    /// Before the first timer is read.
    Task<> Sync(Ref<IServerTimeSource> server);
    DateTime UtcNow() const override { return _baseUtc + _sw.Elapsed(); }

private:
    Stopwatch _sw;
    DateTime _baseUtc = DateTime::UtcNow();
};

}  // namespace game
