/*
 * Keeps the character's stats in step with what is worn. Initialize counts what is worn already
 * and then listens for equipment and upgrades. Each event leads to Refresh, which counts the
 * places of the changed items again and then has the total power worked out once. A count takes
 * away what the place gave before and adds what its present item gives, so repeating it doesn't
 * add anything twice.
 */
#include "game/inventory/InventoryStatsHandler.h"

#include "game/economy/stats/ICharacterStatsProvider.h"
#include "game/inventory/IInventoryService.h"
#include "game/inventory/IInventoryUpgradesService.h"
#include "game/inventory/ITotalPowerProvider.h"
#include "game/inventory/InventoryCatalogue.h"
#include "game/inventory/InventoryEvents.h"

namespace game {

namespace {

/// What she wears of one definition is one thing at most.
Ref<IStatModifySource> SourceOf(const InventoryItemData& data) { return const_cast<InventoryItemData&>(data); }

}  // namespace

void InventoryStatsHandler::Initialize() {
    // Without one of these three nothing can be counted, and nothing is subscribed. Total power
    // may be missing: it is checked at each use.
    if (!_services.Inventory || !_services.Upgrades || !_services.Catalogue) return;
    for (const Ref<IInventoryItem>& item : _services.Inventory->GetEquippedItems()) Count(item->Data().Type);
    if (_services.TotalPower) _services.TotalPower->SilenceRecalculateTotalPower();

    using Worn = InventoryEvents::Items;
    using Upgrades = InventoryEvents::Upgrades;
    // A second Initialize would otherwise leave two listeners for each event.
    _subscriptions.Clear();
    // The braces make a view of the single item inside the event, good for the length of this
    // call.
    _subscriptions.Hear<Worn::OnEquipped>(Bind(this, [this](const Worn::OnEquipped& e) { Refresh({&e.Item, 1}); }));
    _subscriptions.Hear<Worn::OnEquipGroup>(Bind(this, [this](const Worn::OnEquipGroup& e) { Refresh(e.Items); }));
    _subscriptions.Hear<Worn::OnUnequipped>(Bind(this, [this](const Worn::OnUnequipped& e) {
        if (!e.IsSwapped) Refresh({&e.Item, 1});  // what is swapped counts until the next thing is there
    }));
    _subscriptions.Hear<Upgrades::OnUpgrade>(
        Bind(this, [this](const Upgrades::OnUpgrade& e) { Refresh({&e.Item, 1}); }));
    _subscriptions.Hear<Upgrades::OnAutoUpgrade>(
        Bind(this, [this](const Upgrades::OnAutoUpgrade& e) { Refresh({&e.Item, 1}); }));
    _subscriptions.Hear<Upgrades::OnUpgradeGroup>(
        Bind(this, [this](const Upgrades::OnUpgradeGroup& e) { Refresh(e.Items); }));
}

// The items only tell which places to look at. What counts is what is worn there now.
void InventoryStatsHandler::Refresh(Items changed) {
    for (const Ref<IInventoryItem>& item : changed) {
        if (item) Count(item->Data().Type);
    }
    RecalculatePower();
}

void InventoryStatsHandler::Count(InventoryItemType place) {
    // Has to come before the new stats are added. Two items of one definition share one source, so
    // removing afterwards would take the new modifiers as well. The place is left empty in case
    // nothing is worn there any more.
    if (const auto before = std::exchange(_counted[place], {})) _services.Stats.RemoveModifiers(before);
    const Ref<IInventoryItem> worn = _services.Inventory->GetEquippedItem(place);
    if (!worn) return;
    _counted[place] = SourceOf(worn->Data());
    AddStats(worn);
}

void InventoryStatsHandler::AddStats(const Ref<IInventoryItem>& item) {
    const InventoryItemData& data = item->Data();
    const auto add = [&](const StatModifierData& modifier) {
        const Ref<Stat> stat = _services.Stats.GetStat(modifier.StatId);
        if (stat) {
            // The definition is the source under which Count later removes all that was added
            // here. A stat that isn't found is logged, and the others are still added.
            stat->AddModifier(modifier.ModifierType, modifier.Value, SourceOf(data));
        } else {
            Log::Error(Format("[InventoryStatsHandler] Stat not found: {0}, item: {1}", modifier.StatId, data.ID));
        }
    };

    const int level = _services.Upgrades->GetUpgradeLevel(data.Type);
    for (const InventoryItemStat& stat : data.BaseStats) {
        add({stat.ID, StatModifierType::BaseFlatBonus, _services.Catalogue->GetStatValue(stat, level, item->Rarity())});
    }
    if (data.Bonuses) {
        for (const InventoryItemRarityStat& bonus : data.Bonuses->Stats) {
            // Bonuses add up: those of the item's own rarity and of lower ones count, and higher
            // ones are left out.
            if (!_services.Catalogue->IsHigherRarity({bonus.Rarity}, item->Rarity())) add(bonus.Modifier);
        }
    }
    // These depend on neither level nor rarity and are added as they stand.
    for (const StatModifierData& modifier : data.ConstantStats) add(modifier);
}

void InventoryStatsHandler::RecalculatePower() {
    if (_services.TotalPower) _services.TotalPower->RecalculateTotalPower();
}

}  // namespace game
