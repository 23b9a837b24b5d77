#include "game/ui/inventory/InventoryWindowsProvider.h"

#include "game/assets/IAssetProvider.h"
#include "game/inventory/IInventoryService.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/inventory/InventoryWindow.h"

namespace game {

DEFINE_REFLECTION(InventoryWindowsProvider, NoBase, _inventoryWindowKey, _quietAfter)
REGISTER_TYPE(InventoryWindowsProvider);

void InventoryWindowsProvider::Install(Container& container) {
    container.Bind<IInventoryWindowsProvider>().Instance(*this);
}

void InventoryWindowsProvider::OnStart() {
    _subscriptions.Hear<Windows::OnInventoryWindowOpen>(
        Bind(this, [this](const Windows::OnInventoryWindowOpen& event) { OpenInventory(event.Category); }));
    _subscriptions.Hear<InventoryWindowOpenMessage>(
        _services->Messages,
        Bind(this, [this](const InventoryWindowOpenMessage& message) { OpenInventory(message.Category); }));
    _subscriptions.Hear<Windows::OnInventoryWindowClose>(Bind(this, [this] {
        if (_inventoryWindow) _inventoryWindow->Hide();
    }));
    Prepare().Forget();
}

Task<> InventoryWindowsProvider::Prepare() {
    co_await Seconds(_quietAfter);
    while (!_services->Inventory.IsFeatureUnlocked()) co_await Seconds(_quietAfter);
    co_await _services->Assets.LoadAsync<SceneObject>(_inventoryWindowKey)->Task();
    if (!_inventoryWindow) _inventoryWindow = Create<::game::InventoryWindow>(_inventoryWindowKey);
}

template <class Window>
Ref<Window> InventoryWindowsProvider::Create(const std::string& key) {
    const Ptr<SceneObject> source = _services->Assets.Load<SceneObject>(key)->Result();
    return source ? _services->Scene.Instantiate(*source, {.Parent = Ref(Owner())})->Get<Window>() : Ref<Window>();
}

void InventoryWindowsProvider::OpenInventory(InventoryCategory category) {
    if (!_inventoryWindow) _inventoryWindow = Create<::game::InventoryWindow>(_inventoryWindowKey);
    if (_services->Inventory.IsFeatureUnlocked() && _inventoryWindow) return _inventoryWindow->Show(category);
    // The game waits for it already.
    EventHolder<Windows::OnInventoryWindowClose>::CallEvent({});
}

}  // namespace game
