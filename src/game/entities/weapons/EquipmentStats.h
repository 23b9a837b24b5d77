/*
 * Ties stats to kinds of equipment. The config lists stats that count unconditionally and stats
 * that need a worn item of one type. The resolver reads those lists through the repository and
 * asks IEquippedItemTypeProvider what is worn. It keeps no answers of its own, so each question is
 * decided anew.
 */
#pragma once

#include "game/assets/ConfigRepository.h"
#include "game/economy/stats/StatID.h"
#include "game/inventory/InventoryItem.h"

namespace game {

/// Which stats count always, and which only while something of a kind is worn.
class EquipmentStatsConfig final : public Asset {
public:
    static constexpr std::string_view Key = "Configs/EquipmentStatsConfig";

    struct UniversalStatEntry {
        std::vector<StatID> StatIds;
        REFLECT(UniversalStatEntry, StatIds)
    };
    struct ConditionalStatEntry {
        ItemType RequiredItemType = ItemType::None;
        std::vector<StatID> StatIds;
        REFLECT(ConditionalStatEntry, RequiredItemType, StatIds)
    };
    // These go before ConditionalStats: a stat named in both needs nothing worn.
    std::vector<UniversalStatEntry> UniversalStats;
    // The order matters, since the last entry that names a stat decides for it.
    std::vector<ConditionalStatEntry> ConditionalStats;
    REFLECT(EquipmentStatsConfig, UniversalStats, ConditionalStats)
};

class IEquippedItemTypeProvider {
public:
    virtual ~IEquippedItemTypeProvider() = default;
    virtual bool HasEquipped(ItemType type) const = 0;
};

class EquipmentConditionalStatsResolver final : public Object {
public:
    EquipmentConditionalStatsResolver(ConfigRepository<EquipmentStatsConfig>& config,
                                      IEquippedItemTypeProvider& equippedItems)
        : _config(config), _equippedItems(equippedItems) {}

    /// Never for a stat that isn't listed.
    bool ShouldResolve(StatID statId) const;

private:
    // Both are held by reference and must outlive the resolver.
    ConfigRepository<EquipmentStatsConfig>& _config;
    IEquippedItemTypeProvider& _equippedItems;
};

}  // namespace game
