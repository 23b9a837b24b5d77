#pragma once

#include "game/inventory/InventoryEvents.h"
#include "game/ui/inventory/IInventoryWindowsProvider.h"

namespace game {

class IInventoryItemViewFactory;
class IInventoryService;
class IInventoryUpgradesService;

/// Opens and closes the windows of equipment when they are asked for, by whomever. They are read in a quiet moment, or
/// when the first of them is wanted, so no start pays for them.
class InventoryWindowsProvider final : public InstallerComponent, public IInventoryWindowsProvider {
public:
    void Install(Container& container) override;
    struct Services : Dependencies {
        Container& Scene;
        IAssetProvider& Assets;
        IInventoryService& Inventory;
        IInventoryUpgradesService& Upgrades;
        IInventoryItemViewFactory& ItemViews;
        IMessagingService& Messages;
    };
    void Construct(Services services) { _services.emplace(std::move(services)); }

    Ref<::game::InventoryWindow> InventoryWindow() const override { return _inventoryWindow; }
    Ref<InventoryItemWindow> ItemWindow() const override { return _itemWindow; }
    Ref<InventoryMergeWindow> MergeWindow() const override { return _mergeWindow; }
    Ref<InventoryMergeResultWindow> MergeResultWindow() const override { return _mergeResultWindow; }
    Ref<InventoryAutoMergeResultWindow> AutoMergeResultWindow() const override { return _autoMergeResultWindow; }
    Ref<InventoryUpgradeResultWindow> UpgradeResultWindow() const override { return _upgradeResultWindow; }

    void OnStart() override;

    REFLECT(InventoryWindowsProvider)

private:
    using Windows = InventoryEvents::Windows;

    void OpenInventory(InventoryCategory category);
    void CloseInventory();
    void OpenItem(const Ref<IInventoryItem>& item);
    void OpenPreview(const InventoryItemPreviewWindowOpenMessage& message);
    void OpenMerge();
    void CloseMerge();
    void ListenToResults();

    /// Makes the two that she opens most before she wants them, with views for things.
    Task<> Prepare();
    /// Makes it when it is first wanted.
    template <class Window>
    Window& Get(Ref<Window>& window, const char* key);

    std::optional<Services> _services;
    Ref<::game::InventoryWindow> _inventoryWindow;
    Ref<InventoryItemWindow> _itemWindow;
    Ref<InventoryMergeWindow> _mergeWindow;
    Ref<InventoryMergeResultWindow> _mergeResultWindow;
    Ref<InventoryAutoMergeResultWindow> _autoMergeResultWindow;
    Ref<InventoryUpgradeResultWindow> _upgradeResultWindow;
    Subscriptions _subscriptions;
};

}  // namespace game
