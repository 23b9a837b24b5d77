#pragma once

namespace game {

/// When an advert may interrupt the player: not soon after the start, after the last one, or after a video that she
/// watched. In game time, as the configuration says at the moment of the question.
class InterstitialTimes {
public:
    InterstitialTimes();
    bool IsDue() const;

    /// Counts it. From now on the times between adverts matter, not the one since the start. One for another game of
    /// the house doesn't end the longer peace of a new install.
    void Begin(bool isOther);
    void Restart() { _lastInterstitial = Clock::Now(ClockKind::Game); }
    void RestartVideo() { _lastRewarded = Clock::Now(ClockKind::Game); }
    void EndVideo();

private:
    int SecondsBetween() const;

    double _start;
    double _lastInterstitial;
    double _lastRewarded;
    int _count = 0;
    bool _isStartOver = false;
};

}  // namespace game
