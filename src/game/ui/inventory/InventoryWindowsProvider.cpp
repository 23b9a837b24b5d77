/*
 * Turns inventory events and messages into windows that open and close. OnStart subscribes and
 * sets Prepare going, which builds the inventory and item windows ahead of their first use; a
 * window asked for sooner, or not prepared, is built by Get and kept in its field. A field is null
 * until then, so closing has to check it. The merge window takes the inventory's place, and
 * CloseMerge brings the inventory back.
 */
#include "game/ui/inventory/InventoryWindowsProvider.h"

#include "game/assets/IAssetProvider.h"
#include "game/inventory/IInventoryService.h"
#include "game/inventory/IInventoryUpgradesService.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/inventory/IInventoryItemViewFactory.h"
#include "game/ui/inventory/InventoryCharacterPreview.h"
#include "game/ui/inventory/InventoryItemView.h"
#include "game/ui/inventory/InventoryItemWindow.h"
#include "game/ui/inventory/InventoryMergeWindow.h"
#include "game/ui/inventory/InventoryResultWindows.h"
#include "game/ui/inventory/InventoryWindow.h"

namespace game {

REGISTER_TYPE(InventoryWindowsProvider);

namespace {

constexpr const char* InventoryKey = "UI/Inventory/Window";
constexpr const char* ItemKey = "UI/Inventory/ItemWindow";
constexpr const char* MergeKey = "UI/Inventory/MergeWindow";
constexpr const char* MergeResultKey = "UI/Inventory/MergeResult";
constexpr const char* AutoMergeResultKey = "UI/Inventory/AutoMergeResult";
constexpr const char* UpgradeResultKey = "UI/Inventory/UpgradeResult";

template <class Window>
void HideIfThere(const Ref<Window>& window) {
    if (window) window->Hide();
}

}  // namespace

void InventoryWindowsProvider::Install(Container& container) {
    container.Bind<IInventoryWindowsProvider>().Instance(*this);
}

void InventoryWindowsProvider::OnStart() {
    _subscriptions.Hear<Windows::OnInventoryWindowOpen>(
        Bind(this, [this](const Windows::OnInventoryWindowOpen& event) { OpenInventory(event.Category); }));
    _subscriptions.Hear<InventoryWindowOpenMessage>(
        _services->Messages,
        Bind(this, [this](const InventoryWindowOpenMessage& message) { OpenInventory(message.Category); }));
    _subscriptions.Hear<Windows::OnInventoryWindowClose>(Bind<&InventoryWindowsProvider::CloseInventory>(this));
    _subscriptions.Hear<Windows::OnItemWindowOpen>(
        Bind(this, [this](const Windows::OnItemWindowOpen& event) { OpenItem(event.Item); }));
    _subscriptions.Hear<Windows::OnItemWindowClose>(Bind(this, [this] { HideIfThere(_itemWindow); }));
    _subscriptions.Hear<InventoryItemPreviewWindowOpenMessage>(_services->Messages,
                                                               Bind<&InventoryWindowsProvider::OpenPreview>(this));
    _subscriptions.Hear<Windows::OnMergeWindowOpen>(Bind<&InventoryWindowsProvider::OpenMerge>(this));
    _subscriptions.Hear<Windows::OnMergeWindowClose>(Bind<&InventoryWindowsProvider::CloseMerge>(this));
    ListenToResults();
    // Nobody waits for this task, so requests are answered while it is still running.
    Prepare().Forget();
}

void InventoryWindowsProvider::ListenToResults() {
    _subscriptions.Hear<Windows::OnMergeResultWindowOpen>(
        Bind(this, [this](const Windows::OnMergeResultWindowOpen& event) {
            Get(_mergeResultWindow, MergeResultKey).Show(event.ResultItem);
        }));
    _subscriptions.Hear<Windows::OnMergeResultWindowClose>(Bind(this, [this] { HideIfThere(_mergeResultWindow); }));
    _subscriptions.Hear<Windows::OnAutoMergeResultWindowOpen>(
        Bind(this, [this](const Windows::OnAutoMergeResultWindowOpen& event) {
            Get(_autoMergeResultWindow, AutoMergeResultKey).Show(event.ResultItems);
        }));
    _subscriptions.Hear<Windows::OnAutoMergeResultWindowClose>(
        _services->Messages, Bind(this, [this] { HideIfThere(_autoMergeResultWindow); }));
    _subscriptions.Add(_services->Upgrades.OnUpgradeOperationCompleted,
                       Bind(this, [this](const InventoryUpgradeOperationResult& result) {
                           Get(_upgradeResultWindow, UpgradeResultKey).Show(result);
                       }));
}

Task<> InventoryWindowsProvider::Prepare() {
    constexpr float QuietSeconds = 3;
    // Waits at least once, even when the feature is open already, and then looks again every 3
    // seconds.
    do {
        co_await Seconds(QuietSeconds);
    } while (!_services->Inventory.IsFeatureUnlocked());
    // Awaited before Get, which takes its load result on the spot and would have to do the waiting
    // itself.
    co_await _services->Assets.LoadAsync<SceneObject>(InventoryKey)->Task();
    Get(_inventoryWindow, InventoryKey);
    // Building and preparing the preview fall into different frames, so their costs don't add up
    // in one.
    co_await NextFrame();
    _inventoryWindow->Owner().GetBelow<InventoryCharacterPreview>(Inactive::Include)->Prepare();
    co_await _services->Assets.LoadAsync<SceneObject>(ItemKey)->Task();
    Get(_itemWindow, ItemKey);
    constexpr int InSight = 40;
    std::vector<Ref<InventoryItemView>> views;
    // One view a frame spreads the cost over 40 frames. All are held until the last is made,
    // because a factory that reuses despawned views could otherwise hand out the same one again
    // and again.
    while (views.size() < InSight) {
        co_await NextFrame();
        views.push_back(_services->ItemViews.Create({}, Ref(Owner())));
        views.back()->SetVisible(false).SetSelectButton(false);  // they lie in the middle, where she steers
    }
    for (const Ref<InventoryItemView>& view : views) view->Despawn();
}

template <class Window>
Window& InventoryWindowsProvider::Get(Ref<Window>& window, const char* key) {
    // Only the first call loads and builds; the window then stays in the caller's field, so
    // Prepare and an early request share one instance.
    if (!window) {
        const Ptr<SceneObject> source = _services->Assets.Load<SceneObject>(key)->Result();
        window = _services->Scene.Instantiate(*source, {.Parent = Ref(Owner())})->Get<Window>();
    }
    return *window;
}

// The inventory, and what takes its place

void InventoryWindowsProvider::OpenInventory(InventoryCategory category) {
    // While the feature is locked, a request is answered with the close event, which also comes
    // back to CloseInventory.
    if (_services->Inventory.IsFeatureUnlocked()) return Get(_inventoryWindow, InventoryKey).Show(category);
    // The game waits for it already.
    EventHolder<Windows::OnInventoryWindowClose>::CallEvent({});
}

void InventoryWindowsProvider::CloseInventory() {
    HideIfThere(_itemWindow);
    // Hidden directly and not through CloseMerge, which would show the inventory again.
    HideIfThere(_mergeWindow);
    HideIfThere(_inventoryWindow);
}

void InventoryWindowsProvider::OpenMerge() {
    // Merging starts from the inventory's current page, so without that window there is nothing to
    // open it on.
    if (!_inventoryWindow) return;
    // Suspended, not closed: the visit goes on while she merges.
    _inventoryWindow->Hide(true);
    Get(_mergeWindow, MergeKey).Show(_inventoryWindow->CurrentCategory());
}

void InventoryWindowsProvider::CloseMerge() {
    // A close event that comes when no merge window is showing must not bring up the inventory.
    if (!_mergeWindow || !_mergeWindow->IsShowing()) return;
    _mergeWindow->Hide();
    // There is an inventory window here, since OpenMerge builds the merge window only when there
    // is one. None leads back to the page she left.
    _inventoryWindow->Show(InventoryCategory::None);
}

// One thing

void InventoryWindowsProvider::OpenItem(const Ref<IInventoryItem>& item) {
    // A request that comes while an item window is showing is dropped, as is one without an item.
    if (item && !(_itemWindow && _itemWindow->IsShowing())) Get(_itemWindow, ItemKey).Show(item);
}

void InventoryWindowsProvider::OpenPreview(const InventoryItemPreviewWindowOpenMessage& message) {
    // It never takes the place of one of hers.
    if (_itemWindow && _itemWindow->IsShowing() && !_itemWindow->IsPreviewMode()) return;
    if (message.ItemId.empty() || message.Rarity.Type == InventoryRarityType::None) return;
    const Ptr<IInventoryItem> item = _services->Inventory.CreateItem(message.ItemId, message.Rarity);
    // If no item could be made from the message, no window is built or shown.
    if (item) Get(_itemWindow, ItemKey).ShowPreview(item);
}

}  // namespace game
