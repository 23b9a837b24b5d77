/*
 * Turns groups of items into one result item each, either for a group that the caller has put
 * together or for the groups found below a rarity limit. An InventoryMergeSearch finds the groups,
 * the catalogue gives the next rarity and its rules, and Merge trades the parts for the result
 * through the inventory service. The search over all items is cached and dropped when an item is
 * added or removed, while the one for auto-merge is built anew for each call. The merge events go
 * out after the deed has ended.
 */
#include "game/inventory/InventoryMergeService.h"

#include "game/inventory/IInventoryService.h"
#include "game/inventory/InventoryAnalytics.h"
#include "game/inventory/InventoryCatalogue.h"
#include "game/inventory/InventoryEvents.h"
#include "game/inventory/InventoryRecord.h"

namespace game {

// Both events drop the cached search, as it was built from a list of items that no longer holds.
// All() builds the next one when somebody asks.
InventoryMergeService::InventoryMergeService(Services services) : _services(std::move(services)) {
    const auto forget = Bind(this, [this] { _all.reset(); });
    _subscriptions.Hear<InventoryEvents::Items::OnAdded>(forget);
    _subscriptions.Hear<InventoryEvents::Items::OnRemoved>(forget);
}

// The reference holds until the next item is added or removed, so don't keep it across a merge.
const InventoryMergeSearch& InventoryMergeService::All() const {
    if (!_all) _all.emplace(_services.Catalogue, _services.Inventory.GetAllItems());
    return *_all;
}

InventoryMergeSearch InventoryMergeService::ForAutoMerge() const {
    const InventoryRarity limit = _services.Catalogue.Rarities().MaxAutoMergeRarity;
    InventoryItems items = _services.Inventory.GetAllItems();
    // An item at the limit itself is dropped too, as the limit has to be higher than the item's
    // rarity.
    std::erase_if(items, [&](const auto& item) { return !_services.Catalogue.IsHigherRarity(limit, item->Rarity()); });
    return {_services.Catalogue, items};
}

bool InventoryMergeService::HasAnyGroup(const InventoryMergeSearch& search, InventoryCategory category) {
    return std::ranges::any_of(search.Starts(), [&](const auto& start) {
        return (category == InventoryCategory::All || start->Data().Category == category) && search.HasGroup(*start);
    });
}
bool InventoryMergeService::HasItemsForAutoMerge() const { return HasAnyGroup(ForAutoMerge()); }

// Null for no item, for a rarity with no next one, and for a next rarity without merge rules. The
// rules are looked up by the rarity of the result, not of the parts. The new item isn't in the
// inventory until Merge adds it.
Ptr<IInventoryItem> InventoryMergeService::GetMergeResult(const Ref<IInventoryItem>& item) const {
    const auto rarity = item ? _services.Catalogue.GetNextRarity(item->Rarity()) : std::nullopt;
    if (!rarity || !_services.Catalogue.GetMergeRules(*rarity)) return nullptr;
    return _services.Inventory.CreateItem(item->ID(), *rarity);
}

bool InventoryMergeService::IsMergeGroupPossible(const Ref<IInventoryItem>& item,
                                                 const InventoryMergeData& mergeData) const {
    const Ref<IInventoryItem> start = mergeData.StartItem();
    const auto rarity = start ? _services.Catalogue.GetNextRarity(start->Rarity()) : std::nullopt;
    const InventoryMergeRulesData* rules = rarity ? _services.Catalogue.GetMergeRules(*rarity) : nullptr;
    // The place that it would take: parts may have been taken out again.
    const auto next = static_cast<size_t>(std::ranges::find(mergeData.Items, nullptr) - mergeData.Items.begin());
    // With Items of {a, null, c} next is 1, so the item is held against Parts[1]. Without a gap
    // next is the size of the list, and a list as long as Parts has no place left.
    return item && rules && next < rules->Parts.size() && InventoryMergeSearch::Fits(*item, *start, rules->Parts[next]);
}

/// What she wears gives its place to the result.
void InventoryMergeService::Merge(const InventoryItems& parts, const Ptr<IInventoryItem>& result) {
    // Each call below opens a deed of its own inside this one. The count goes from 1 to 2 and back
    // to 1, so nothing is stored between the loss of the parts and the coming of the result.
    const auto deed = _services.Record.Begin();
    IInventoryService& inventory = _services.Inventory;
    Ref<IInventoryItem> worn;
    for (const Ref<IInventoryItem>& part : parts) {
        inventory.IsItemEquipped(part) ? void(worn = part) : inventory.RemoveItem(part);
    }
    inventory.AddItem(result);
    if (!worn) return;
    // This takes the worn part off as a swap. Were that part removed first, it would be reported
    // as plainly taken off, with its place empty for a while.
    inventory.EquipItem(result);
    inventory.RemoveItem(worn);
}

void InventoryMergeService::MergeItems(const InventoryMergeData& mergeData) {
    if (mergeData.IsEmpty() || mergeData.Items.empty() || mergeData.HasEmptyItems()) return;
    // The parts end here, and the caller's data with them may be cleared by whoever hears of it.
    const Ptr<IInventoryItem> result = mergeData.ResultItem;
    const InventoryRarity source = mergeData.StartItem()->Rarity();
    Merge(InventoryItems(mergeData.Items), result);
    InventoryAnalytics::TrackMerge(*result, source);
    EventHolder<InventoryEvents::Merge::OnMerged>::CallEvent({result});
    Log::Info("Inventory items was successfully merged.");
}

void InventoryMergeService::AutoMergeItems() {
    InventoryItems results;
    {
        const auto deed = _services.Record.Begin();
        // The search is made once, before the first merge. Results go to the inventory and not
        // into it, so they aren't parts of a further merge in the same run.
        InventoryMergeSearch search = ForAutoMerge();
        for (const Ptr<IInventoryItem>& start : search.Starts()) {
            // One start may give several groups, so it is asked until an empty one comes back. Two
            // groups and then an empty one make two results.
            for (auto parts = search.TakeGroup(*start); !parts.empty(); parts = search.TakeGroup(*start)) {
                const Ptr<IInventoryItem> result = GetMergeResult(start);
                Merge(parts, result);
                results.push_back(result);
            }
        }
    }
    EventHolder<InventoryEvents::Merge::OnAutoMerged>::CallEvent({results});
    if (!results.empty()) InventoryAnalytics::TrackAutoMerge(results);
    Log::Info(Format("Inventory items was successfully auto-merged. Result items count: {0}.", results.size()));
}

}  // namespace game
