/*
 * Keeps a dot, a button and a price in step with whether at least one of the configured options is
 * open to the player. Answers are cached in _known: events heard while enabled erase them, and
 * OnUpdate asks the services again for those that are missing.
 */
#include "game/ui/inventory/InventoryOptionIndicator.h"

#include "game/economy/resources/ResourceMessages.h"
#include "game/inventory/IInventoryMergeService.h"
#include "game/inventory/IInventoryService.h"
#include "game/inventory/IInventoryUpgradesService.h"
#include "game/inventory/InventoryEvents.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/toolkit/buttons/BaseButton.h"
#include "game/ui/toolkit/buttons/RedDot.h"

namespace game {

DEFINE_REFLECTION(InventoryOptionIndicator, NoBase, _options, _category, _dot, _button, _price, _priceTemplate)
REGISTER_TYPE(InventoryOptionIndicator);

void InventoryOptionIndicator::OnEnable() {
    // Nothing is heard while disabled, so answers from before may be out of date.
    ForgetAll();
    // The event types travel as empty type_identity values, which lets the lambda deduce them and
    // subscribe to each in one fold.
    const auto follow = [this]<class... Events>(std::type_identity<Events>...) {
        (_subscriptions.Hear<Events>(Bind<&InventoryOptionIndicator::ForgetAll>(this)), ...);
    };
    using Items = InventoryEvents::Items;
    using Upgrades = InventoryEvents::Upgrades;
    follow(std::type_identity<Items::OnAdded>(), std::type_identity<Items::OnRemoved>(),
           std::type_identity<Items::OnNewMarkerRemoved>(), std::type_identity<Items::OnEquipRequest>(),
           std::type_identity<Items::OnUnequipRequest>(), std::type_identity<Items::OnEquipGroup>(),
           std::type_identity<Upgrades::OnUpgrade>(), std::type_identity<Upgrades::OnAutoUpgrade>(),
           std::type_identity<Upgrades::OnUpgradeGroup>());
    _subscriptions.Add(_services->Inventory.OnCategoryUnlocked, Bind(this, [this](InventoryCategory) { ForgetAll(); }));
    // A changed resource touches only this answer. With New and AutoUpgrade configured, one of two
    // remains known, and the next update asks about AutoUpgrade alone.
    _subscriptions.Hear<ResourceValueUpdatedMessage>(
        _services->Messages, Bind(this, [this] { _known.erase(InventoryOption::AutoUpgrade); }));
}

void InventoryOptionIndicator::OnUpdate() {
    // Equal sizes mean that no answer is missing. This relies on _options holding no duplicates,
    // since the map keeps one entry per option.
    if (_known.size() == _options.size()) return;
    bool isAvailable = false;
    for (const InventoryOption option : _options) {
        // The loop does not stop at the first true: an option left out would keep the sizes
        // unequal and repeat this work each frame.
        const auto [known, isNew] = _known.emplace(option, false);
        if (isNew) known->second = IsAvailable(option);
        isAvailable = isAvailable || known->second;
    }
    if (_dot) isAvailable ? _dot->Show() : _dot->Hide();
    if (_button) _button->SetInteractable(isAvailable);
    if (_price) ShowPrice();
}

void InventoryOptionIndicator::ShowPrice() {
    DestroyChildren(*_price);
    _services->Prices.CreatePrefabs({Ref<IPaymentPrefab>(_priceTemplate)},
                                    _services->Upgrades.GetAutoUpgradeCost(_category), _price);
}

// AutoEquip and AutoMerge are asked without a category; the others look at _category, and Merge
// also needs its own category unlocked.
bool InventoryOptionIndicator::IsAvailable(InventoryOption option) const {
    switch (option) {
        case InventoryOption::New:
            return _services->Inventory.HasNewItems(_category);
        case InventoryOption::AutoEquip:
            return _services->Inventory.IsAutoEquipAvailable();
        case InventoryOption::Merge:
            return _services->Inventory.IsCategoryUnlocked(InventoryCategory::Merge) &&
                   _services->Merges.HasItemsForMerge(_category);
        case InventoryOption::AutoMerge:
            return _services->Merges.HasItemsForAutoMerge();
        case InventoryOption::AutoUpgrade:
            return _services->Upgrades.IsAutoUpgradeAvailable(_category);
    }
    return false;
}

}  // namespace game
