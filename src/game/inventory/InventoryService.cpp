/*
 * Keeps what the player owns, wears and hasn't looked at yet, and which pages are open. The items
 * live in the store, while worn and new ones are lists of unique ids in the record, so an id has
 * to be looked up in the store before use. Changes are made inside a deed, and nested deeds are
 * stored together when the outermost ends. Item events go through EventHolder, and the unlocking
 * of the feature through the messaging service. One item of a type is worn at a time, which the
 * constructor restores and equipping keeps.
 */
#include "game/inventory/InventoryService.h"

#include "game/inventory/InventoryAnalytics.h"
#include "game/inventory/InventoryCatalogue.h"
#include "game/inventory/InventoryEvents.h"
#include "game/inventory/InventoryRecord.h"
#include "game/messaging/IMessagingService.h"

namespace game {

namespace {

using Items = InventoryEvents::Items;

template <class T>
void Raise(const T& event) {
    EventHolder<T>::CallEvent(event);
}

template <class T>
bool Contains(const std::vector<T>& list, const T& value) {
    return std::ranges::find(list, value) != list.end();
}

}  // namespace

InventoryService::InventoryService(Services services)
    : _services(std::move(services)), _store(_services.Record, _services.Catalogue) {
    // A broken record may name several for one place. The last counts, and the others would come back after it.
    std::vector<std::string>& worn = _services.Record->EquippedItems;
    std::set<InventoryItemType> taken;
    std::ranges::reverse(worn);
    // Reversed, the first id met for a type is the one put on last. If a and b share a type and c
    // has another, a, b, c turns into c, b, a, then a is dropped, and the second reverse leaves b,
    // c. Ids that the store doesn't know are kept, as they have no type to compare.
    std::erase_if(worn, [&](const std::string& uniqueID) {
        const Ptr<IInventoryItem> item = _store.Find(uniqueID);
        return item && !taken.insert(item->Data().Type).second;
    });
    std::ranges::reverse(worn);
}

// Pages

bool InventoryService::IsFeatureUnlocked() const { return _services.Record->IsFeatureUnlocked; }

// Does nothing the second time, so the default equipment is given once. The flag, the page and the
// equipment share one deed, and listeners are told after it has ended.
void InventoryService::UnlockFeature(bool isForcedUnlock) {
    if (IsFeatureUnlocked()) return;
    const InventoryItemsConfig& config = _services.Catalogue.Items();
    {
        const auto deed = _services.Record.Begin();
        _services.Record->IsFeatureUnlocked = true;
        if (!IsCategoryUnlocked(config.DefaultCategory)) {
            _services.Record->AvailableCategories.push_back(config.DefaultCategory);
        }
        // EquipItem looks the item up in the store again, so one that couldn't be made or added is
        // passed over.
        for (const Ptr<InventoryItemData>& data : config.EquippedItemsByDefault) EquipItem(AddItem(*data));
    }
    Log::Info(Format("Unlocked feature: {0}", config.DefaultCategory));
    _services.Messages.Publish(InventoryEvents::General::OnFeatureUnlocked{isForcedUnlock});
    OnCategoryUnlocked(config.DefaultCategory);
}

bool InventoryService::IsCategoryUnlocked(InventoryCategory category) const {
    return Contains(_services.Record->AvailableCategories, category);
}
void InventoryService::UnlockCategory(InventoryCategory category) {
    if (IsCategoryUnlocked(category)) return;
    {
        const auto deed = _services.Record.Begin();
        _services.Record->AvailableCategories.push_back(category);
    }
    OnCategoryUnlocked(category);
}

// What she has

Ptr<IInventoryItem> InventoryService::CreateItem(std::string_view id, InventoryRarity rarity) const {
    return _store.Make(id, rarity);
}

void InventoryService::AddItem(const Ptr<IInventoryItem>& item) {
    if (!item) return;
    {
        const auto deed = _services.Record.Begin();
        // What the store refuses gets no marker and no event. The deed still ends on this way out.
        if (!_store.Add(item)) return;
        _services.Record->NewItems.push_back(item->UniqueID());
    }
    Raise(Items::OnAdded{item});
}
Ref<IInventoryItem> InventoryService::AddItem(const InventoryItemData& data) {
    const Ptr<IInventoryItem> item = CreateItem(data.ID, {data.Rarity});
    AddItem(item);
    return item;
}

Ref<IInventoryItem> InventoryService::AddRandomItem(InventoryRarity rarity) {
    const auto data = Random::Shared().Pick(_services.Catalogue.Items().ItemsData);
    // With no definitions to pick from the item is null, which AddItem ignores and the caller gets
    // back.
    const Ptr<IInventoryItem> item = data ? CreateItem((*data)->ID, rarity) : nullptr;
    AddItem(item);
    return item;
}
InventoryItems InventoryService::AddRandomItems(int count, InventoryRarity rarity) {
    // One deed around the loop, so that many items are stored once and not one by one. Items that
    // couldn't be made are nulls in the list.
    const auto deed = _services.Record.Begin();
    InventoryItems items;
    for (int i = 0; i < count; ++i) items.push_back(AddRandomItem(rarity));
    return items;
}

// The item leaves the store first, then loses its marker and its place. TakeOff can still tell
// that it was worn, because it goes by the id in the record, and finding it gone from the store it
// reports the end at once.
void InventoryService::RemoveItem(const Ref<IInventoryItem>& item) {
    if (!item) return;
    const auto deed = _services.Record.Begin();
    const Ptr<IInventoryItem> removed = _store.Remove(item->UniqueID());  // lives until everybody has been told
    if (!removed) return Log::Error("RemoveItem failed: uid not found " + item->UniqueID());
    RemoveNewItemMarker(removed);
    TakeOff(removed, false);
    Raise(Items::OnRemoved{removed});
}

// What she wears

void InventoryService::EquipItem(const Ref<IInventoryItem>& item) {
    if (!item || !_store.Find(item->UniqueID())) return;
    const auto deed = _services.Record.Begin();
    // The old item of this type goes before the new one is listed, which keeps one for each type.
    // Putting on what is already worn takes it off and on again, as a swap.
    const bool isSwapped = TakeOff(GetEquippedItem(item->Data().Type), true);
    _services.Record->EquippedItems.push_back(item->UniqueID());
    InventoryAnalytics::TrackEquip(*item, isSwapped);
    Raise(Items::OnEquipRequest{item, isSwapped});
    // While the show isn't free, only the request goes out from here.
    if (EquipmentShow::IsFree()) Raise(Items::OnEquipped{item, isSwapped});
}

// Works as EquipItem does for each item, but the things put on are told of in one event at the
// end, so that listeners count once for the whole group.
void InventoryService::EquipItemsGroup(const InventoryItems& items) {
    if (items.empty()) return;
    const auto deed = _services.Record.Begin();
    InventoryItems worn;
    for (const Ref<IInventoryItem>& item : items) {
        if (!item || !_store.Find(item->UniqueID())) continue;
        const bool isSwapped = TakeOff(GetEquippedItem(item->Data().Type), true);
        _services.Record->EquippedItems.push_back(item->UniqueID());
        InventoryAnalytics::TrackEquip(*item, isSwapped);
        worn.push_back(item);
    }
    if (!worn.empty()) Raise(Items::OnEquipGroup{worn});
}

// The answer serves as the swap flag of the item that follows. A swap isn't tracked as an unequip,
// since TrackEquip is told of it.
bool InventoryService::TakeOff(const Ref<IInventoryItem>& item, bool isSwapped) {
    if (!IsItemEquipped(item)) return false;
    const auto deed = _services.Record.Begin();
    std::erase(_services.Record->EquippedItems, item->UniqueID());
    if (!isSwapped) InventoryAnalytics::TrackUnequip(*item);
    Raise(Items::OnUnequipRequest{item, isSwapped});
    // Nobody can show where a thing goes that she has no more.
    if (EquipmentShow::IsFree() || !_store.Find(item->UniqueID())) Raise(Items::OnUnequipped{item, isSwapped});
    return true;
}

bool InventoryService::IsItemEquipped(const Ref<IInventoryItem>& item) const {
    return item && Contains(_services.Record->EquippedItems, item->UniqueID());
}

InventoryItems InventoryService::GetEquippedItems() const {
    InventoryItems worn;
    for (const std::string& uniqueID : _services.Record->EquippedItems) {
        // An id without an item in the store is passed over, so the list may be shorter than the
        // record's.
        if (const Ptr<IInventoryItem> item = _store.Find(uniqueID)) worn.push_back(item);
    }
    return worn;
}

Ref<IInventoryItem> InventoryService::GetEquippedItem(InventoryItemType type) const {
    const InventoryItems worn = GetEquippedItems();
    const auto found = std::ranges::find_if(worn, [&](const auto& item) { return item->Data().Type == type; });
    return found == worn.end() ? nullptr : *found;
}

InventoryItems InventoryService::FindBetterItems() const {
    std::unordered_map<InventoryItemType, InventoryItems> byType;
    // A type gets its list with its first item, so no list is empty. The search for the best one
    // below needs that.
    for (const Ref<IInventoryItem>& item : GetAllItems()) byType[item->Data().Type].push_back(item);
    InventoryItems better;
    for (const InventorySlotData& slot : _services.Catalogue.Items().SlotsData) {
        const auto mine = byType.find(slot.ItemType);
        if (mine == byType.end() || !IsCategoryUnlocked(slot.Category)) continue;
        // The level belongs to the place and not to the item, so the worn one and its rival are
        // measured at the same level.
        const int level = _services.Record.GetUpgradeLevel(slot.ID);
        const auto power = [&](const Ref<IInventoryItem>& item) { return _services.Catalogue.GetPower(*item, level); };
        const Ref<IInventoryItem> best = std::ranges::max(mine->second, {}, power);  // the first of equal ones
        const Ref<IInventoryItem> worn = GetEquippedItem(slot.ItemType);
        // Equal power isn't better: with 10 worn, another 10 stays in the bag and a 12 is offered.
        // Otherwise auto-equip would remain available with nothing to gain.
        if (!worn || power(best) > power(worn)) better.push_back(best);
    }
    return better;
}

// What she hasn't looked at

InventoryItems InventoryService::FindNewItems(InventoryCategory category) const {
    InventoryItems items;
    for (const std::string& uniqueID : _services.Record->NewItems) {
        const Ref<IInventoryItem> item = _store.Find(uniqueID);
        if (!item) continue;
        const InventoryCategory page = item->Data().Category;
        // All means all unlocked pages here, so items of locked ones stay new until their page
        // opens. A page asked for by name isn't checked for being unlocked.
        if (category == InventoryCategory::All ? IsCategoryUnlocked(page) : page == category) items.push_back(item);
    }
    return items;
}
InventoryItems InventoryService::TakeNewItems(InventoryCategory category) {
    const InventoryItems taken = FindNewItems(category);
    if (taken.empty()) return {};
    {
        const auto deed = _services.Record.Begin();
        auto next = taken.begin();  // in the order of the record
        // Both lists are in the same order, so one walk is enough. With a, b, c, d marked and b, d
        // taken, a stays, b goes and next moves to d, c stays and d goes.
        std::erase_if(_services.Record->NewItems, [&](const std::string& uniqueID) {
            if (next == taken.end() || (*next)->UniqueID() != uniqueID) return false;
            ++next;
            return true;
        });
    }
    // Told after the record has changed, so a listener who asks for the marker finds it gone.
    for (const Ref<IInventoryItem>& item : taken) Raise(Items::OnNewMarkerRemoved{item});
    return taken;
}
bool InventoryService::HasNewItemMarker(const Ref<IInventoryItem>& item) const {
    return item && Contains(_services.Record->NewItems, item->UniqueID());
}
void InventoryService::RemoveNewItemMarker(const Ref<IInventoryItem>& item) {
    if (!item) return;
    std::vector<std::string>& marked = _services.Record->NewItems;
    const auto found = std::ranges::find(marked, item->UniqueID());
    if (found == marked.end()) return;
    {
        const auto deed = _services.Record.Begin();
        // Quick, but it changes the order: without a, the list a, b, c becomes c, b. Don't take
        // the list for the order in which things came.
        std::swap(*found, marked.back());
        marked.pop_back();
    }
    Raise(Items::OnNewMarkerRemoved{item});
}

}  // namespace game
