/*
 * Two buttons that lead into the shop by raising its OnShow event, without knowing the screen. The
 * first is hidden until the shop is unlocked and carries signs for a waiting video and a lost
 * connection; the second also publishes which target to bring into sight. Both need Construct
 * before they are started or pressed.
 */
#include "game/audio/SoundHandler.h"
#include "game/device/IInternetStatusService.h"
#include "game/messaging/IMessagingService.h"
#include "game/shop/IShopTabService.h"
#include "game/shop/ShopMessages.h"
#include "game/ui/UIEvents.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

// Ways into the shop.

namespace game {

/// The display's own, from the quest on that opens the shop. A sign floats on it while a video would pay for something.
class ShopButton final : public Component {
public:
    void Construct(IShopTabService& shop, IMessagingService& messages, IInternetStatusService& internet,
                   Optional<SoundHandler> sounds) {
        _internet = &internet;
        _shop = &shop;
        _messages = &messages;
        _sounds = sounds;
    }
    void OnStart() override {
        _shop->OnUnlocked.Add(Bind<&ShopButton::Show>(this));
        _subscriptions.Hear<ShopRwButtonAvailabilityChangedMessage>(
            *_messages, Bind(this, [this](const ShopRwButtonAvailabilityChangedMessage& message) {
                // ShopScreen publishes this only on a change, counting from no video. If there is
                // none at first, no message comes and the sign stays as the scene has it.
                _notifySign->SetActive(message.IsAnyAvailable);
            }));
        _subscriptions.Add(_internet->OnConnected, Bind<&ShopButton::Show>(this));
        _subscriptions.Add(_internet->OnDisconnected, Bind<&ShopButton::Show>(this));
        _button->Subscribe(Bind<&ShopButton::Enter>(this));
        // Show reads the whole state afresh, so the order of the events above doesn't matter. This
        // call covers the time before the first of them.
        Show();
    }

private:
    void Show() {
        _button->Owner().SetActive(_shop->IsUnlocked());
        _noInternetIcon->SetActive(!_internet->IsConnected());
        // While the shop is locked, the counters must not catch touches that lead nowhere.
        if (_counters) _counters->SetBlocksRaycasts(_shop->IsUnlocked());
    }
    void Enter() {
        EventHolder<UIEvents::Shop::OnShow>::CallEvent({});
        if (_sounds) _sounds->PlayShopButton();
    }

    Ref<GeneralButton> _button;
    Ref<SceneObject> _notifySign;
    Ref<SceneObject> _noInternetIcon;  // the shop opens all the same
    Optional<CanvasGroup> _counters;   // of the display: they lead here, too
    Subscriptions _subscriptions;
    IInternetStatusService* _internet = nullptr;
    IShopTabService* _shop = nullptr;
    IMessagingService* _messages = nullptr;
    Ref<SoundHandler> _sounds;
    REFLECT(ShopButton, _button, _notifySign, _noInternetIcon, _counters)
};
REGISTER_TYPE(ShopButton);

/// Opens the shop just where its target is sold.
class ShopReDirectButton final : public BaseButton {
public:
    void Construct(IShopTabService& shop, IMessagingService& messages) {
        _shop = &shop;
        _messages = &messages;
    }

private:
    void OnSubscribe() override { Subscribe(Bind<&ShopReDirectButton::Enter>(this)); }
    // Has to name the same method and object as OnSubscribe.
    void OnUnsubscribe() override { Unsubscribe(Bind<&ShopReDirectButton::Enter>(this)); }
    void Enter() {
        if (!_shop->IsUnlocked()) return;
        EventHolder<UIEvents::Shop::OnShow>::CallEvent({});
        // Must follow the event above: the screen drops a focus request while it is closed, so the
        // shop would open without going to the target.
        _messages->Publish(ShopFocusMessage{_target});
    }

    ShopFocusTarget _target = ShopFocusTarget::Gems;
    IShopTabService* _shop = nullptr;
    IMessagingService* _messages = nullptr;
    REFLECT_DERIVED(ShopReDirectButton, BaseButton, _target)
};
REGISTER_TYPE(ShopReDirectButton);

}  // namespace game
