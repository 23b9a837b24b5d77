#pragma once

#include "game/economy/resources/ResourceData.h"
#include "game/home/stations/TransportStats.h"

namespace game {

enum class UpgradeBlockReason { None, AlreadyMaxed, InsufficientResources };
enum class BreakthroughBlockReason { None, CategoriesNotMaxed, InsufficientResources, AlreadyMaxLevel };
enum class TransportEntryBlockReason { None, LevelTooLow, InsufficientFuel };

/// The ship that takes the crew to raids. Each level has some steps in each category; who has taken all of them can
/// break through to the next level. Whoever sells a step or a level takes the price first, and then applies it.
class ITransportService {
public:
    virtual ~ITransportService() = default;

    /// Once the saves are there: starts the fuel, too.
    virtual void Initialize() = 0;

    virtual int TransportLevel() const = 0;
    virtual const TransportStats& CurrentStats() const = 0;
    /// Before the first step.
    virtual const TransportStats& BaseStats() const = 0;
    /// With all steps of all levels.
    virtual const TransportStats& MaxStats() const = 0;
    /// How much faster than at the beginning it fuels up with these.
    virtual int GetRefuelSpeedPercent(const TransportStats& stats) const = 0;

    // Steps

    /// In any category of this level.
    virtual bool HasStepsLeft() const = 0;
    virtual int GetCurrentLevelStepCount(TransportUpgradeCategory category) const = 0;
    /// How many of them have been taken.
    virtual int GetCurrentLevelStepProgress(TransportUpgradeCategory category) const = 0;
    /// None when all are taken.
    virtual std::optional<ResourceCapacity> TryGetCategoryUpgradeCost(TransportUpgradeCategory category) const = 0;
    virtual std::optional<TransportStats> TryGetNextCategoryStats(TransportUpgradeCategory category) const = 0;
    virtual UpgradeBlockReason UpgradeBlockedBy(TransportUpgradeCategory category) const = 0;
    /// False, and nothing changes, when there is none left: whoever took a price gives it back.
    virtual bool ApplyPaidCategoryUpgrade(TransportUpgradeCategory category) = 0;

    // Levels

    /// None when the level has no price.
    virtual std::optional<ResourceCapacity> TryGetBreakthroughCost() const = 0;
    /// None at the last level.
    virtual std::optional<TransportStats> TryGetNextBreakthroughStats() const = 0;
    virtual BreakthroughBlockReason BreakthroughBlockedBy() const = 0;
    /// All steps are taken, and there is another level; what it costs is left aside.
    virtual bool CanApplyBreakthrough() const = 0;
    /// False, and nothing changes, without that.
    virtual bool ApplyPaidBreakthrough() = 0;

    // Raids

    virtual TransportEntryBlockReason RaidBlockedBy(int requiredTransportLevel, int fuelCost) const = 0;
    /// Slots that can be used.
    virtual int GetTrunkCapacity() const = 0;
    /// With those that can still be bought.
    virtual int GetTotalTrunkSlotCount() const = 0;
    virtual int MaxExtraTrunkSlots() const = 0;
    virtual int GetExtraTrunkSlotGemCost(int extraSlotIndex) const = 0;
    /// Takes the gems. False when there are too few, or all slots are there.
    virtual bool TryUnlockExtraTrunkSlot() = 0;
    /// For whoever took the gems.
    virtual void UnlockExtraTrunkSlot() = 0;

    /// The player has seen the button that opens its panel.
    virtual bool IsFutureButtonUnlocked() const = 0;
    virtual void SetFutureButtonUnlocked() = 0;

    Event<> OnStatsChanged;  // after each of the next two
    Event<TransportUpgradeCategory> OnCategoryUpgraded;
    Event<> OnBreakthroughPerformed;
};

}  // namespace game
