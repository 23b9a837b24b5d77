/*
 * A button that, when pressed, publishes a message asking for the preview of one configured item
 * in a configured rarity.
 */
#include "game/inventory/InventoryEvents.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

/// Shows a thing in full that the player may not have.
class InventoryItemPreviewButton final : public Component {
public:
    void Construct(IMessagingService& messages) { _messages = &messages; }
    void OnWake() override {
        // The messages are reached through the pointer at the time of the press, so Construct may
        // also come after OnWake, but has to come before the first press.
        _button->Subscribe(
            Bind(this, [this] { _messages->Publish(InventoryItemPreviewWindowOpenMessage{_itemId, _rarity}); }));
    }

private:
    Ref<BaseButton> _button;
    std::string _itemId;
    InventoryRarity _rarity;
    IMessagingService* _messages = nullptr;

public:
    REFLECT(InventoryItemPreviewButton, _button, _itemId, _rarity)
};
REGISTER_TYPE(InventoryItemPreviewButton);

}  // namespace game
