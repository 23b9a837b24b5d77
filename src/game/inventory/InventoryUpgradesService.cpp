/*
 * Raises the upgrade levels of what the hero wears, in exchange for resources. A level belongs to
 * the slot and not to the item, so another item of the same type has it too. TryUpgrade is the one
 * way to pay and raise a level: Upgrade calls it once, MaxUpgrade until it refuses, and
 * AutoUpgrade along a plan. PlanFor only calculates, and also serves the cost previews. Events and
 * analytics follow once levels have changed in the record.
 */
#include "game/inventory/InventoryUpgradesService.h"

#include "game/economy/payment/IPaySummarizer.h"
#include "game/economy/payment/IPaymentService.h"
#include "game/economy/payment/PayData.h"
#include "game/inventory/IInventoryService.h"
#include "game/inventory/InventoryAnalytics.h"
#include "game/inventory/InventoryCatalogue.h"
#include "game/inventory/InventoryEvents.h"
#include "game/inventory/InventoryRecord.h"

namespace game {

using Upgrades = InventoryEvents::Upgrades;

namespace {

void Append(PayList& list, const PayList& more) { list.insert(list.end(), more.begin(), more.end()); }

}  // namespace

int InventoryUpgradesService::MaxUpgradeLevel() const { return _services.Catalogue.Items().MaxUpgradeLevel; }

// A type without a slot counts as level 1.
int InventoryUpgradesService::GetUpgradeLevel(InventoryItemType type) const {
    const InventorySlotData* slot = _services.Catalogue.GetSlotData(type);
    return slot ? _services.Record.GetUpgradeLevel(slot->ID) : 1;
}

PayList InventoryUpgradesService::GetUpgradeCost(InventoryItemType type) const {
    return CostFrom(type, GetUpgradeLevel(type));
}
// The price of the step from this level to the next, with one entry for each part of the slot's
// cost. Empty when the type has no slot.
PayList InventoryUpgradesService::CostFrom(InventoryItemType type, int level) const {
    const InventorySlotData* slot = _services.Catalogue.GetSlotData(type);
    PayList cost;
    if (!slot) return cost;
    for (const InventoryUpgradeCostData& part : slot->UpgradeCost) {
        cost.push_back(New<ResourcePayData>(part.Resource, part.Calculate(level)));
    }
    return cost;
}

bool InventoryUpgradesService::IsUpgradeAvailable(InventoryItemType type) const {
    if (IsMaxUpgradeLevel(type)) return false;
    const PayList cost = GetUpgradeCost(type);
    // An empty cost means that there is nothing to buy, not that it is free. TryUpgrade relies on
    // this: a cost that isn't empty proves that the slot exists.
    return !cost.empty() && _services.Payment.CanPayAll(cost);
}

InventoryItems InventoryUpgradesService::WornIn(InventoryCategory category) const {
    InventoryItems worn = _services.Inventory.GetEquippedItems();
    if (category == InventoryCategory::All) return worn;
    std::erase_if(worn, [&](const Ref<IInventoryItem>& item) { return item->Data().Category != category; });
    return worn;
}

bool InventoryUpgradesService::IsAutoUpgradeAvailable(InventoryCategory category) const {
    return std::ranges::any_of(
        WornIn(category), [this](const Ref<IInventoryItem>& item) { return IsUpgradeAvailable(item->Data().Type); });
}

// Spends in thought what she has, always on the step that gives the most power for its price. A
// gain of 10 for 50 is worth 0.2 and goes before a gain of 12 for 100, worth 0.12. The chosen
// place is then valued again at its next level. Each round raises a level or drops a place, so the
// loop ends.
InventoryUpgradesService::Plan InventoryUpgradesService::PlanFor(const InventoryItems& items) const {
    struct Place {
        Ref<IInventoryItem> Item;
        int Level = 0;
        PayList Cost;
        double Worth = 0;  // power for what one coin buys
    };
    const auto look = [this](const Ref<IInventoryItem>& item, int level) {
        Place place{item, level, CostFrom(item->Data().Type, level)};
        int64_t price = 0;
        // Amounts of different resources are added one to one.
        for (const auto& [resource, amount] : ResourcesIn(place.Cost)) price += amount;
        const InventoryCatalogue& catalogue = _services.Catalogue;
        const float gain = catalogue.GetPower(*item, level + 1) - catalogue.GetPower(*item, level);
        // A price of zero counts as 1, which avoids a division by zero.
        place.Worth = gain / static_cast<double>(std::max<int64_t>(price, 1));
        return place;
    };
    std::vector<Place> places;
    for (const Ref<IInventoryItem>& item : items) {
        places.push_back(look(item, GetUpgradeLevel(item->Data().Type)));
    }
    Plan plan;
    while (!places.empty()) {
        const auto best = std::ranges::max_element(places, {}, &Place::Worth);  // the first of equal ones
        // A copy, so that a step that can't be paid leaves the plan's cost as it was. What must be
        // affordable is the whole plan with this step, not the step alone.
        PayList cost = plan.Cost;
        Append(cost, best->Cost);
        if (best->Level >= MaxUpgradeLevel() || best->Cost.empty() || !_services.Payment.CanPayAll(cost)) {
            // Only this place is out; a cheaper step elsewhere may still fit. The iterator is
            // invalid after this, so the round ends here.
            places.erase(best);  // prices only rise
            continue;
        }
        plan.Steps.push_back(best->Item);
        plan.Cost = _services.Prices.Summarize(cost);
        *best = look(best->Item, best->Level + 1);
    }
    return plan;
}

std::optional<PayList> InventoryUpgradesService::TryUpgrade(InventoryItemType type) {
    if (!IsUpgradeAvailable(type)) return std::nullopt;
    // Read before the level rises, since afterwards the same call gives the price of the next
    // step.
    const PayList cost = GetUpgradeCost(type);
    // Payment comes before the change of level, so a refusal leaves the record untouched.
    if (!_services.Payment.TryPayAll(cost)) return std::nullopt;
    {
        // The inner block ends this object's life before OnUpgraded tells others.
        const auto deed = _services.Record.Begin();
        _services.Record.SetUpgradeLevel(_services.Catalogue.GetSlotData(type)->ID, GetUpgradeLevel(type) + 1);
    }
    OnUpgraded(type);
    return cost;
}

void InventoryUpgradesService::Upgrade(const Ref<IInventoryItem>& item) {
    if (!item) return;
    const int before = GetUpgradeLevel(item->Data().Type);
    // When the step is refused, neither analytics nor the event hears of it.
    if (!TryUpgrade(item->Data().Type)) return;
    InventoryAnalytics::TrackUpgrade(*item, before, GetUpgradeLevel(item->Data().Type));
    EventHolder<Upgrades::OnUpgrade>::CallEvent({item});
}

InventoryUpgradeOperationResult InventoryUpgradesService::MaxUpgrade(const Ref<IInventoryItem>& item) {
    InventoryUpgradeOperationResult result;
    if (!item) return result;
    const InventoryItemType type = item->Data().Type;
    // The level before the first step. If she starts at 4 and can pay twice, this stays 4 and
    // CurrentLevel becomes 6.
    InventoryUpgradeItemResult changed{.Item = item, .PreviousLevel = GetUpgradeLevel(type)};
    while (const auto cost = TryUpgrade(type)) Append(changed.SpentResources, *cost);
    changed.CurrentLevel = GetUpgradeLevel(type);
    // Sent even when no step was made; ChangedItems then stays empty. It comes before the move
    // below, which empties the entry.
    EventHolder<Upgrades::OnAutoUpgrade>::CallEvent({item, changed.UpgradeSteps()});
    if (changed.UpgradeSteps() > 0) result.ChangedItems.push_back(std::move(changed));
    Complete(result);
    return result;
}

InventoryUpgradeOperationResult InventoryUpgradesService::AutoUpgrade(InventoryCategory category) {
    InventoryUpgradeOperationResult result;
    InventoryItems steps;
    // The plan is made once, before anything is paid, and its steps are then bought in the same
    // order.
    for (const Ref<IInventoryItem>& item : PlanFor(WornIn(category)).Steps) {
        const int before = GetUpgradeLevel(item->Data().Type);
        const auto cost = TryUpgrade(item->Data().Type);
        // The plan counted on every step before it, so the first refusal ends the whole run. What
        // was bought until then stays.
        if (!cost) break;
        steps.push_back(item);
        // Steps of one item are gathered in one entry: A, B, A gives two entries, with A's
        // PreviousLevel from its first step and CurrentLevel from its last. The list of steps
        // keeps all three.
        auto changed = std::ranges::find(result.ChangedItems, item, &InventoryUpgradeItemResult::Item);
        if (changed == result.ChangedItems.end()) {
            changed = result.ChangedItems.insert(changed, {.Item = item, .PreviousLevel = before});
        }
        changed->CurrentLevel = before + 1;
        Append(changed->SpentResources, *cost);
    }
    EventHolder<Upgrades::OnUpgradeGroup>::CallEvent({steps});
    Complete(result);
    return result;
}

// Closes an operation of one or more steps: adds up totals, merges what was spent and reports each
// item once. Without changes it tells nobody. It adds to the totals, so it must run once for a
// result.
void InventoryUpgradesService::Complete(InventoryUpgradeOperationResult& result) {
    if (!result.HasChanges()) return;
    for (InventoryUpgradeItemResult& changed : result.ChangedItems) {
        result.TotalUpgradeSteps += changed.UpgradeSteps();
        Append(result.TotalSpent, changed.SpentResources);
        changed.SpentResources = _services.Prices.Summarize(changed.SpentResources);
        InventoryAnalytics::TrackUpgrade(*changed.Item, changed.PreviousLevel, changed.CurrentLevel);
    }
    result.TotalSpent = _services.Prices.Summarize(result.TotalSpent);
    // Last, so that listeners get the finished totals.
    OnUpgradeOperationCompleted(result);
}

}  // namespace game
