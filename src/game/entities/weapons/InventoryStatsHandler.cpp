/*
 * Turns worn items into stat modifiers and keeps these in step with the inventory. Initialize
 * counts what is worn at the start, then listens for equipping, unequipping and upgrades. The
 * handlers all work through AddStats and RemoveStats, which know an item's modifiers by its
 * AttributesData as their source. Once the stats are changed, the total power is calculated anew,
 * except when an item is taken off in a swap.
 */
#include "game/entities/weapons/InventoryStatsHandler.h"

#include "game/economy/stats/ICharacterStatsProvider.h"
#include "game/inventory/IInventoryService.h"
#include "game/inventory/ITotalPowerProvider.h"
#include "game/inventory/InventoryEvents.h"

namespace game {

void InventoryStatsHandler::Initialize() {
    // If one of these is missing, nothing is counted and nothing is heard, so the handlers below
    // can use all three without a check.
    if (!_services.Inventory || !_services.Upgrades || !_services.Catalogue) return;
    for (const Ref<IInventoryItem>& item : _services.Inventory->GetEquippedItems()) AddStats(item);
    if (_services.TotalPower) _services.TotalPower->SilenceRecalculateTotalPower();

    using Worn = InventoryEvents::Items;
    using Upgrades = InventoryEvents::Upgrades;
    // Without this, a second Initialize would leave each event answered twice.
    _subscriptions.Clear();
    // A single item goes the same way as a group, as a list of one.
    _subscriptions.Hear<Worn::OnEquipped>(Bind(this, [this](const Worn::OnEquipped& e) { Equip({&e.Item, 1}); }));
    _subscriptions.Hear<Worn::OnEquipGroup>(Bind(this, [this](const Worn::OnEquipGroup& e) { Equip(e.Items); }));
    _subscriptions.Hear<Worn::OnUnequipped>(Bind(this, [this](const Worn::OnUnequipped& e) {
        RemoveStats(e.Item);
        // In a swap the power isn't calculated for the moment when the slot is empty; Equip does
        // it for the item that comes in.
        if (!e.IsSwapped) RecalculatePower();
    }));
    _subscriptions.Hear<Upgrades::OnUpgrade>(
        Bind(this, [this](const Upgrades::OnUpgrade& e) { Refresh({&e.Item, 1}); }));
    _subscriptions.Hear<Upgrades::OnAutoUpgrade>(
        Bind(this, [this](const Upgrades::OnAutoUpgrade& e) { Refresh({&e.Item, 1}); }));
    _subscriptions.Hear<Upgrades::OnUpgradeGroup>(
        Bind(this, [this](const Upgrades::OnUpgradeGroup& e) { Refresh(e.Items); }));
}

void InventoryStatsHandler::Equip(Items items) {
    for (const Ref<IInventoryItem>& item : items) AddStats(item);
    RecalculatePower();
}

/// The slot was upgraded, so what is worn there counts anew, not the item in the bag that was looked at.
void InventoryStatsHandler::Refresh(Items upgraded) {
    const auto equipped = _services.Inventory->GetEquippedItems();
    for (const Ref<IInventoryItem>& item : upgraded) {
        const InventoryItemData* data = DataOf(item);
        for (const Ref<IInventoryItem>& worn : equipped) {
            const InventoryItemData* wornData = DataOf(worn);
            // AddStats takes the old modifiers off before it reads the level, so calling it again
            // is enough to bring in the new one.
            if (data && wornData && wornData->Type == data->Type) AddStats(worn);
        }
    }
    RecalculatePower();
}

void InventoryStatsHandler::AddStats(const Ref<IInventoryItem>& item) {
    const InventoryItemData* data = DataOf(item);
    if (!data) return;
    RemoveStats(item);  // nothing counts twice, however often it is announced
    const InventoryItemAttributesData& attributes = *data->AttributesData;
    // RemoveStats builds its source from the same pointer. If the two ever differed, old modifiers
    // would stay and add up with each refresh.
    const Ref<IStatModifySource> source(data->AttributesData.Get());
    // Tells whether the stat exists and leaves it to the caller what to do if not: a missing base
    // stat is logged, while the rarity and constant ones are passed over.
    const auto add = [&](const StatModifierData& modifier) {
        const Ref<Stat> stat = _services.Stats.GetStat(modifier.StatId);
        if (stat) stat->AddModifier(modifier.ModifierType, modifier.Value, source);
        return stat.IsSet();
    };

    const int level = _services.Upgrades->GetUpgradeLevel(item);
    const int maxLevel = _services.Upgrades->MaxUpgradeLevel();
    for (const InventoryItemStat& stat : attributes.BaseStats) {
        const float value = stat.Calculate(level, maxLevel, item->Rarity());
        if (add({stat.ID, StatModifierType::BaseFlatBonus, value})) continue;
        Log::Error(Format("[InventoryStatsHandler] Stat not found: {0}, item: {1}", stat.ID, data->ID));
    }
    for (const InventoryItemRarityStat& stat : attributes.RarityStats) {
        // Bonuses of several rarities can count together: each is added unless the catalogue ranks
        // its rarity above the item's.
        if (!_services.Catalogue->IsHigherRarity(stat.Rarity, item->Rarity())) add(stat.Modifier);
    }
    // These depend neither on level nor on rarity.
    for (const StatModifierData& modifier : attributes.ConstantStats) add(modifier);
}

void InventoryStatsHandler::RemoveStats(const Ref<IInventoryItem>& item) {
    const InventoryItemData* data = DataOf(item);
    if (data) _services.Stats.RemoveModifiers(Ref<IStatModifySource>(data->AttributesData.Get()));
}

// Null for an unset item, for one the catalogue has no data for, and for data without attributes.
// One check of the result is therefore enough before AttributesData is used.
const InventoryItemData* InventoryStatsHandler::DataOf(const Ref<IInventoryItem>& item) const {
    const InventoryItemData* data = item ? _services.Catalogue->GetItemData(item->ID()) : nullptr;
    return data && data->AttributesData ? data : nullptr;
}

void InventoryStatsHandler::RecalculatePower() {
    // Unlike the services that Initialize insists on, this one may be missing; the stats are kept
    // up all the same.
    if (_services.TotalPower) _services.TotalPower->RecalculateTotalPower();
}

}  // namespace game
