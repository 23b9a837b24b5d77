/*
 * Starts, changes, saves and restores named countdowns, with one timer per name in _timers. Each
 * change goes the same way: the map or the timer is altered, Save writes the whole set, and then
 * listeners are told. OnUpdate ticks the timers from a separate list, so that callbacks may start
 * or remove timers during the pass. Construct has to come before any start, load or change, and
 * InitializeDurationOverrides before the starts that it should affect.
 */
#include "game/economy/timers/TimerService.h"

#include "engine/math/Text.h"
#include "game/economy/timers/BaseTimer.h"
#include "game/publisher/PublisherTuning.h"
#include "game/publisher/StartupSyncedTimeProvider.h"
#include "game/save/ISaveService.h"

namespace game {

REGISTER_TYPE(TimerService);
REGISTER_TYPE(TimerProjectInstaller);

namespace {

constexpr int CurrentVersion = 1;

/// A multiplier from outside must not stop a craft or an upgrade from starting.
TimeSpan Scaled(TimeSpan duration) {
    const float multiplier = PublisherTuning::remoteConfig.Current().TimersMultiplier;
    // Zero is allowed and makes a timer that is over at once; 0.5 turns 600 seconds into 300. NaN
    // needs the isfinite test, since it isn't below zero either.
    if (!std::isfinite(multiplier) || multiplier < 0) {
        Log::Error(Format("[TimerService] TimersMultiplier {0} can't be used; timers last as planned.", multiplier));
        return duration;
    }
    return TimeSpan::FromSeconds(duration.TotalSeconds() * multiplier);
}

/// None for a second that no date has.
std::optional<DateTime> ToDate(int64_t unixSeconds) {
    const DateTime date = DateTime::FromUnixSeconds(unixSeconds);
    // The way there and back must give the same second; if it doesn't, the number lies outside
    // what DateTime can hold.
    return date.UnixSeconds() == unixSeconds ? std::optional(date) : std::nullopt;
}

bool IsBlank(std::string_view id) { return Text::Trim(id).empty(); }

}  // namespace

void TimerService::Construct(ISaveService& saveService, ITimeProvider& clock) {
    _saveService = &saveService;
    _clock = &clock;
}

void TimerService::InitializeDurationOverrides() {
    _durationOverrides.clear();
    for (const TimerBundleSet& entry : PublisherTuning::remoteConfig.Current().OverrideTimers) {
        // Of several entries for one name the first counts, as try_emplace leaves a present one
        // alone.
        _durationOverrides.try_emplace(entry.TimerId, TimeSpan::FromSeconds(entry.Duration));
    }
}
std::optional<TimeSpan> TimerService::TryGetDurationOverride(std::string_view id) const {
    // The map is keyed by std::string and has no lookup by view, hence the copy. The name must
    // match exactly.
    const auto found = _durationOverrides.find(std::string(id));
    return found == _durationOverrides.end() ? std::nullopt : std::optional(found->second);
}

Ptr<ITimer> TimerService::StartTimer(std::string_view id, TimeSpan duration, bool isGlobalMultiplierApplied,
                                     bool skipDurationOverride) {
    if (IsBlank(id)) throw std::invalid_argument("Timer id is null or empty.");
    if (!skipDurationOverride) {
        // A remote duration is taken as it is, without the multiplier. For 600 planned seconds, an
        // override of 60 and a multiplier of 0.5 the timer lasts 60; without the override it lasts
        // 300.
        if (const auto overridden = TryGetDurationOverride(id)) {
            duration = *overridden;
        } else if (isGlobalMultiplierApplied) {
            duration = Scaled(duration);
        }
    }
    const DateTime start = _clock->UtcNow();
    const DateTime end = start + duration;
    // The end is passed twice: as the planned one, which stays, and as the present one, which
    // skips move.
    const auto timer = New<BaseTimer>(*_clock, std::string(id), start, end, end);
    Put(timer);
    Save();
    // Comes last, so a listener can already find the timer by its name and the save holds it.
    OnTimerStart.RaiseGuarded(timer);
    return timer;
}

// Both save before they tell: whoever hears of it may send everything to the disk, and what the player paid for the
// skip must not get there alone.

void TimerService::SkipTime(const Ptr<ITimer>& timer, TimeSpan time) {
    const Ptr<BaseTimer> found = Find(timer);
    if (!found) return;
    // Read before the end moves, for the report below. Skipping 10 minutes with 4 left reports 4
    // before, 0 after and 10 as the skip, because Time stops at zero.
    const TimeSpan before = found->Time();
    found->SetEnd(found->ModifiedEndTime() - time);
    Save();
    found->OnTimeSkip.RaiseGuarded({before, found->Time(), time});
}

void TimerService::CompleteTimer(const Ptr<ITimer>& timer) {
    const Ptr<BaseTimer> found = Find(timer);
    if (!found) return;
    const DateTime now = _clock->UtcNow();
    // The end is set to the very moment that Tick gets, so the timer counts as over and its
    // callbacks run here instead of in the next pass.
    found->SetEnd(now);
    Save();
    found->Tick(now);
}

void TimerService::RemoveTimer(const Ptr<ITimer>& timer) {
    if (!timer) return Log::Error("[TimerService] RemoveTimer: timer is null.");
    const Ptr<BaseTimer> found = Find(timer);
    if (!found) return;
    // Clears the listeners first: the tick list may still hold this timer and tick it once more in
    // the running pass.
    found->Dispose();
    // The key is the timer's own string; found keeps the timer alive while the map lets go of it.
    _timers.erase(found->ID());
    _isTickListDirty = true;
    Save();
}

Ptr<ITimer> TimerService::TryGetTimer(std::string_view id) const {
    const auto found = _timers.find(id);
    return found == _timers.end() ? nullptr : found->second;
}

Ptr<BaseTimer> TimerService::Find(const Ptr<ITimer>& timer) const {
    // Goes by name, not by object: an old handle whose timer was replaced leads to the new timer
    // of that name.
    const auto found = timer ? _timers.find(timer->ID()) : _timers.end();
    return found == _timers.end() ? nullptr : found->second;
}

void TimerService::Put(Ptr<BaseTimer> timer) {
    Ptr<BaseTimer>& place = _timers[timer->ID()];
    // Silences the replaced timer before it is let go, since old handles may keep it alive.
    if (place) place->Dispose();
    place = std::move(timer);
    _isTickListDirty = true;
}

void TimerService::OnUpdate() {
    if (_timers.empty()) return;
    if (_tickInterval > 0) {
        _sinceTick += Clock::UnscaledDelta();
        if (_sinceTick < _tickInterval) return;
        // Carries the rest over, so the average rate holds. With 0.1 set, a frame of 0.25 seconds
        // ticks once and leaves 0.15, and the next frame ticks again.
        _sinceTick -= _tickInterval;
    }
    // The flag is cleared before the pass, so a change made by a callback sets it again and the
    // next pass rebuilds the list. Walking _timers directly would break when a callback adds or
    // removes one.
    if (std::exchange(_isTickListDirty, false)) {
        _tickList.clear();
        for (const auto& [id, timer] : _timers) _tickList.push_back(timer);
    }
    // One moment for the whole pass, so timers with the same end complete together.
    const DateTime now = _clock->UtcNow();
    for (const Ptr<BaseTimer>& timer : _tickList) timer->Tick(now);
}

void TimerService::OnDestroy() { DisposeAll(); }

void TimerService::DisposeAll() {
    for (const auto& [id, timer] : _timers) timer->Dispose();
    _timers.clear();
    _isTickListDirty = true;
}

void TimerService::Save() {
    _record.Version = CurrentVersion;
    // Written anew from _timers each time, so a removed timer leaves the record too.
    _record.Timers.clear();
    for (const auto& [id, timer] : _timers) {
        _record.Timers.push_back({id, timer->StartTime().UnixSeconds(), timer->OriginalEndTime().UnixSeconds(),
                                  timer->ModifiedEndTime().UnixSeconds()});
    }
    _saveService->Save(TimersSaveData::SaveKey, _record);
}

void TimerService::Load() {
    const auto data = _saveService->Load<TimersSaveData>(TimersSaveData::SaveKey);
    // With nothing saved, timers that are already running stay; otherwise the saved ones replace
    // them all.
    if (data.Timers.empty()) return;
    DisposeAll();
    const DateTime now = _clock->UtcNow();
    bool isAnyMoved = false;
    for (const TimerSaveEntry& entry : data.Timers) {
        const auto start = ToDate(entry.StartTimeInSeconds);
        const auto originalEnd = ToDate(entry.OriginalEndTimeInSeconds);
        const auto end = ToDate(entry.EndTimeInSeconds);
        if (IsBlank(entry.Id) || !start || !originalEnd || !end) {
            Log::Error(Format("[TimerService] A saved timer with the id '{0}' can't be restored.", entry.Id));
            // One bad entry costs only itself. It is gone from the record with the next save.
            continue;
        }
        // One that begins in the future was started by a clock that has been put right since. It begins now: nobody
        // waits longer than its whole duration, and what was skipped stays skipped.
        const TimeSpan ahead = std::max(*start - now, TimeSpan::Zero);
        isAnyMoved |= ahead > TimeSpan::Zero;
        // All three times move by the same amount. Saved as 12:00, 13:00 and 12:50 and loaded at
        // 11:30, they become 11:30, 12:30 and 12:20: an hour planned, ten minutes skipped.
        Put(New<BaseTimer>(*_clock, entry.Id, *start - ahead, *originalEnd - ahead, *end - ahead));
    }
    if (isAnyMoved) Save();  // or it would begin anew with each visit
}

void TimerProjectInstaller::FillUnset() {
    // A service that was set by hand is kept.
    if (!_timerService) _timerService = Owner().Get<TimerService>();
}
void TimerProjectInstaller::Install(Container& container) {
    // Bound under the interface and under its own type in one go, so both names lead to the same
    // clock.
    container.Bind<ITimeProvider, StartupSyncedTimeProvider>().To<StartupSyncedTimeProvider>().Single();
    container.Bind<ITimerService>().Instance(*_timerService);
}

}  // namespace game
