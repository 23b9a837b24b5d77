/*
 * Refills the fuel resource over time up to a maximum. Initialize combines the stats, grants the
 * starting fuel, adds what the closed game gained and then subscribes to messages; later stats
 * come back in through the same method. Changes of stats or fuel lead to Follow, which starts or
 * stops one countdown, and HandleInterval adds fuel and calls Follow again. The amount itself
 * lives in the resources service; the saved record holds the start of the interval and whether the
 * starting fuel was given.
 */
#include "game/home/stations/transport/FuelRegenerationService.h"

#include "game/assets/SOLoader.h"
#include "game/core/ICheatService.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/economy/resources/ResourceMessages.h"
#include "game/economy/timers/ITimeProvider.h"
#include "game/economy/timers/ITimerService.h"
#include "game/home/stations/TransportEvents.h"
#include "game/home/stations/transport/FuelSRCheats.h"

namespace game {

REGISTER_TYPE(FuelSystemConfig);

FuelRegenerationService::FuelRegenerationService(ISOLoader& loader, ITimerService& timers, ITimeProvider& clock,
                                                 ISaveService& saveService, IResourcesService& resources,
                                                 IMessagingService& messages, ICheatService& cheats)
    : _record(saveService),
      _timers(timers),
      _clock(clock),
      _resources(resources),
      _messages(messages),
      _cheatService(cheats),
      _resource(loader.Load<FuelSystemConfig>(FuelSystemConfig::ConfigKey)->FuelResource) {}

void FuelRegenerationService::Initialize(int maxFuel, int refuelIntervalSeconds) {
    _baseMaxFuel = maxFuel;
    _transportIntervalSeconds = refuelIntervalSeconds;
    if (!_isInitialized) {
        // The gain below divides by the interval and is limited by the maximum, so both must be
        // set first.
        CombineStats();
        GrantInitialFuel();
        GainElapsed();
        // Taken after the grants, so that UpdateCurrentValue doesn't report them as a change.
        _lastKnownFuel = CurrentFuel();
        _isInitialized = true;
        HearChanges();
    }
    ApplyStats();
}

void FuelRegenerationService::HearChanges() {
    _subscriptions.Hear<FuelStatsChangedMessage>(_messages, Bind(this, [this](const FuelStatsChangedMessage& stats) {
                                                     Initialize(stats.MaxFuel, stats.RefuelIntervalSeconds);
                                                 }));
    _subscriptions.Hear<ResourceValueUpdatedMessage>(_messages,
                                                     Bind(this, [this](const ResourceValueUpdatedMessage& message) {
                                                         if (message.ResourceId == _resource->ID) UpdateCurrentValue();
                                                     }));
    _cheats = New<FuelSRCheats>(*this);
    _cheatService.RegisterDebugObject(_cheats);
}

void FuelRegenerationService::GrantInitialFuel() {
    if (_record->IsInitialFuelGranted) return;
    // Tops up instead of adding the full amount: with 30 in hand, 70 come.
    if (CurrentFuel() < InitialFuel) _resources.AddResource(_resource, InitialFuel - CurrentFuel());
    _record->IsInitialFuelGranted = true;
    _record.Save();
}

// Counts whole intervals and must run before StartTimer, which keeps only the remainder. With an
// interval of 60 seconds and 150 elapsed, 2 units come here and 30 seconds carry over into the
// next countdown.
void FuelRegenerationService::GainElapsed() {
    const int64_t units = Elapsed().Ticks() / Interval().Ticks();
    const int64_t room = _maxFuel - CurrentFuel();
    if (units > 0 && room > 0) _resources.AddResource(_resource, static_cast<int>(std::min(units, room)));
}

// Stats

void FuelRegenerationService::CombineStats() {
    _maxFuel = AddSaturated(_baseMaxFuel, _additionalPurchasedMaxFuel);
    // The boost halves the interval, rounding down, 45 to 22. At least 1 second must remain, as
    // Interval() is used as a divisor.
    _regenIntervalSeconds = std::max(1, _transportIntervalSeconds / (_isPurchasedRegenBoostActive ? 2 : 1));
}

void FuelRegenerationService::ApplyStats() {
    if (!_isInitialized) return;
    const int previousMax = _maxFuel;
    const int previousInterval = _regenIntervalSeconds;
    CombineStats();
    if (_regenIntervalSeconds != previousInterval) {
        _timer = nullptr;  // another one takes its place
        // When an interval of 60 seconds is cut to 30 after 50 seconds, one unit comes at once and
        // Follow starts a countdown of 10.
        GainElapsed();     // she has waited longer than it takes now
    }
    Follow();
    if (_maxFuel != previousMax) OnFuelChanged();
}

void FuelRegenerationService::SetAdditionalPurchasedMaxFuel(int amount) {
    _additionalPurchasedMaxFuel = amount;
    ApplyStats();
}
void FuelRegenerationService::SetPurchasedRegenBoostActive(bool isActive) {
    _isPurchasedRegenBoostActive = isActive;
    ApplyStats();
}

// Fuel

int FuelRegenerationService::CurrentFuel() const { return _resources.GetResourceCount(_resource); }

bool FuelRegenerationService::TryConsumeFuel(int amount) {
    if (amount <= 0) return true;
    if (CurrentFuel() < amount) return false;
    _resources.RemoveResource(_resource, amount);
    return true;
}

void FuelRegenerationService::AddFuel(int amount) {
    // Negative when the tank holds more than the maximum; then nothing is added or taken.
    const int added = std::min(amount, _maxFuel - CurrentFuel());
    if (added > 0) _resources.AddResource(_resource, added);
}

void FuelRegenerationService::UpdateCurrentValue() {
    if (!_isInitialized) return;
    Follow();
    const int fuel = CurrentFuel();
    if (std::exchange(_lastKnownFuel, fuel) != fuel) OnFuelChanged();
}

// Filling up

void FuelRegenerationService::Follow() {
    const bool isFilling = CurrentFuel() < _maxFuel;
    if (!isFilling) {
        // Reached again and again with a full tank; SetIntervalStart writes the save only when the
        // value changes.
        StopTimer();
    } else if (!_timer) {
        StartTimer();
    }
    if (std::exchange(_isTimerVisible, isFilling) != isFilling) OnTimerVisibilityChanged(isFilling);
}

void FuelRegenerationService::StartTimer() {
    const TimeSpan passed(Elapsed().Ticks() % Interval().Ticks());
    SetIntervalStart((DateTime::UtcNow() - passed).Ticks());
    // The same end on the other clock, from which HandleInterval measures how late it was called.
    _intervalEnd = _clock.UtcNow() + Interval() - passed;
    _timer = _timers.StartTimer(TimerId, Interval() - passed);
    _timer->OnTick.Add(Bind(this, [this](TimeSpan left) { OnTimerTick(left); }));
    _timer->AddCallback(Bind<&FuelRegenerationService::HandleInterval>(this));
}

void FuelRegenerationService::StopTimer() {
    _timer = nullptr;
    // One of an earlier visit may be left, too.
    if (const Ptr<ITimer> left = _timers.TryGetTimer(TimerId)) _timers.RemoveTimer(left);
    SetIntervalStart(0);  // the time with a full tank fills nothing later
}

void FuelRegenerationService::HandleInterval() {
    _timer = nullptr;
    // More than one if the game or the computer slept.
    const int64_t missed = std::max((_clock.UtcNow() - _intervalEnd).Ticks(), int64_t{0}) / Interval().Ticks();
    // With an interval of 60 seconds and a call 130 seconds late, missed is 2 and 3 units are due,
    // so the start moves on by 180 seconds.
    const int64_t units = std::min(1 + missed, int64_t{_maxFuel});
    // The next interval begins here, whatever the two clocks say: nobody gets a second unit for the same wait.
    SetIntervalStart(_record->FuelTimerStartDate + units * Interval().Ticks());
    // The start has to be moved before this, because a fuel message arriving during the call can
    // already start the next countdown through UpdateCurrentValue.
    AddFuel(static_cast<int>(units));
    Follow();
}

TimeSpan FuelRegenerationService::Elapsed() const {
    const int64_t start = _record->FuelTimerStartDate;
    // A saved value out of range counts as no interval and never reaches the DateTime below.
    if (start <= 0 || start > DateTime::Max.Ticks()) return TimeSpan::Zero;
    return std::max(DateTime::UtcNow() - DateTime(start), TimeSpan::Zero);
}

void FuelRegenerationService::SetIntervalStart(int64_t ticks) {
    if (_record->FuelTimerStartDate == ticks) return;
    _record->FuelTimerStartDate = ticks;
    _record.Save();
}

}  // namespace game
