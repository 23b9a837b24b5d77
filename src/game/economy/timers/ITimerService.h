#pragma once

#include "game/economy/timers/ITimer.h"

namespace game {

/// Keeps the game's countdowns by their names: crafts, upgrades, repairs, revivals, offers. They run on the trusted
/// clock and are saved with every change, to the second.
///
/// Whoever started a timer finds it again by its name after a restart, attaches to it anew, and removes it when it has
/// served: until then a completed timer stays.
class ITimerService {
public:
    virtual ~ITimerService() = default;

    /// Not for those that are restored.
    Event<const Ptr<ITimer>&> OnTimerStart;

    /// Takes over the durations that the remote configuration gives, once it is there.
    virtual void InitializeDurationOverrides() = 0;
    /// Replaces a timer of the same name, whose listeners hear nothing more. The remote configuration may give this
    /// name another duration, unless skipDurationOverride is set; isGlobalMultiplierApplied lets it scale the given
    /// one. Throws std::invalid_argument for a blank name.
    virtual Ptr<ITimer> StartTimer(std::string_view id, TimeSpan duration, bool isGlobalMultiplierApplied = false,
                                   bool skipDurationOverride = false) = 0;

    // These act on the present timer of that name, and do nothing if there is none.

    /// The end comes earlier by this, or later for a negative time. A timer that is over by it completes with the next
    /// tick.
    virtual void SkipTime(const Ptr<ITimer>& timer, TimeSpan time) = 0;
    /// Its callbacks run inside the call.
    virtual void CompleteTimer(const Ptr<ITimer>& timer) = 0;
    virtual void RemoveTimer(const Ptr<ITimer>& timer) = 0;

    virtual void Load() = 0;
    /// None if there is no such timer.
    virtual Ptr<ITimer> TryGetTimer(std::string_view id) const = 0;
    /// The remote duration for this name, for those who count it per unit.
    virtual std::optional<TimeSpan> TryGetDurationOverride(std::string_view id) const = 0;
};

}  // namespace game
