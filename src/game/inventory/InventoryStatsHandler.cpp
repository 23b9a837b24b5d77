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
    if (!_services.Inventory || !_services.Upgrades || !_services.Catalogue) return;
    for (const Ref<IInventoryItem>& item : _services.Inventory->GetEquippedItems()) AddStats(item);
    if (_services.TotalPower) _services.TotalPower->SilenceRecalculateTotalPower();

    using Worn = InventoryEvents::Items;
    using Upgrades = InventoryEvents::Upgrades;
    _subscriptions.Clear();
    _subscriptions.Hear<Worn::OnEquipped>(Bind(this, [this](const Worn::OnEquipped& e) { Equip({&e.Item, 1}); }));
    _subscriptions.Hear<Worn::OnEquipGroup>(Bind(this, [this](const Worn::OnEquipGroup& e) { Equip(e.Items); }));
    _subscriptions.Hear<Worn::OnUnequipped>(Bind(this, [this](const Worn::OnUnequipped& e) {
        RemoveStats(e.Item);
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

/// The place was upgraded, so what is worn there counts anew, not the item in the bag that was looked at.
void InventoryStatsHandler::Refresh(Items upgraded) {
    for (const Ref<IInventoryItem>& item : upgraded) {
        if (item) AddStats(_services.Inventory->GetEquippedItem(item->Data().Type));
    }
    RecalculatePower();
}

void InventoryStatsHandler::AddStats(const Ref<IInventoryItem>& item) {
    if (!item) return;
    RemoveStats(item);  // nothing counts twice, however often it is announced
    const InventoryItemData& data = item->Data();
    const auto add = [&](const StatModifierData& modifier) {
        const Ref<Stat> stat = _services.Stats.GetStat(modifier.StatId);
        if (stat) {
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
            if (!_services.Catalogue->IsHigherRarity({bonus.Rarity}, item->Rarity())) add(bonus.Modifier);
        }
    }
    for (const StatModifierData& modifier : data.ConstantStats) add(modifier);
}

void InventoryStatsHandler::RemoveStats(const Ref<IInventoryItem>& item) {
    if (item) _services.Stats.RemoveModifiers(SourceOf(item->Data()));
}

void InventoryStatsHandler::RecalculatePower() {
    if (_services.TotalPower) _services.TotalPower->RecalculateTotalPower();
}

}  // namespace game
