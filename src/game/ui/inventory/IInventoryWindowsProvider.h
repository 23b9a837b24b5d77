#pragma once

namespace game {

class InventoryAutoMergeResultWindow;
class InventoryItemWindow;
class InventoryMergeResultWindow;
class InventoryMergeWindow;
class InventoryUpgradeResultWindow;
class InventoryWindow;

/// The windows of equipment in this scene. Each is missing until it is first wanted, and may be there without being
/// shown. They open and close with InventoryEvents::Windows.
class IInventoryWindowsProvider {
public:
    virtual ~IInventoryWindowsProvider() = default;
    virtual Ref<::game::InventoryWindow> InventoryWindow() const = 0;
    virtual Ref<InventoryItemWindow> ItemWindow() const = 0;
    virtual Ref<InventoryMergeWindow> MergeWindow() const = 0;
    virtual Ref<InventoryMergeResultWindow> MergeResultWindow() const = 0;
    virtual Ref<InventoryAutoMergeResultWindow> AutoMergeResultWindow() const = 0;
    virtual Ref<InventoryUpgradeResultWindow> UpgradeResultWindow() const = 0;
};

}  // namespace game
