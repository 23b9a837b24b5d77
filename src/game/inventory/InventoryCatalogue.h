#pragma once

#include "game/assets/SOLoader.h"
#include "game/inventory/InventoryConfigs.h"

namespace game {

/// Everything that designers say of things to wear: definitions, places, rarities, stats. Who asks for something that
/// isn't there gets null or the neutral value, and a line in the log. It is read at its first use.
class InventoryCatalogue final : public Object {
public:
    explicit InventoryCatalogue(ISOLoader& loader) : _loader(loader) {}
    /// So that the first use costs nothing.
    Task<> PrefetchAsync();

    const InventoryItemsConfig& Items() const;
    const InventoryRaritiesConfig& Rarities() const;
    const InventoryStatsConfig& Stats() const;

    /// Spaces around the id don't count. One of an old version leads to what has become of it.
    const InventoryItemData* GetItemData(std::string_view id) const;
    /// The same for ids that may be unknown: nothing is logged.
    const InventoryItemData* FindItemData(std::string_view id) const;

    const InventorySlotData* GetSlotData(InventoryItemType type) const;
    /// For sorting, as players see the places. Things without a place come last.
    int GetItemTypeOrder(InventoryItemType type) const;

    const InventoryRarityData* GetRarityData(InventoryRarityType type) const;
    /// The higher, the better.
    int GetRarityOrder(InventoryRarityType type) const;
    /// None above the highest.
    std::optional<InventoryRarity> GetNextRarity(InventoryRarity rarity) const;
    /// None below the lowest.
    std::optional<InventoryRarity> GetPreviousRarity(InventoryRarity rarity) const;
    InventoryRarity GetMaxRarity() const;
    bool IsHigherRarity(InventoryRarity rarity, InventoryRarity compared) const;

    /// What must be given for an item of this rarity. Null if it can't be made.
    const InventoryMergeRulesData* GetMergeRules(InventoryRarity result) const;

    /// Of a base stat, with the level of the place and the rarity.
    float GetStatValue(const InventoryItemStat& stat, int upgradeLevel, InventoryRarity rarity) const;
    /// By which one item is better than another.
    float GetPower(const IInventoryItem& item, int upgradeLevel) const;
    /// How a stat is shown.
    const InventoryStatData* GetStatData(StatID id) const;

private:
    ISOLoader& _loader;
    mutable Ptr<InventoryItemsConfig> _items;
    mutable Ptr<InventoryRaritiesConfig> _rarities;
    mutable Ptr<InventoryStatsConfig> _stats;
    mutable std::unordered_map<std::string_view, const InventoryItemData*> _itemsById;
};

}  // namespace game
