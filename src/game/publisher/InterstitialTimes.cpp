/*
 * Decides when the next interstitial may come, by the game clock and the remote settings. Until
 * the start phase is over only the time since the start counts; then the gaps since the last
 * interstitial and the last rewarded video must both have passed.
 */
#include "game/publisher/InterstitialTimes.h"

#include "engine/data/Prefs.h"
#include "game/publisher/PublisherRemoteConfig.h"

namespace game {

namespace {

constexpr std::string_view HadOneKey = "firstInstallation";

int SecondsAfterStart() {
    const PublisherAdsConfig& config = PublisherRemoteConfig::adsConfig;
    // A setting of 0 switches the special first wait off, and after_start holds for newcomers too.
    const bool isFirst = Prefs::GetInt(HadOneKey) == 0 && config.after_first_start > 0;
    return isFirst ? config.after_first_start : config.after_start;
}

}  // namespace

InterstitialTimes::InterstitialTimes()
    : _start(Clock::Now(ClockKind::Game)), _lastInterstitial(_start), _lastRewarded(_start) {}

bool InterstitialTimes::IsDue() const {
    const double now = Clock::Now(ClockKind::Game);
    // Started at 10 with a wait of 60, it is due from 70 on.
    if (!_isStartOver) return now - _start >= SecondsAfterStart();
    return now - _lastInterstitial >= SecondsBetween() &&
           now - _lastRewarded >= PublisherRemoteConfig::adsConfig.after_rewarded;
}

int InterstitialTimes::SecondsBetween() const {
    const PublisherAdsConfig& config = PublisherRemoteConfig::adsConfig;
    const std::vector<int>& each = config.between_interstitial_array;
    // The list gives the gaps in order, then the common one takes over: with {60, 90} and 120 the
    // gaps are 60, 90, 120, 120. A count of 0 takes the common gap too.
    return _count > 0 && _count <= std::ssize(each) ? each[static_cast<size_t>(_count - 1)]
                                                    : config.between_interstitial;
}

void InterstitialTimes::Begin(bool isOther) {
    _isStartOver = true;
    ++_count;
    // An advert of the other sort doesn't use up the first-time wait, though it ends the start
    // phase and counts for the gaps.
    if (!isOther) Prefs::Set(HadOneKey, 1);
    Restart();
}

void InterstitialTimes::EndVideo() {
    if (Clock::Now(ClockKind::Game) + PublisherRemoteConfig::adsConfig.after_rewarded > SecondsAfterStart()) {
        _isStartOver = true;
        Prefs::Set(HadOneKey, 1);
    }
    RestartVideo();
}

}  // namespace game
