/*
 * Declares the service that owns the running countdowns, the record they are saved in, and the
 * installer that binds the service. The map _timers is the truth; the tick list and the save
 * record are derived from it and rebuilt when needed. Whatever adds or removes a timer must
 * therefore set _isTickListDirty, and whatever changes one must call Save.
 */
#pragma once

#include "engine/data/OrderedMap.h"
#include "game/economy/timers/ITimerService.h"
#include "game/save/RootSaveData.h"

namespace game {

class BaseTimer;
class ITimeProvider;

// One timer at rest. An hour begun at 1000 with ten minutes skipped has 1000, 4600 and 4000; both
// ends are needed to restore the progress.
struct TimerSaveEntry {
    std::string Id;
    int64_t StartTimeInSeconds = 0;  // all three: Unix seconds
    int64_t OriginalEndTimeInSeconds = 0;
    int64_t EndTimeInSeconds = 0;
    REFLECT(TimerSaveEntry, Id, StartTimeInSeconds, OriginalEndTimeInSeconds, EndTimeInSeconds)
};

struct TimersSaveData : RootSaveData {
    // Load and Save use the same key; under another one the timers saved so far wouldn't be found.
    static constexpr std::string_view SaveKey = "TimersData";
    std::vector<TimerSaveEntry> Timers;
    REFLECT_DERIVED(TimersSaveData, RootSaveData, Timers)
};

/// On the project object.
class TimerService final : public Component, public ITimerService {
public:
    void Construct(ISaveService& saveService, ITimeProvider& clock);

    void InitializeDurationOverrides() override;
    // The default arguments stand only in ITimerService, so a call through this type has to give
    // all four.
    Ptr<ITimer> StartTimer(std::string_view id, TimeSpan duration, bool isGlobalMultiplierApplied,
                           bool skipDurationOverride) override;
    void SkipTime(const Ptr<ITimer>& timer, TimeSpan time) override;
    void CompleteTimer(const Ptr<ITimer>& timer) override;
    void RemoveTimer(const Ptr<ITimer>& timer) override;
    void Load() override;
    Ptr<ITimer> TryGetTimer(std::string_view id) const override;
    std::optional<TimeSpan> TryGetDurationOverride(std::string_view id) const override;

    /// Seconds of real time; 0: every frame.
    void SetTickInterval(float seconds) { _tickInterval = seconds; }
    void OnUpdate() override;
    void OnDestroy() override;

private:
    Ptr<BaseTimer> Find(const Ptr<ITimer>& timer) const;
    // Replaces and silences a timer of the same name, but doesn't save: Load puts many in a row.
    void Put(Ptr<BaseTimer> timer);
    void DisposeAll();
    void Save();

    float _tickInterval = 0.1f;

    // This and the clock are null until Construct, and used without a check.
    ISaveService* _saveService = nullptr;
    ITimeProvider* _clock = nullptr;
    OrderedMap<std::string, Ptr<BaseTimer>> _timers;
    // Separate from the timers: a new set of overrides affects later starts, not countdowns that
    // already run.
    std::unordered_map<std::string, TimeSpan> _durationOverrides;
    std::vector<Ptr<BaseTimer>> _tickList;  // the timers as they were when the last pass began
    bool _isTickListDirty = true;
    // Unscaled seconds since the last pass; stands still while there are no timers.
    float _sinceTick = 0;
    TimersSaveData _record;  // kept for its memory

public:
    // Only the setting is reflected; the timers reach the disk through the save service.
    REFLECT(TimerService, _tickInterval)
};

/// Binds the trusted clock and the timer service of its own object.
class TimerProjectInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override;
    void FillUnset() override;

private:
    Ref<TimerService> _timerService;

public:
    REFLECT(TimerProjectInstaller, _timerService)
};

}  // namespace game
