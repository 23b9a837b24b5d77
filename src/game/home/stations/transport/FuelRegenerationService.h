#pragma once

#include "game/home/stations/IFuelService.h"
#include "game/save/SavedRecord.h"

namespace game {

class FuelSRCheats;
class ITimeProvider;

class FuelSystemConfig final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "Configs/FuelSystemConfig";
    Ptr<ResourceData> FuelResource;
    REFLECT(FuelSystemConfig, FuelResource)
};

struct FuelSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "fuel_system_save";
    int64_t FuelTimerStartDate = 0;  // ticks of DateTime, UTC; 0 for none
    bool IsInitialFuelGranted = false;
    FuelSaveData() { Version = 2; }
    REFLECT_DERIVED(FuelSaveData, RootSaveData, FuelTimerStartDate, AS(IsInitialFuelGranted, "_isInitialFuelGranted"))
};

/// While some is missing, a unit comes with the end of each interval. The device's clock says when the present one
/// began, and so what a closed game has gained; the countdown in the running game is a timer on the trusted clock,
/// which also counts the intervals that a sleeping game has missed.
class FuelRegenerationService final : public Object, public IFuelService {
public:
    static constexpr std::string_view TimerId = "fuel_regen_timer";
    static constexpr int InitialFuel = 100;

    FuelRegenerationService(ISOLoader& loader, ITimerService& timers, ITimeProvider& clock, ISaveService& saveService,
                            IResourcesService& resources, IMessagingService& messages, ICheatService& cheats);
    void Initialize(int maxFuel, int refuelIntervalSeconds) override;

    Ptr<ResourceData> FuelResource() const override { return _resource; }
    int CurrentFuel() const override;
    int MaxFuel() const override { return _maxFuel; }
    int RegenIntervalSeconds() const override { return _regenIntervalSeconds; }
    bool IsTimerVisible() const override { return _isTimerVisible; }

    bool TryConsumeFuel(int amount) override;
    void AddFuel(int amount) override;
    void UpdateCurrentValue() override;

    int AdditionalPurchasedMaxFuel() const override { return _additionalPurchasedMaxFuel; }
    void SetAdditionalPurchasedMaxFuel(int amount) override;
    void SetPurchasedRegenBoostActive(bool isActive) override;

private:
    void HearChanges();
    void GrantInitialFuel();
    /// What has filled up while the game was closed, or since a shorter interval holds.
    void GainElapsed();
    void CombineStats();
    void ApplyStats();

    /// Has the countdown run exactly while there is room in the tank.
    void Follow();
    void StartTimer();
    void StopTimer();
    void HandleInterval();

    /// Since the present interval began. None without one, and when the clock was set back before it.
    TimeSpan Elapsed() const;
    TimeSpan Interval() const { return TimeSpan(_regenIntervalSeconds * TimeSpan::TicksPerSecond); }
    void SetIntervalStart(int64_t ticks);

    SavedRecord<FuelSaveData> _record;
    ITimerService& _timers;
    ITimeProvider& _clock;
    IResourcesService& _resources;
    IMessagingService& _messages;
    ICheatService& _cheatService;
    Subscriptions _subscriptions;
    Ptr<ResourceData> _resource;
    Ptr<ITimer> _timer;
    DateTime _intervalEnd;  // on the trusted clock
    Ptr<FuelSRCheats> _cheats;

    bool _isInitialized = false;
    bool _isTimerVisible = false;
    int _lastKnownFuel = 0;
    int _maxFuel = 0;
    int _regenIntervalSeconds = 1;
    // What these two are made of
    int _baseMaxFuel = 0;
    int _additionalPurchasedMaxFuel = 0;
    int _transportIntervalSeconds = 1;
    bool _isPurchasedRegenBoostActive = false;
};

}  // namespace game
