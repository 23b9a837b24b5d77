/*
 * Edits a merge as a row of places: taking a part out empties its place without shifting the
 * others, and the next one added fills the first gap.
 */
#include "game/inventory/InventoryMergeData.h"

namespace game {

InventoryItems InventoryMergeData::SelectedItems() const {
    InventoryItems selected;
    std::ranges::copy_if(Items, std::back_inserter(selected), [](const auto& item) { return bool(item); });
    return selected;
}
int InventoryMergeData::EmptyItemsCount() const {
    return static_cast<int>(std::ranges::count_if(Items, [](const auto& item) { return !item; }));
}
// Null is ruled out first, since it would match a free place.
bool InventoryMergeData::ContainsItem(const Ref<IInventoryItem>& item) const {
    return item && std::ranges::find(Items, item) != Items.end();
}

void InventoryMergeData::AddItem(const Ref<IInventoryItem>& item) {
    // With A, null, C in the row, adding B gives A, B, C.
    const auto free = std::ranges::find_if(Items, [](const auto& each) { return !each; });
    free == Items.end() ? void(Items.push_back(item)) : void(*free = item);
}
void InventoryMergeData::RemoveItem(const Ref<IInventoryItem>& item) {
    const auto found = std::ranges::find(Items, item);
    if (item && found != Items.end()) *found = {};
}

}  // namespace game
