/*
 * Joins the records of the drop tables into drops that can be rolled without another look-up, and
 * rolls them. For each record the constructor sets up the rarities, then the resources, then the
 * items and the special share of each rarity. A drop that couldn't be rolled is left out and noted
 * as a fault, so Roll picks from its lists without checking them. Require adds to the same faults
 * once the drops are built.
 */
#include "game/lootbox/drops/RollableDrops.h"

#include "engine/math/Parse.h"
#include "game/economy/resources/IResourceDataRepository.h"

namespace game {

REGISTER_TYPE(LootboxDropConfigSO);

namespace {

/// Everything of a pool that may come in this rarity.
void AddItems(RollableDrop::Rarity& rarity, const LootboxItemsPoolRecord& pool, const InventoryItemsPool& allItems) {
    const auto add = [&](const Ptr<InventoryItemData>& item, InventorySpecialType type) {
        (type == InventorySpecialType::Special ? rarity.Special : rarity.Default).push_back(item);
    };
    for (const LootboxItemsPoolItemRecord& entry : pool.Items) {
        const Ptr<InventoryItemData> item = allItems.GetItemByID(entry.ItemID);
        // An override of the pool takes the place of the item's own rarity: a Common item that is
        // overridden to Rare comes as Rare and no longer as Common.
        if (!item || (entry.HasRarityOverride ? entry.RarityOverride : item->Rarity) != rarity.Type) continue;
        add(item, entry.HasSpecialTypeOverride ? entry.SpecialTypeOverride : item->SpecialType);
    }
    // A pool that has nothing in this rarity gives what there is elsewhere.
    if (!rarity.Special.empty() || !rarity.Default.empty()) return;
    // Overrides of the pool don't count here. An item comes in if its own entry lists this rarity,
    // and its own special type chooses the list.
    for (const InventoryItemsPool::Entry& entry : allItems.Items) {
        const bool isFitting = std::ranges::find(entry.Rarities, rarity.Type) != entry.Rarities.end();
        if (entry.Item && isFitting) add(entry.Item, entry.Item->SpecialType);
    }
}

// If one list is empty the other gets everything, whatever the weights say. Else special and
// default weights of 1 and 3 give 1 / 4 = 0.25. Negative weights count as 0, and if nothing is
// left the sizes decide: 2 special and 8 default things give 2 / 10 = 0.2.
float SpecialShareOf(const RollableDrop::Rarity& rarity, const LootboxRarityPredicateRecord& predicate) {
    if (rarity.Special.empty()) return 0;
    if (rarity.Default.empty()) return 1;
    const float special = std::max(0.f, predicate.SpecialSpecialWeight);
    const float all = special + std::max(0.f, predicate.SpecialDefaultWeight);
    if (all > 0) return special / all;
    return static_cast<float>(rarity.Special.size()) /
           static_cast<float>(rarity.Special.size() + rarity.Default.size());
}

std::vector<Ptr<RollableDrop::Rarity>> RaritiesOf(const LootboxRarityPredicateRecord& predicate) {
    std::vector<Ptr<RollableDrop::Rarity>> rarities;
    const auto add = [&](InventoryRarityType type, float weight) {
        // Turns NaN away as well, which a test for weight <= 0 would let through.
        if (!(weight > 0)) return;
        const auto& rarity = rarities.emplace_back(New<RollableDrop::Rarity>());
        rarity->Type = type;
        rarity->Weight = weight;
    };
    using enum InventoryRarityType;
    add(Common, predicate.CommonWeight);
    add(Great, predicate.GreatWeight);
    add(Rare, predicate.RareWeight);
    add(Epic, predicate.EpicWeight);
    add(Legendary, predicate.LegendaryWeight);
    add(Mythical, predicate.MythicalWeight);
    // Roll needs at least one rarity to pick from, so tables without a positive weight give Common
    // alone.
    if (rarities.empty()) add(Common, 1);
    return rarities;
}

std::vector<RollableDrop::Resource> ResourcesOf(const LootboxResourcesPoolRecord& pool,
                                                const IResourceDataRepository& catalogue) {
    std::vector<RollableDrop::Resource> resources;
    for (const LootboxResourcesDropRecord& entry : pool.Resources) {
        const Ptr<ResourceData> resource = catalogue.TryGetResource(ParseInt(entry.ResourceID).value_or(0));
        if (!resource) {
            Log::Warning(Format("[LootboxDropService] Resources pool '{0}': there is no resource '{1}'.", pool.PoolID,
                                entry.ResourceID));
            continue;
        }
        // Roll adds 1 to CountTo, so both ends stop one short of INT_MAX. A range the wrong way
        // round shrinks to its start: 5 to 3 becomes 5 to 5, and -2 to 4 becomes 0 to 4.
        const int from = std::clamp(entry.CountFrom, 0, INT_MAX - 1);
        resources.push_back({resource, from, std::clamp(entry.CountTo, from, INT_MAX - 1)});
    }
    return resources;
}

void WarnOfUnknownItems(const LootboxItemsPoolRecord& pool, const InventoryItemsPool& allItems) {
    for (const LootboxItemsPoolItemRecord& entry : pool.Items) {
        if (allItems.GetItemByID(entry.ItemID)) continue;
        Log::Warning(Format("[LootboxDropService] Pool '{0}': ItemID '{1}' not found in InventoryItemsPool.",
                            pool.PoolID, entry.ItemID));
    }
}

}  // namespace

RollableDrops::RollableDrops(const LootboxDropConfig& tables, const InventoryItemsPool& allItems,
                             const IResourceDataRepository& resources) {
    // Done once for each pool, since several drops may share one and AddItems passes over unknown
    // items without a word. They are no fault as long as each rarity still finds something.
    for (const LootboxItemsPoolRecord& pool : tables.ItemsPools) WarnOfUnknownItems(pool, allItems);
    for (const LootboxDropRecord& record : tables.Drops) {
        const auto fail = [&](const std::string& reason) {
            _faults.push_back(Format("Drop '{0}': {1}", record.DropID, reason));
        };
        const auto* predicate =
            FindRecord(tables.Predicates, &LootboxRarityPredicateRecord::PredicateID, record.PredicateID);
        const auto* pool = FindRecord(tables.ItemsPools, &LootboxItemsPoolRecord::PoolID, record.PoolID);
        const auto* extras =
            FindRecord(tables.ResourcesPools, &LootboxResourcesPoolRecord::PoolID, record.ResourcesPoolID);
        if (!predicate) {
            fail(Format("Predicate ID '{0}' not found.", record.PredicateID));
            continue;
        }
        if (!pool) {
            fail(Format("Pool ID '{0}' not found.", record.PoolID));
            continue;
        }
        // A drop may do without extra resources by leaving the ID empty. Only an ID that leads
        // nowhere is a fault.
        if (!extras && !record.ResourcesPoolID.empty()) {
            fail(Format("Resources pool ID '{0}' not found.", record.ResourcesPoolID));
            continue;
        }

        constexpr int MostItems = 100;  // whatever a remote table says
        RollableDrop drop{.Rarities = RaritiesOf(*predicate), .ItemCount = std::clamp(record.ItemCount, 0, MostItems)};
        if (extras) drop.Resources = ResourcesOf(*extras, resources);
        // Without items, at least one resource must be able to come in a count above 0.
        if (drop.ItemCount == 0 && std::ranges::none_of(drop.Resources, &RollableDrop::Resource::CountTo)) {
            fail("there is nothing in it.");
            continue;
        }
        for (const auto& rarity : drop.Rarities) {
            AddItems(*rarity, *pool, allItems);
            rarity->SpecialShare = SpecialShareOf(*rarity, *predicate);
        }
        // Roll may pick any of the rarities, so a single one with both lists empty spoils the
        // whole drop. This holds even for a drop that gives only resources.
        const auto isEmpty = [](const auto& rarity) { return rarity->Special.empty() && rarity->Default.empty(); };
        if (const auto empty = std::ranges::find_if(drop.Rarities, isEmpty); empty != drop.Rarities.end()) {
            fail(Format("nothing drops in the rarity {0}.", NameOf((*empty)->Type)));
            continue;
        }
        // Of several records with the same DropID the last one that can be rolled stays.
        _drops.insert_or_assign(record.DropID, std::move(drop));
    }
}

void RollableDrops::Require(const std::vector<LootboxDropRecord>& drops) {
    for (const LootboxDropRecord& drop : drops) {
        // A record that the constructor turned down is missing here, too, so it may have two
        // faults. The first still tells the reason.
        if (!Find(drop.DropID)) _faults.push_back(Format("Drop '{0}' is missing.", drop.DropID));
    }
}

const RollableDrop* RollableDrops::Find(std::string_view dropID) const {
    const auto found = _drops.find(dropID);
    return found == _drops.end() ? nullptr : &found->second;
}

LootboxResolvedDrop RollableDrop::Roll(Random& random) const {
    LootboxResolvedDrop rolled;
    rolled.Items.reserve(ItemCount);
    for (int i = 0; i < ItemCount; ++i) {
        // Drawn anew for each item, so one chest may hold several of the same rarity.
        const Ptr<Rarity> rarity = *random.Pick(Rarities, [](const Ptr<Rarity>& each) { return each->Weight; });
        // A draw of exactly 1 wouldn't be below a share of 1, so the test for an empty Default
        // list keeps it from being picked from.
        const bool isSpecial = rarity->Default.empty() || random.Range(0.f, 1.f) < rarity->SpecialShare;
        // Passes on the rarity that was drawn, which may differ from the item's own because of an
        // override.
        rolled.Items.push_back({*random.Pick(isSpecial ? rarity->Special : rarity->Default), rarity->Type});
    }
    for (const Resource& resource : Resources) {
        // The + 1 brings CountTo itself within reach: 2 to 5 asks for Range(2, 6).
        rolled.Resources.push_back({resource.Data, random.Range(resource.CountFrom, resource.CountTo + 1)});
    }
    return rolled;
}

}  // namespace game
