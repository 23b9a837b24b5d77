/*
 * Keeps the button that opens the inventory hidden until the feature is unlocked. OnStart makes a
 * press raise the open event, sets the button by the present state, and then waits for the
 * unlocking message to bring it in with an animation. Construct must have run by then, since
 * OnStart uses both services.
 */
#include "game/inventory/IInventoryService.h"
#include "game/inventory/InventoryEvents.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

/// The way to her equipment, from the moment on that she has any.
class InventoryWindowButtonActivator final : public Component {
public:
    void Construct(IInventoryService& inventory, IMessagingService& messages) {
        _inventory = &inventory;
        _messages = &messages;
    }

    void OnStart() override {
        _inventoryWindowOpenButton->Subscribe(
            Bind([] { EventHolder<InventoryEvents::Windows::OnInventoryWindowOpen>::CallEvent({}); }));
        _inventoryWindowOpenButton->Owner().SetActive(_inventory->IsFeatureUnlocked());
        // The state above is read only once, so an unlock during play reaches the button through
        // this message alone.
        _subscriptions.Hear<InventoryEvents::General::OnFeatureUnlocked>(
            *_messages, Bind(this, [this] { SetActiveWithAnimation(_inventoryWindowOpenButton); }));
    }

private:
    Ref<BaseButton> _inventoryWindowOpenButton;
    IInventoryService* _inventory = nullptr;
    IMessagingService* _messages = nullptr;
    Subscriptions _subscriptions;

public:
    REFLECT(InventoryWindowButtonActivator, _inventoryWindowOpenButton)
};
REGISTER_TYPE(InventoryWindowButtonActivator);

}  // namespace game
