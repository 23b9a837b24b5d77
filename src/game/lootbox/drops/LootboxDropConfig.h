#pragma once

#include "game/inventory/InventoryItemsPool.h"

// What chests hold, as tables that name each other by their ids. The publisher may replace them as a whole: their
// members are those of its documents.

namespace game {

/// A thing that may drop, and as what. Without overrides it is what its definition says.
struct LootboxItemsPoolItemRecord {
    std::string ItemID;
    bool HasRarityOverride = false;
    InventoryRarityType RarityOverride = InventoryRarityType::Common;
    bool HasSpecialTypeOverride = false;
    InventorySpecialType SpecialTypeOverride = InventorySpecialType::Default;
    REFLECT(LootboxItemsPoolItemRecord, ItemID, HasRarityOverride, RarityOverride, HasSpecialTypeOverride,
            SpecialTypeOverride)
};
struct LootboxItemsPoolRecord {
    std::string PoolID;
    std::vector<LootboxItemsPoolItemRecord> Items;  // none: everything that may drop at all
    REFLECT(LootboxItemsPoolRecord, PoolID, Items)
};

/// Weights: 2 comes twice as often as 1.
struct LootboxRarityPredicateRecord {
    std::string PredicateID;
    float CommonWeight = 0;
    float GreatWeight = 0;
    float RareWeight = 0;
    float EpicWeight = 0;
    float LegendaryWeight = 0;
    float MythicalWeight = 0;
    float SpecialSpecialWeight = 0;
    float SpecialDefaultWeight = 0;
    REFLECT(LootboxRarityPredicateRecord, PredicateID, CommonWeight, GreatWeight, RareWeight, EpicWeight,
            LegendaryWeight, MythicalWeight, SpecialSpecialWeight, SpecialDefaultWeight)
};

struct LootboxResourcesDropRecord {
    std::string ResourceID;
    int CountFrom = 0;
    int CountTo = 0;  // this many may come, too
    REFLECT(LootboxResourcesDropRecord, ResourceID, CountFrom, CountTo)
};
struct LootboxResourcesPoolRecord {
    std::string PoolID;
    std::vector<LootboxResourcesDropRecord> Resources;  // each of them comes
    REFLECT(LootboxResourcesPoolRecord, PoolID, Resources)
};

struct LootboxDropRecord {
    std::string DropID;
    std::string PredicateID;
    std::string PoolID;
    int ItemCount = 1;
    std::string ResourcesPoolID;  // empty: things alone
    REFLECT(LootboxDropRecord, DropID, PredicateID, PoolID, ItemCount, ResourcesPoolID)
};

/// Of equal ids in a table the last one counts.
template <class Record>
const Record* FindRecord(const std::vector<Record>& table, std::string Record::* id, std::string_view wanted) {
    const auto found = std::ranges::find(table.rbegin(), table.rend(), wanted, id);
    return found == table.rend() ? nullptr : &*found;
}

struct LootboxDropConfig {
    std::vector<LootboxItemsPoolRecord> ItemsPools;
    std::vector<LootboxRarityPredicateRecord> Predicates;
    std::vector<LootboxDropRecord> Drops;
    std::vector<LootboxResourcesPoolRecord> ResourcesPools;
    REFLECT(LootboxDropConfig, ItemsPools, Predicates, Drops, ResourcesPools)
};

class LootboxDropConfigSO final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "LootboxDropConfig";

    LootboxDropConfig Config;
    Ptr<InventoryItemsPool> ItemsPool;
    REFLECT(LootboxDropConfigSO, Config, ItemsPool)
};

}  // namespace game
