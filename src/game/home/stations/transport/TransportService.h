/*
 * Declares the transport's saved progress and the service that answers from it. The record holds
 * what the player has reached, while the stats are computed from it and the configuration in
 * Initialize, and the current ones again after an upgrade or breakthrough. Extra trunk slots stay
 * outside the resolved stats and are added by the getters.
 */
#pragma once

#include "game/home/stations/ITransportService.h"
#include "game/home/stations/transport/TransportConfig.h"
#include "game/save/SavedRecord.h"

namespace game {

class IFuelService;
class IGemCurrencyService;

// Holds progress but no stats, so changed numbers in the configuration take effect at the next
// Initialize.
struct TransportSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "transport_system_save";
    int Level = 1;
    // Indexed by the value of TransportUpgradeCategory. With 3 steps a level, 4 means one step
    // into level 2.
    std::vector<int> CategorySteps{0, 0, 0};  // of all levels together
    int UnlockedExtraSlots = 0;
    bool IsFutureButtonUnlocked = false;
    TransportSaveData() { Version = 1; }
    REFLECT_DERIVED(TransportSaveData, RootSaveData, Level, CategorySteps, UnlockedExtraSlots, IsFutureButtonUnlocked)
};

// The services are held by reference and must outlive this object.
class TransportService final : public Object, public ITransportService {
public:
    TransportService(ISOLoader& loader, ISaveService& saveService, IResourcesService& resources,
                     IGemCurrencyService& gems, IFuelService& fuel, IMessagingService& messages);
    void Initialize() override;

    int TransportLevel() const override { return _record->Level; }
    // The reference stays bound to the member, so it shows the new values after an upgrade; copy
    // it to compare before and after.
    const TransportStats& CurrentStats() const override { return _stats; }
    const TransportStats& BaseStats() const override { return _baseStats; }
    const TransportStats& MaxStats() const override { return _maxStats; }
    int GetRefuelSpeedPercent(const TransportStats& stats) const override;

    bool HasStepsLeft() const override;
    int GetCurrentLevelStepCount(TransportUpgradeCategory category) const override;
    int GetCurrentLevelStepProgress(TransportUpgradeCategory category) const override;
    std::optional<ResourceCapacity> TryGetCategoryUpgradeCost(TransportUpgradeCategory category) const override;
    std::optional<TransportStats> TryGetNextCategoryStats(TransportUpgradeCategory category) const override;
    UpgradeBlockReason UpgradeBlockedBy(TransportUpgradeCategory category) const override;
    bool ApplyPaidCategoryUpgrade(TransportUpgradeCategory category) override;

    std::optional<ResourceCapacity> TryGetBreakthroughCost() const override;
    std::optional<TransportStats> TryGetNextBreakthroughStats() const override;
    BreakthroughBlockReason BreakthroughBlockedBy() const override;
    // Looks at level and steps, not at the cost; BreakthroughBlockedBy adds that.
    bool CanApplyBreakthrough() const override;
    bool ApplyPaidBreakthrough() override;

    TransportEntryBlockReason RaidBlockedBy(int requiredTransportLevel, int fuelCost) const override;
    // Counts usable slots, the total below also the locked ones: with 6 base slots and 2 of 5
    // extra ones unlocked, 8 against 11.
    int GetTrunkCapacity() const override { return _stats.TrunkBaseSlots + _record->UnlockedExtraSlots; }
    int GetTotalTrunkSlotCount() const override { return _stats.TrunkBaseSlots + MaxExtraTrunkSlots(); }
    int MaxExtraTrunkSlots() const override { return _config->MaxExtraTrunkSlots(); }
    int GetExtraTrunkSlotGemCost(int index) const override { return _config->GetExtraTrunkSlotGemCost(index); }
    bool TryUnlockExtraTrunkSlot() override;
    // Grants the next slot without spending gems, up to the same limit.
    void UnlockExtraTrunkSlot() override;

    bool IsFutureButtonUnlocked() const override { return _record->IsFutureButtonUnlocked; }
    void SetFutureButtonUnlocked() override;

private:
    /// A new configuration may have other levels and steps than the one of the last visit.
    void FitRecord();
    TransportConfig::StepCounts Steps() const;
    /// Null when the level has none left.
    const TransportStepConfig* NextStep(TransportUpgradeCategory category) const;
    // Call it after _stats is set anew, since the message is built from it.
    void TellFuel();

    SavedRecord<TransportSaveData> _record;
    IResourcesService& _resources;
    IGemCurrencyService& _gems;
    IFuelService& _fuel;
    IMessagingService& _messages;
    Ptr<TransportConfig> _config;
    TransportStats _stats;
    // Level 1 without any steps, the yardstick for GetRefuelSpeedPercent.
    TransportStats _baseStats;
    // The last level with all steps taken.
    TransportStats _maxStats;
};

}  // namespace game
