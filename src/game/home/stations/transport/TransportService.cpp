/*
 * Keeps the transport's level, upgrade steps and extra trunk slots in a saved record and derives
 * its stats from them. Initialize must come first: it fits the record to the configuration,
 * computes the stats and sets up the fuel service. An upgrade changes the record, saves it,
 * resolves the stats anew and then tells listeners and the fuel service. Once the present level
 * has no steps left, a breakthrough opens the next one. The ApplyPaid methods take no payment
 * themselves, whereas TryUnlockExtraTrunkSlot spends the gems.
 */
#include "game/home/stations/transport/TransportService.h"

#include "game/assets/SOLoader.h"
#include "game/economy/currency/IGemCurrencyService.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/home/stations/IFuelService.h"
#include "game/home/stations/TransportEvents.h"
#include "game/messaging/IMessagingService.h"
#include "game/publisher/PublisherLink.h"

namespace game {

namespace {

std::string_view EventNameOf(TransportUpgradeCategory category) {
    switch (category) {
        case TransportUpgradeCategory::FuelCapacity:
            return "capacity";
        case TransportUpgradeCategory::Engine:
            return "engine";
        case TransportUpgradeCategory::Trunk:
            return "trunk";
    }
    return {};
}

}  // namespace

TransportService::TransportService(ISOLoader& loader, ISaveService& saveService, IResourcesService& resources,
                                   IGemCurrencyService& gems, IFuelService& fuel, IMessagingService& messages)
    : _record(saveService),
      _resources(resources),
      _gems(gems),
      _fuel(fuel),
      _messages(messages),
      _config(loader.Load<TransportConfig>(TransportConfig::ConfigKey)) {
    // An empty configuration stands in, so the methods below need no null check; it has no levels,
    // steps or extra slots.
    if (!_config) _config = New<TransportConfig>();
}

void TransportService::Initialize() {
    // Must come before the record is read: Steps() and NextStep() rely on one entry per category
    // and on counts that fit the level.
    FitRecord();
    TransportConfig::StepCounts all;
    for (const TransportUpgradeCategory category : TransportConfig::Categories) {
        // One level past the last, so that the steps of the last level count too.
        all[static_cast<size_t>(category)] = _config->StepCountBefore(category, _config->LevelCount() + 1);
    }
    _baseStats = _config->Resolve(1, {});
    _maxStats = _config->Resolve(_config->LevelCount(), all);
    _stats = _config->Resolve(TransportLevel(), Steps());
    // A direct call, as the fuel service subscribes to FuelStatsChangedMessage only in its first
    // Initialize.
    _fuel.Initialize(_stats.MaxFuel, _stats.RefuelIntervalSeconds);
}

void TransportService::FitRecord() {
    _record->Level = std::clamp(_record->Level, 1, std::max(1, _config->LevelCount()));
    _record->CategorySteps.resize(TransportConfig::Categories.size());
    for (const TransportUpgradeCategory category : TransportConfig::Categories) {
        int& steps = _record->CategorySteps[static_cast<size_t>(category)];
        // At least the steps of the earlier levels, at most those of this one too. With 3 steps in
        // each of two levels, level 2 allows 3 to 6, so 1 becomes 3 and 8 becomes 6.
        steps = std::clamp(steps, _config->StepCountBefore(category, _record->Level),
                           _config->StepCountBefore(category, _record->Level + 1));
    }
}

TransportConfig::StepCounts TransportService::Steps() const {
    TransportConfig::StepCounts steps;
    std::ranges::copy(_record->CategorySteps, steps.begin());
    return steps;
}

int TransportService::GetRefuelSpeedPercent(const TransportStats& stats) const {
    const double base = _baseStats.RefuelIntervalSeconds;
    // A base of 60 seconds cut to 45 gives 25; an interval longer than the base gives 0.
    return std::max(0, static_cast<int>(std::round((base - stats.RefuelIntervalSeconds) * 100 / base)));
}

// Steps

bool TransportService::HasStepsLeft() const {
    return std::ranges::any_of(TransportConfig::Categories, [this](auto category) { return NextStep(category); });
}
int TransportService::GetCurrentLevelStepCount(TransportUpgradeCategory category) const {
    return static_cast<int>(_config->GetLevelConfig(TransportLevel()).Steps(category).size());
}
int TransportService::GetCurrentLevelStepProgress(TransportUpgradeCategory category) const {
    // With 4 steps taken and 3 of them in level 1, level 2 stands at 1.
    return _record->CategorySteps[static_cast<size_t>(category)] - _config->StepCountBefore(category, TransportLevel());
}

const TransportStepConfig* TransportService::NextStep(TransportUpgradeCategory category) const {
    const auto& steps = _config->GetLevelConfig(TransportLevel()).Steps(category);
    const auto next = static_cast<size_t>(GetCurrentLevelStepProgress(category));
    return next < steps.size() ? &steps[next] : nullptr;
}

std::optional<ResourceCapacity> TransportService::TryGetCategoryUpgradeCost(TransportUpgradeCategory category) const {
    const TransportStepConfig* step = NextStep(category);
    // An empty result can mean that no step is left or that the step has no usable cost, so it
    // doesn't prove the category maxed.
    if (!step || !step->UpgradeResource || step->UpgradeCost < 1) return {};
    return ResourceCapacity{
        .Data = step->UpgradeResource, .Capacity = step->UpgradeCost, .IsAbleForRw = true, .IsPerkAffect = true};
}

std::optional<TransportStats> TransportService::TryGetNextCategoryStats(TransportUpgradeCategory category) const {
    if (!NextStep(category)) return {};
    TransportConfig::StepCounts steps = Steps();
    ++steps[static_cast<size_t>(category)];
    return _config->Resolve(TransportLevel(), steps);
}

UpgradeBlockReason TransportService::UpgradeBlockedBy(TransportUpgradeCategory category) const {
    const TransportStepConfig* step = NextStep(category);
    if (!step) return UpgradeBlockReason::AlreadyMaxed;
    const bool isEnough =
        step->UpgradeResource && _resources.IsResourcesEnough(step->UpgradeResource, step->UpgradeCost);
    return isEnough ? UpgradeBlockReason::None : UpgradeBlockReason::InsufficientResources;
}

bool TransportService::ApplyPaidCategoryUpgrade(TransportUpgradeCategory category) {
    // Checks again that a step is left, but not whether the resources suffice; the caller settles
    // that and the payment.
    const TransportStepConfig* step = NextStep(category);
    if (!step || !step->UpgradeResource) return false;
    ++_record->CategorySteps[static_cast<size_t>(category)];
    _record.Save();
    const int maxFuelBefore = _stats.MaxFuel;
    _stats = _config->Resolve(TransportLevel(), Steps());
    PublisherLink::TransportUpgrade(TransportLevel(), EventNameOf(category), GetCurrentLevelStepProgress(category),
                                    GetCurrentLevelStepCount(category));
    OnCategoryUpgraded(category);
    OnStatsChanged();
    // Must precede AddFuel, which stops at the maximum the fuel service knows. When 100 grows to
    // 120 with 90 in the tank, 20 come; under the old maximum only 10 would.
    TellFuel();
    _fuel.AddFuel(_stats.MaxFuel - maxFuelBefore);  // a larger tank comes filled
    return true;
}

// Levels

std::optional<ResourceCapacity> TransportService::TryGetBreakthroughCost() const {
    const ResourceCapacity& cost = _config->GetLevelConfig(TransportLevel()).BreakthroughCost;
    return cost.Data && cost.Capacity > 0 ? std::optional(cost) : std::nullopt;
}

std::optional<TransportStats> TransportService::TryGetNextBreakthroughStats() const {
    if (TransportLevel() >= _config->LevelCount()) return {};
    // Shows the next level with the steps taken so far, even while some are left in this one.
    return _config->Resolve(TransportLevel() + 1, Steps());
}

BreakthroughBlockReason TransportService::BreakthroughBlockedBy() const {
    // Asked first because CanApplyBreakthrough is false at the last level too, which would then be
    // reported as unfinished categories.
    if (TransportLevel() >= _config->LevelCount()) return BreakthroughBlockReason::AlreadyMaxLevel;
    if (!CanApplyBreakthrough()) return BreakthroughBlockReason::CategoriesNotMaxed;
    const auto cost = TryGetBreakthroughCost();
    // A level without a cost is free.
    return !cost || _resources.IsResourcesEnough(cost->Data, cost->Capacity)
               ? BreakthroughBlockReason::None
               : BreakthroughBlockReason::InsufficientResources;
}

bool TransportService::CanApplyBreakthrough() const {
    return TransportLevel() < _config->LevelCount() && !HasStepsLeft();
}

bool TransportService::ApplyPaidBreakthrough() {
    if (!CanApplyBreakthrough()) return false;
    // The step counts stay as they are: they run over all levels, so 3 taken of 3 in level 1 read
    // as 0 in level 2.
    ++_record->Level;
    _record.Save();
    _stats = _config->Resolve(TransportLevel(), Steps());
    PublisherLink::TransportBreakthrough(TransportLevel());
    OnBreakthroughPerformed();
    OnStatsChanged();
    TellFuel();
    return true;
}

void TransportService::TellFuel() {
    _messages.Publish(FuelStatsChangedMessage{_stats.MaxFuel, _stats.RefuelIntervalSeconds});
}

// Raids

TransportEntryBlockReason TransportService::RaidBlockedBy(int requiredTransportLevel, int fuelCost) const {
    if (TransportLevel() < requiredTransportLevel) return TransportEntryBlockReason::LevelTooLow;
    // Only compares; the fuel isn't consumed here.
    return _fuel.CurrentFuel() < fuelCost ? TransportEntryBlockReason::InsufficientFuel
                                          : TransportEntryBlockReason::None;
}

bool TransportService::TryUnlockExtraTrunkSlot() {
    const int price = GetExtraTrunkSlotGemCost(_record->UnlockedExtraSlots);
    // The price alone can't show that the slots have run out, because past the end it is the last
    // one again, or 0 without a list.
    if (_record->UnlockedExtraSlots >= MaxExtraTrunkSlots() || !_gems.IsGemsEnough(price)) return false;
    _gems.SpendGems(price, "transport_trunk_slot");
    UnlockExtraTrunkSlot();
    return true;
}
void TransportService::UnlockExtraTrunkSlot() {
    if (_record->UnlockedExtraSlots >= MaxExtraTrunkSlots()) return;
    ++_record->UnlockedExtraSlots;
    _record.Save();
    // No new Resolve is needed: GetTrunkCapacity adds the unlocked slots whenever it is asked.
    OnStatsChanged();
}

void TransportService::SetFutureButtonUnlocked() {
    if (IsFutureButtonUnlocked()) return;
    _record->IsFutureButtonUnlocked = true;
    _record.Save();
}

}  // namespace game
