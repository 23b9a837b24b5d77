/*
 * Joins three events about equipment changes into one callback that gets only the item's type.
 */
#include "game/inventory/InventoryEvents.h"

namespace game {

void HearWorn(Subscriptions& subscriptions, const Delegate<void(InventoryItemType)>& onChanged) {
    using Items = InventoryEvents::Items;
    subscriptions.Hear<Items::OnEquipped>(Bind([onChanged](const Items::OnEquipped& e) {
        if (e.Item) onChanged(e.Item->Data().Type);
    }));
    subscriptions.Hear<Items::OnUnequipped>(Bind([onChanged](const Items::OnUnequipped& e) {
        // A swapped item is passed over, as the one that takes its place reports through
        // OnEquipped.
        if (e.Item && !e.IsSwapped) onChanged(e.Item->Data().Type);
    }));
    subscriptions.Hear<Items::OnEquipGroup>(Bind([onChanged](const Items::OnEquipGroup& e) {
        for (const Ref<IInventoryItem>& item : e.Items) onChanged(item->Data().Type);
    }));
}

}  // namespace game
