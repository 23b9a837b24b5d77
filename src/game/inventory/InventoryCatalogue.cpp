/*
 * Answers questions about items, slots, rarities and stats out of three configs, which are loaded
 * at first use or, for two of them, ahead by PrefetchAsync. Found entries are handed out as
 * pointers into the configs and aren't owned by the caller. The order of the lists counts as data:
 * the place of a rarity decides what comes next, before or higher. A missing entry is logged and
 * answered with null, zero or the last place, while FindItemData stays silent.
 */
#include "game/inventory/InventoryCatalogue.h"

#include "engine/math/Text.h"

namespace game {

namespace {

// The order of what isn't in its list: it sorts behind everything that is.
constexpr int Last = std::numeric_limits<int>::max();

void TellMissing(std::string_view what, std::string_view file) {
    Log::Error(Format("{0} Its place is content/{1}.json.", what, file));
}

/// The entry whose member has that value. Without one null, and the message as an error.
template <class List, class Value, class Member>
auto* FindOrTell(const List& list, const Value& value, Member member, std::string_view message, std::string_view file) {
    const auto found = std::ranges::find(list, value, member);
    if (found == list.end()) TellMissing(Format(message, value), file);
    return found == list.end() ? nullptr : &*found;
}

template <class T>
const T& Loaded(Ptr<T>& config, ISOLoader& loader) {
    // Loads at the first call and keeps the result. If nothing can be loaded, a default config
    // takes its place, so callers always get a valid reference and loading isn't tried again.
    if (!config) config = loader.Load<T>(T::Key);
    if (!config) config = New<T>();
    return *config;
}

}  // namespace

// Spares the first lookup a blocking load. The stats aren't fetched here and still load on demand.
// The index by id isn't renewed either, so this belongs before the first item lookup.
Task<> InventoryCatalogue::PrefetchAsync() {
    _items = co_await _loader.LoadAsync<InventoryItemsConfig>(InventoryItemsConfig::Key);
    _rarities = co_await _loader.LoadAsync<InventoryRaritiesConfig>(InventoryRaritiesConfig::Key);
}

const InventoryItemsConfig& InventoryCatalogue::Items() const { return Loaded(_items, _loader); }
const InventoryRaritiesConfig& InventoryCatalogue::Rarities() const { return Loaded(_rarities, _loader); }
const InventoryStatsConfig& InventoryCatalogue::Stats() const { return Loaded(_stats, _loader); }

const InventoryItemData* InventoryCatalogue::FindItemData(std::string_view id) const {
    if (_itemsById.empty()) {
        // Built once, at the first lookup. If an id occurs twice, emplace keeps the earlier item.
        // The pointers are borrowed from the config.
        for (const Ptr<InventoryItemData>& item : Items().ItemsData) _itemsById.emplace(item->ID, item.Get());
    }
    std::string_view present = id;
    // Whatever was renamed in a circle ends, too.
    for (int renamed = 0; renamed < 32; ++renamed) {
        // Follows renames step by step: with A to B and B to C, asking for A looks up C. An entry
        // without a new id ends the chain at the name reached so far.
        const auto entry = std::ranges::find(Items().IdMigrations, present, &InventoryItemIdMigrationEntry::OldId);
        if (entry == Items().IdMigrations.end() || entry->NewId.empty()) break;
        present = entry->NewId;
    }
    const auto found = _itemsById.find(present);
    return found == _itemsById.end() ? nullptr : found->second;
}

const InventoryItemData* InventoryCatalogue::GetItemData(std::string_view id) const {
    // Spaces around the id are forgiven here, but not in FindItemData. This is the variant for ids
    // that ought to exist, as a miss lists all known ones in the log.
    const InventoryItemData* data = FindItemData(Text::Trim(id));
    if (data) return data;
    std::string known;
    for (const Ptr<InventoryItemData>& item : Items().ItemsData) known += "\n" + item->ID;
    Log::Error(Format("InventoryItemsConfig does not contain ItemData with id: '{0}'.\nKnown IDs ({1}):{2}", id,
                      Items().ItemsData.size(), known));
    return nullptr;
}

const InventorySlotData* InventoryCatalogue::GetSlotData(InventoryItemType type) const {
    return FindOrTell(Items().SlotsData, type, &InventorySlotData::ItemType,
                      "InventorySlotsConfig does not contain SlotData with type: {0}.", InventoryItemsConfig::Key);
}
int InventoryCatalogue::GetItemTypeOrder(InventoryItemType type) const {
    const InventorySlotData* slot = GetSlotData(type);
    // The entry points into the list itself, so the distance to its start is its index.
    return slot ? static_cast<int>(slot - Items().SlotsData.data()) : Last;
}

const InventoryRarityData* InventoryCatalogue::GetRarityData(InventoryRarityType type) const {
    return FindOrTell(Rarities().RaritiesData, type, &InventoryRarityData::RarityType,
                      "InventoryRaritiesConfig does not contain data for rarity: {0}.", InventoryRaritiesConfig::Key);
}
int InventoryCatalogue::GetRarityOrder(InventoryRarityType type) const {
    const InventoryRarityData* data = GetRarityData(type);
    return data ? static_cast<int>(data - Rarities().RaritiesData.data()) : Last;
}

std::optional<InventoryRarity> InventoryCatalogue::GetNextRarity(InventoryRarity rarity) const {
    const InventoryRarityData* data = GetRarityData(rarity.Type);
    if (!data) return std::nullopt;
    // Levels come first, then the next type: with a highest level of 2, level 1 leads to 2, and 2
    // leads to level 0 of the type after it.
    if (rarity.Level < data->MaxLevel()) return InventoryRarity{rarity.Type, rarity.Level + 1};
    // The last type has no successor; this check is what makes reading data[1] below valid.
    if (data == &Rarities().RaritiesData.back()) return std::nullopt;
    return InventoryRarity{data[1].RarityType, 0};
}
std::optional<InventoryRarity> InventoryCatalogue::GetPreviousRarity(InventoryRarity rarity) const {
    // A step down within a type needs no table. From level 0 it goes to the highest level of the
    // type before, and the first type has none.
    if (rarity.Level > 0) return InventoryRarity{rarity.Type, rarity.Level - 1};
    const InventoryRarityData* data = GetRarityData(rarity.Type);
    if (!data || data == &Rarities().RaritiesData.front()) return std::nullopt;
    return InventoryRarity{data[-1].RarityType, data[-1].MaxLevel()};
}
InventoryRarity InventoryCatalogue::GetMaxRarity() const {
    if (Rarities().RaritiesData.empty()) return {};
    const InventoryRarityData& best = Rarities().RaritiesData.back();
    return {best.RarityType, best.MaxLevel()};
}
bool InventoryCatalogue::IsHigherRarity(InventoryRarity rarity, InventoryRarity compared) const {
    // Between different types levels don't count: a later type at level 0 is higher than an
    // earlier one at level 3.
    if (rarity.Type == compared.Type) return rarity.Level > compared.Level;
    return GetRarityOrder(rarity.Type) >= GetRarityOrder(compared.Type);
}

const InventoryMergeRulesData* InventoryCatalogue::GetMergeRules(InventoryRarity result) const {
    const auto& rules = Rarities().MergeRulesData;
    // Type and level must both match, as the rules belong to the exact rarity that comes out.
    const auto found = std::ranges::find(rules, result, &InventoryMergeRulesData::Rarity);
    if (found != rules.end()) return &*found;
    TellMissing("InventoryMergeConfig does not contain MergeRulesData for rarity: " + result.ToString() + ".",
                InventoryRaritiesConfig::Key);
    return nullptr;
}

float InventoryCatalogue::GetStatValue(const InventoryItemStat& stat, int upgradeLevel, InventoryRarity rarity) const {
    const InventoryRarityData* data = GetRarityData(rarity.Type);
    // The level is used as an index below, so one outside the table gives 0 instead of reading
    // past it.
    if (!data || rarity.Level < 0 || rarity.Level > data->MaxLevel()) return 0;
    const InventoryRarityLevelData& factors = data->Levels[rarity.Level];
    // Power and the other stats grow by separate factors. A calculated value of 20 with a
    // StatFactor of 1.5 becomes 30.
    return stat.Calculate(upgradeLevel, Items().MaxUpgradeLevel) *
           (stat.ID == StatID::InventoryPower ? factors.PowerFactor : factors.StatFactor);
}

float InventoryCatalogue::GetPower(const IInventoryItem& item, int upgradeLevel) const {
    const auto& stats = item.Data().BaseStats;
    const auto power = std::ranges::find(stats, StatID::InventoryPower, &InventoryItemStat::ID);
    // The item supplies its rarity, but the upgrade level has to come from the caller.
    if (power != stats.end()) return GetStatValue(*power, upgradeLevel, item.Rarity());
    Log::Error(Format("[InventoryItemsComparer] Item '{0}' is missing InventoryPower stat. GD error.", item.ID()));
    return 0;
}

const InventoryStatData* InventoryCatalogue::GetStatData(StatID id) const {
    // The first call loads the stats config, as it isn't among those fetched ahead.
    return FindOrTell(Stats().StatsData, id, &InventoryStatData::StatID,
                      "[InventoryStatsConfig] StatID '{0}' not found in stats data map.", InventoryStatsConfig::Key);
}

}  // namespace game
