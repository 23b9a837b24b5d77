#pragma once

#include "game/core/ReactiveField.h"

namespace game {

/// The publisher's time, for deadlines that the player's clock must not move: offers, daily limits. Between two answers
/// of the server the device's clock counts on from the last one; before the first it stands alone.
///
/// Countdowns of the game itself run on another clock: see ITimerService.
class IServerTimeService {
public:
    virtual ~IServerTimeService() = default;

    /// UTC; never waits.
    virtual DateTime CurrentInterpolatedServerTime() const = 0;
    virtual IReactiveField<bool>& IsInitialized() = 0;
    /// Whether the server confirmed the time lately. Told only when it changes.
    virtual IReactiveField<bool>& IsTimerValid() = 0;
    virtual IReactiveField<DateTime>& OnServerTimeUpdated() = 0;
    /// Asks the server, unless it was asked within the last half second.
    virtual Task<DateTime> UpdateServerTime() = 0;
    virtual void Initialize() = 0;

    // For testers: only the device's clock counts, or answers are ahead of the time.

    virtual void SwitchToLocal() = 0;
    virtual void SwitchToServer() = 0;
    virtual void AddOneHour() = 0;
    virtual void AddOneDay() = 0;
    virtual void AddOneMinute() = 0;
};

}  // namespace game
