#pragma once

namespace game {

/// Another duration for a named timer, given by the remote configuration.
struct TimerBundleSet {
    std::string TimerId;
    int Duration = 0;  // seconds
    REFLECT(TimerBundleSet, TimerId, Duration)
};

}  // namespace game
