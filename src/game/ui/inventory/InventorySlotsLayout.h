#pragma once

#include "game/ui/inventory/InventoryItemSlotView.h"

namespace game {

class IInventoryService;
class IInventoryUpgradesService;
class InventoryCatalogue;

/// The places of one page around her, with what she wears there.
class InventorySlotsLayout final : public Component {
public:
    struct Services : Dependencies {
        IInventoryService& Inventory;
        IInventoryUpgradesService& Upgrades;
        InventoryCatalogue& Catalogue;
    };
    void Construct(Services services) { _services.emplace(std::move(services)); }

    void Open(InventoryCategory category);
    /// After a change. Places that have become better knock.
    void Redraw();
    /// Null for a place that isn't here.
    Ref<InventoryItemSlotView> GetView(InventoryItemType type) const;

    DECLARE_REFLECTION(InventorySlotsLayout)

private:
    std::vector<Ref<InventoryItemSlotView>> _slotViews;
    Optional<SceneObject> _shownWhenFull;  // something worn in every place

    std::optional<Services> _services;
    InventoryCategory _category = InventoryCategory::None;
    std::map<InventoryItemType, int> _levels;  // that are shown
};

}  // namespace game
