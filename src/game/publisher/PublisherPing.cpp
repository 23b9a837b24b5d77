/*
 * Wakes once a second to count play time and work out a frame rate, and gathers the rates until a
 * ping is due. Send then turns them into one event and saves the preferences, the play time among
 * them. Whether a level runs is read from the flag that PublisherSdk sets.
 */
#include "game/publisher/PublisherPing.h"

#include "engine/data/Prefs.h"
#include "game/publisher/PublisherPlatformManager.h"
#include "game/publisher/PublisherSavedSettings.h"
#include "game/publisher/PublisherSdk.h"

namespace game {

namespace {

constexpr int SecondsBetweenPings = 20;
constexpr std::string_view PlayTimeKey = "pellmark_play_time";

}  // namespace

Task<> PublisherPing::PingRoutine() {
    std::vector<int> frameRates;
    bool wasInLevel = _phone.IsLevelStarted;
    int sinceLastPing = 0;
    int frames = Clock::FrameCount();
    double time = Clock::Now(ClockKind::Unscaled);
    while (true) {
        co_await Seconds(1, ClockKind::Unscaled);
        Prefs::Set(PlayTimeKey, Prefs::GetInt(PlayTimeKey) + 1);
        const double elapsed = Clock::Now(ClockKind::Unscaled) - std::exchange(time, Clock::Now(ClockKind::Unscaled));
        const int passed = Clock::FrameCount() - std::exchange(frames, Clock::FrameCount());

        const bool isInLevel = _phone.IsLevelStarted;
        // After 20 s without a change the first ping carries 19 rates, as the 20th is added below,
        // after sending, and opens the next list.
        if (++sinceLastPing >= SecondsBetweenPings || isInLevel != wasInLevel) {
            // The gathered rates belong to the state before the change, hence wasInLevel.
            Send(wasInLevel, frameRates);
            sinceLastPing = 0;
            frameRates.clear();
        }
        // A second in which the level changed belongs to neither.
        if (isInLevel == wasInLevel) frameRates.push_back(static_cast<int>(passed / elapsed));
        wasInLevel = isInLevel;
    }
}

void PublisherPing::Send(bool isInLevel, const std::vector<int>& frameRates) {
    std::string list;
    for (const int rate : frameRates) list += (list.empty() ? "" : ",") + std::to_string(rate);
    _phone.SendEvent({.Name = "ping",
                      .Level = isInLevel ? PublisherSdk::CurrentLevel() : 0,
                      .Stage = isInLevel ? Prefs::GetInt("pellmark_stage") : 0,
                      .FrameRates = "[" + list + "]"});
    PublisherSavedSettings::Save();
}

}  // namespace game
