/*
 * Shows a button only while there is a game without adverts left to offer, and publishes a request
 * when it is pressed. It listens for changes of the purchases, of the adverts and of the offer
 * having been shown, and works out its visibility anew each time. Opening the offer is left to
 * whoever hears the request.
 */
#include "game/messaging/IMessagingService.h"
#include "game/shop/INoAdsProvider.h"
#include "game/shop/INoAdsPurchaseLogic.h"
#include "game/shop/ShopMessages.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

/// The display's button that offers a game without adverts, to those who have been offered that once: after their first
/// advert, so nobody sees it where there are none.
class NoAdsButtonController final : public Component {
public:
    void Construct(INoAdsPurchaseLogic& logic, INoAdsProvider& noAds, IMessagingService& messages) {
        _logic = &logic;
        _noAds = &noAds;
        _messages = &messages;
    }
    void OnEnable() override {
        _subscriptions.Add(_logic->OnNoAdsLogicUpdated, Bind<&NoAdsButtonController::Refresh>(this));
        _subscriptions.Add(_noAds->OnNoAdsChanged, Bind<&NoAdsButtonController::Refresh>(this));
        _subscriptions.Hear<NoAdsOfferShownMessage>(*_messages, Bind<&NoAdsButtonController::Refresh>(this));
        _button->Subscribe(Bind<&NoAdsButtonController::AskForOffer>(this));
        Refresh();
    }
    void OnDisable() override {
        _subscriptions.Clear();
        // The button isn't part of the subscriptions, so its handler is taken off separately, with
        // the same binding that was put on.
        _button->Unsubscribe(Bind<&NoAdsButtonController::AskForOffer>(this));
    }

private:
    bool IsWorthIt() const { return _logic->IsAnyNoAdsAvailable() && _logic->IsNoAdsOfferShown(); }
    // Both checks are needed: a player who has no adverts but no skipping left still has something
    // to buy, yet the button stays hidden.
    void Refresh() { _button->Owner().SetActive(!_noAds->IsNoAds() && IsWorthIt()); }
    void AskForOffer() {
        // Asked again at the press, because skip time passes without raising a refresh.
        if (IsWorthIt()) _messages->Publish(NoAdsOfferRequestEvent{});
    }

    Ref<GeneralButton> _button;
    Subscriptions _subscriptions;
    INoAdsPurchaseLogic* _logic = nullptr;
    INoAdsProvider* _noAds = nullptr;
    IMessagingService* _messages = nullptr;
    REFLECT(NoAdsButtonController, _button)
};
REGISTER_TYPE(NoAdsButtonController);

}  // namespace game
