/*
 * Asks the server about once a second. While no answer comes, CountOn adds the time to a stored
 * total; the first answer ends the count, and Report sends the total as one event and sets it back
 * to zero.
 */
#include "game/publisher/PublisherOfflineManager.h"

#include "engine/data/Prefs.h"
#include "game/publisher/PublisherPlatformManager.h"
#include "game/publisher/PublisherSavedSettings.h"
#include "game/publisher/PublisherServerManager.h"

namespace game {

namespace {

constexpr double SmallestStep = 10;
constexpr std::string_view OfflineTimeKey = "pellmark_offlineTime";

}  // namespace

Task<> PublisherOfflineManager::OfflineTimePingRoutine() {
    while (true) {
        if (co_await _server.GetServerTimeAsync()) {
            _startTime.reset();
            Report();
        } else {
            CountOn();
        }
        co_await Seconds(1, ClockKind::Unscaled);
    }
}

void PublisherOfflineManager::CountOn() {
    const double now = Clock::Now(ClockKind::Unscaled);
    if (!_startTime) _startTime = now;
    // Until a step is full nothing is stored or saved: at 9 s nothing happens, at 10.5 s all 10.5
    // s are added and the next step starts from now.
    if (now - *_startTime < SmallestStep) return;
    const auto passed = static_cast<float>(now - std::exchange(*_startTime, now));
    Prefs::Set(OfflineTimeKey, Prefs::GetFloat(OfflineTimeKey) + passed);
    PublisherSavedSettings::Save();
}

void PublisherOfflineManager::Report() {
    const float seconds = Prefs::GetFloat(OfflineTimeKey);
    if (seconds == 0) return;
    const std::string wholeSeconds = std::to_string(std::lrint(seconds));
    _phone.SendEvent({.Name = "offline_time", .Context = wholeSeconds});
    Prefs::Set(OfflineTimeKey, 0.0f);
    PublisherSavedSettings::Save();
}

}  // namespace game
