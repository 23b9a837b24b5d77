#pragma once

#include "game/economy/resources/ResourceData.h"
#include "game/inventory/InventoryMergeData.h"

// What designers say of places, rarities and stats. Read through InventoryCatalogue.

namespace game {

/// What a step of a place costs in one resource, from its level L: Multiplier * Const * L ^ Power.
struct InventoryUpgradeCostData {
    Ptr<ResourceData> Resource;
    float ConstValue = 100;
    float PowerValue = 1;
    float MultiplierValue = 0.5f;
    int RoundValue = 10;  // to multiples of this

    /// Never more than an int holds, and never 0 for what costs anything.
    int Calculate(int level) const;
    REFLECT(InventoryUpgradeCostData, Resource, ConstValue, PowerValue, MultiplierValue, RoundValue)
};

/// A place where something is worn.
struct InventorySlotData {
    std::string ID;  // stored in saves, with its level
    InventoryItemType ItemType = InventoryItemType::None;
    InventoryCategory Category = InventoryCategory::None;
    Ptr<Sprite> Icon;
    std::vector<InventoryUpgradeCostData> UpgradeCost;

    /// In the player's language.
    std::string ShownName() const;
    DECLARE_REFLECTION(InventorySlotData)
};

/// What an id of old saves means today.
struct InventoryItemIdMigrationEntry {
    std::string OldId;
    std::string NewId;
    REFLECT(InventoryItemIdMigrationEntry, OldId, NewId)
};

class InventoryItemsConfig final : public Asset {
public:
    static constexpr std::string_view Key = "Inventory/InventoryItemsConfig";

    std::vector<Ptr<InventoryItemData>> ItemsData;
    std::vector<Ptr<InventoryItemData>> EquippedItemsByDefault;  // come with the feature
    InventoryCategory DefaultCategory = InventoryCategory::Equipment;
    std::vector<InventorySlotData> SlotsData;  // in the order in which players see them
    int MaxUpgradeLevel = 120;
    std::vector<InventoryItemIdMigrationEntry> IdMigrations;

    DECLARE_REFLECTION(InventoryItemsConfig)
};

/// By how much a step of the ladder multiplies what an item gives.
struct InventoryRarityLevelData {
    float PowerFactor = 1;
    float StatFactor = 1;  // of everything but power
    REFLECT(InventoryRarityLevelData, PowerFactor, StatFactor)
};

struct InventoryRarityData {
    InventoryRarityType RarityType = InventoryRarityType::None;
    ::engine::Color Color;
    std::vector<InventoryRarityLevelData> Levels;

    int MaxLevel() const { return static_cast<int>(Levels.size()) - 1; }
    /// In the player's language: "Epic", "Epic +2".
    std::string ShownName(int level = 0) const;
    REFLECT(InventoryRarityData, RarityType, Color, Levels)
};

class InventoryRaritiesConfig final : public Asset {
public:
    static constexpr std::string_view Key = "Inventory/InventoryRaritiesConfig";

    std::vector<InventoryRarityData> RaritiesData;  // the ladder, from the lowest
    std::vector<InventoryMergeRulesData> MergeRulesData;
    InventoryRarity MaxAutoMergeRarity;  // this one and better ones are merged by hand only

    REFLECT(InventoryRaritiesConfig, RaritiesData, MergeRulesData, MaxAutoMergeRarity)
};

/// How a stat of an item is shown. {1} in a format is the factor for what multiplies another stat: 1.6 for 60 percent.
struct InventoryStatData {
    ::game::StatID StatID = ::game::StatID::None;
    std::string Name;  // code of its text
    Ptr<Sprite> Icon;
    std::string ValueFormat = "{0:0.#}";  // of a base stat
    std::string BonusFormat = "+{0:0.#}";

    /// In the player's language.
    std::string ShownName() const;
    std::string ValueText(float value) const;
    /// Of a bonus. One that multiplies is always a percentage.
    std::string BonusText(const StatModifierData& modifier) const;
    DECLARE_REFLECTION(InventoryStatData)
};

class InventoryStatsConfig final : public Asset {
public:
    static constexpr std::string_view Key = "Inventory/InventoryStatsConfig";
    std::vector<InventoryStatData> StatsData;
    REFLECT(InventoryStatsConfig, StatsData)
};

}  // namespace game
