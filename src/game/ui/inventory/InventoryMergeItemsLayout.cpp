/*
 * Lists the things of a category for merging, grouped by how they stand to the current choice.
 * Draw asks the merge service what fits, orders the items and stores one entry for each in
 * _entries, which UpdateView then reads by index. The merge data isn't kept, so the caller passes
 * it with every Open and Redraw.
 */
#include "game/ui/inventory/InventoryMergeItemsLayout.h"

#include "game/inventory/IInventoryMergeService.h"
#include "game/inventory/IInventoryService.h"
#include "game/ui/inventory/InventoryItemView.h"

namespace game {

REGISTER_TYPE(InventoryMergeItemsLayout);

void InventoryMergeItemsLayout::Construct(InventoryEquipmentItemsSorter::Services services,
                                          IInventoryMergeService& merges, IInventoryItemViewFactory& factory) {
    _inventory = &services.Inventory;
    _itemsSorter.emplace(std::move(services));
    _merges = &merges;
    _factory = &factory;
}

void InventoryMergeItemsLayout::Open(InventoryCategory category, InventorySortType sortType,
                                     const InventoryMergeData& mergeData) {
    _category = category;
    _sortType = sortType;
    ScrollToTop();
    Draw(mergeData, true);
}

void InventoryMergeItemsLayout::Redraw(const InventoryMergeData& mergeData) {
    ScrollToTop();
    Draw(mergeData, false);
}

void InventoryMergeItemsLayout::Draw(const InventoryMergeData& mergeData, bool playFade) {
    _isMerging = !mergeData.IsEmpty();
    // With nothing chosen, whatever fits may be marked. Once a merge has begun, that depends on
    // its start item alone.
    _isInviting = !_isMerging || _merges->IsMergePossible(mergeData.StartItem());
    // Equal things fit alike, and there may be hundreds.
    std::map<std::tuple<const InventoryItemData*, InventoryRarityType, int>, bool> known;
    const auto fits = [&](const Ref<IInventoryItem>& item) {
        // The answers hold for this one Draw, since another choice changes them. Ten equal items
        // lead to one question and nine lookups.
        const auto [answer, isNew] = known.try_emplace({&item->Data(), item->Rarity().Type, item->Rarity().Level});
        if (isNew) {
            answer->second =
                _isMerging ? _merges->IsMergeGroupPossible(item, mergeData) : _merges->IsMergePossible(item);
        }
        return answer->second;
    };
    const auto isPriority = [&](const Ref<IInventoryItem>& item) {
        return std::ranges::find(_priorityItems, item) != _priorityItems.end();
    };

    // Whoever adds the first things that fit doesn't burn what she wears, or what is special.
    const auto isDear = [&](const Ref<IInventoryItem>& item) {
        return _isMerging &&
               (_inventory->IsItemEquipped(item) || item->Data().SpecialType == InventorySpecialType::Special);
    };

    std::vector<std::pair<int, Ref<IInventoryItem>>> order;
    for (const Ref<IInventoryItem>& item : _itemsSorter->SortAll(_category, _sortType)) {
        // The first match decides. During a merge a fitting item that she wears gets 3 even if it
        // has priority, a plain priority item 1 and another fitting one 2. A chosen item gets 0
        // without being asked whether it fits.
        const int group = mergeData.ContainsItem(item) ? 0
                          : !fits(item)                ? 4
                          : isDear(item)               ? 3
                          : isPriority(item)           ? 1
                                                       : 2;
        order.emplace_back(group, item);
    }
    // Stable, so that within a group the sorter's order remains.
    std::ranges::stable_sort(order, {}, [](const auto& place) { return place.first; });
    InventoryItems items;
    _entries.clear();
    for (const auto& [group, item] : order) {
        items.push_back(item);
        // Groups 1 to 3 differ only in order; to UpdateView they all just fit.
        _entries.push_back({.IsChosen = group == 0, .IsFitting = group > 0 && group < 4});
    }
    ShowItems(std::move(items), playFade);
}

void InventoryMergeItemsLayout::UpdateView(InventoryItemView& view, size_t index) {
    const auto [isChosen, isFitting] = _entries[index];
    view.SetCheckmark(isChosen)
        .SetLocked(!isChosen && !isFitting)
        .SetSelectButton(isChosen || isFitting || !_isMerging)
        .SetEquipped(_inventory->IsItemEquipped(view.Item()))
        .SetMarker(isFitting && _isInviting ? InventoryMarkerType::Warning : InventoryMarkerType::None);
}

}  // namespace game
