#pragma once

namespace game {

/// What the player skips of a timer.
struct TimerSkipRule {
    std::string Placement;         // of the video
    int MaxFreeSeconds = 0;        // left, for which no video is asked
    bool IsFreeSkipWhole = false;  // else it takes off as much as a video
};

/// What the AdsSkipButton on a timer's panel does. Who has bought the skip ends the timer with it.
void SkipTimer(ITimerService& timers, const Ptr<ITimer>& timer, const TimerSkipRule& rule);

}  // namespace game
