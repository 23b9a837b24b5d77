#pragma once

#include "game/economy/payment/IPaymentPrefabCreatorService.h"
#include "game/inventory/InventoryTypes.h"

namespace game {

class IInventoryMergeService;
class IInventoryService;
class IInventoryUpgradesService;
class RedDot;

/// What she could do with her equipment.
enum class InventoryOption {
    New,          // look at something
    AutoEquip,    // wear something better
    AutoUpgrade,  // pay for a better place
    Merge,        // make one thing of several
    AutoMerge     // the same without a loss
};
REFLECT_ENUM(InventoryOption, New, AutoEquip, AutoUpgrade, Merge, AutoMerge);

/// Tells whether she can do any of some things: by a dot, and by a button that can be pressed only then, with what all
/// upgrades together cost now. Looks once a frame at most, however much has changed.
class InventoryOptionIndicator final : public Component {
public:
    struct Services : Dependencies {
        IInventoryService& Inventory;
        IInventoryUpgradesService& Upgrades;
        IInventoryMergeService& Merges;
        IPaymentPrefabCreatorService& Prices;
        IMessagingService& Messages;
    };
    void Construct(Services services) { _services.emplace(std::move(services)); }

    void OnEnable() override;
    void OnUpdate() override;
    void OnDisable() override { _subscriptions.Clear(); }

    DECLARE_REFLECTION(InventoryOptionIndicator)

private:
    bool IsAvailable(InventoryOption option) const;
    void ForgetAll() { _known.clear(); }
    void ShowPrice();

    std::vector<InventoryOption> _options;
    InventoryCategory _category = InventoryCategory::All;  // whose new things and places count
    Optional<RedDot> _dot;
    Optional<BaseButton> _button;
    Optional<SceneObject> _price;
    Ptr<ResourcePaymentPrefab> _priceTemplate;

    std::optional<Services> _services;
    std::map<InventoryOption, bool> _known;  // what is missing is looked up anew
    Subscriptions _subscriptions;
};

}  // namespace game
