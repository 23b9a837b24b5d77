/*
 * Measures a countdown against a clock instead of counting down itself, so the time left is right
 * even if no tick came for a while. Tick only tells: it raises OnTick and, once the end is
 * reached, runs the waiting callbacks and forgets them. Reading methods ask the clock anew, while
 * Tick uses the moment it is given.
 */
#include "game/economy/timers/BaseTimer.h"

#include "game/economy/timers/ITimeProvider.h"

namespace game {

BaseTimer::BaseTimer(const ITimeProvider& clock, std::string id, DateTime start, DateTime originalEnd, DateTime end)
    : _clock(clock), _id(std::move(id)), _start(start), _originalEnd(originalEnd), _end(end) {}

TimeSpan BaseTimer::Time() const { return std::max(_end - _clock.UtcNow(), TimeSpan::Zero); }
// Cut, not rounded: with 0.9 seconds left this is 0, though the timer isn't completed yet.
int BaseTimer::TimeInSeconds() const { return TruncateToInt(Time().TotalSeconds()); }
int BaseTimer::TotalDurationInSeconds() const { return TruncateToInt(TotalDuration().TotalSeconds()); }
bool BaseTimer::IsCompleted() const { return _clock.UtcNow() >= _end; }

float BaseTimer::Progress() const {
    const double total = TotalDuration().TotalSeconds();
    const double left = Time().TotalSeconds();
    // With 100 seconds planned and 25 left this is 0.75. A timer moved to a later end can have 150
    // left, which would give -0.5 and is held at 0. A planned length of zero counts as done and
    // avoids the division.
    return total <= 0 || left <= 0 ? 1 : static_cast<float>(std::max(1 - left / total, 0.0));
}

void BaseTimer::AddCallback(Delegate<void()> onCompleteCallback) {
    // A completed timer stores nothing, so a late listener doesn't wait for a tick.
    if (IsCompleted()) return onCompleteCallback();
    _onComplete.push_back(std::move(onCompleteCallback));
}
void BaseTimer::RemoveCallback(const Delegate<void()>& onCompleteCallback) {
    const auto found = std::ranges::find(_onComplete, onCompleteCallback);
    // Takes out one entry; a callback added twice still runs once.
    if (found != _onComplete.end()) _onComplete.erase(found);
}

void BaseTimer::Tick(DateTime now) {
    if (!OnTick.IsEmpty()) OnTick.RaiseGuarded(std::max(_end - now, TimeSpan::Zero));
    if (now < _end || _onComplete.empty()) return;
    // Taken out first: whoever hears of the end may complete the timer again.
    for (const Delegate<void()>& callback : std::exchange(_onComplete, {})) CallGuarded(callback);
}

void BaseTimer::Dispose() {
    _onComplete.clear();
    OnTick.Clear();
    OnTimeSkip.Clear();
}

}  // namespace game
