/*
 * Keeps a priced button in step with the player's stock and turns a press into a payment. A change
 * of price, of stock or of the upgrade flag ends in RefreshInteractable, which sets the colours
 * and whether the button can be pressed. Buy checks once more, takes the price, starts the flight
 * of icons and raises OnSuccessBuy; if the check fails, NonInteractableAction tells the player
 * why. Services may arrive before or after the button is enabled: Construct and OnSubscribe each
 * start to follow the stock if the other has already done its part.
 */
#include "game/ui/toolkit/buttons/CostButton.h"

#include "engine/interface/graphics/Effects.h"
#include "game/economy/IBigNumberFormatter.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/economy/resources/ResourceMessages.h"
#include "game/messaging/IMessagingService.h"
#include "game/shop/IShopTabService.h"
#include "game/ui/states/UISMController.h"
#include "game/ui/toolkit/ResourceShortageMessage.h"
#include "game/ui/toolkit/flights/IMotionPlayers.h"
#include "game/ui/toolkit/informer/UIInformer.h"

namespace game {

DEFINE_REFLECTION(CostButton, BaseButton, _price, _resourceImage, _priceText, _enoughTextColor, _notEnoughTextColor,
                  _grayEffects, _swapIconImage, _enoughSprite, _notEnoughSprite, _isShowError, _errorMessageType,
                  _isStockShown, _isPaidLater)
REGISTER_TYPE(CostButton);
REGISTER_TYPE(UpgradeCardButton);

void CostButton::Construct(Services services) {
    _services.emplace(services);
    if (IsActiveAndEnabled()) FollowStock();  // copies out of a pool wake before they are injected
}

void CostButton::OnSubscribe() {
    Subscribe(Bind<&CostButton::Buy>(this));  // before the sound of the click
    if (_services) FollowStock();
}
void CostButton::FollowStock() {
    _services->Messages.Subscribe<ResourceValueUpdatedMessage>(Bind<&CostButton::Follow>(this),
                                                               SubscriptionType::Disposable);
    if (_price.Data) ShowPrice();
    RefreshInteractable();
}
// OnDestroy calls this too, so it can run on a button that never received its services.
void CostButton::OnUnsubscribe() {
    Unsubscribe(Bind<&CostButton::Buy>(this));
    if (_services) _services->Messages.Unsubscribe<ResourceValueUpdatedMessage>(Bind<&CostButton::Follow>(this));
}
void CostButton::Follow(const ResourceValueUpdatedMessage& message) {
    // Other resources don't matter here. Of the price's own resource, the text changes only if it
    // shows the stock, but the colours may change either way.
    if (!_price.Data || message.ResourceId != _price.Data->ID) return;
    if (_isStockShown) ShowPrice();
    RefreshInteractable();
}

void CostButton::SetPrice(const ResourceCapacity& price) {
    _price = price;
    ShowPrice();
    RefreshInteractable();
}
void CostButton::ShowPrice() {
    if (!_price.Data) return Log::Error(Owner().Name() + " Resource capacity has no data", this);
    if (!_price.Data->Icon) return Log::Error(Owner().Name() + " Resource capacity has no icon", this);
    if (_resourceImage) _resourceImage->SetSprite(_price.Data->Icon);
    if (!_priceText) return;
    // A price can be set before the services arrive; it is then written in plain digits and
    // without the stock. FollowStock shows it again once they are there.
    const bool hasFormatter = _services && _services->Formatter;
    const std::string price =
        hasFormatter ? _services->Formatter->Format(_price.Capacity) : std::to_string(_price.Capacity);
    const bool isStockShown = _isStockShown && _services;
    _priceText->SetText(isStockShown ? Format("{0}/{1}", _services->Resources.GetResourceCount(_price.Data), price)
                                     : price);
}

void CostButton::SetExternalInteractableCondition(Condition condition) {
    _condition = std::move(condition);
    RefreshInteractable();
}

// False until both a price and the services are there, so a button that isn't set up yet can't
// buy.
bool CostButton::CheckIsResourceEnough() const {
    return _price.Data && _services && _services->Resources.IsResourcesEnough(_price.Data, _price.Capacity);
}
bool CostButton::CanBuy() const { return CheckIsResourceEnough() && IsConditionMet(); }

// Text colour, icon and gray effects follow the stock alone, while pressing also asks CanBuy. With
// 13 of 13 in stock and an unmet condition the button looks affordable but isn't interactable.
void CostButton::RefreshInteractable() {
    const bool isEnough = CheckIsResourceEnough();
    if (_priceText) _priceText->SetColor(isEnough ? _enoughTextColor : _notEnoughTextColor);
    if (_swapIconImage) _swapIconImage->SetSprite(isEnough ? _enoughSprite : _notEnoughSprite);
    for (const Ref<GraphicEffect>& gray : _grayEffects) gray->SetEnabled(!isEnough);
    SetInteractable(CanBuy());
}

void CostButton::Buy() {
    // The stock may have changed without a word to this button, and the store takes what is there from who has less.
    if (!CanBuy()) {
        // The press got through although CanBuy is false, so what the button shows may be out of
        // date.
        RefreshInteractable();
        return NonInteractableAction();
    }
    const ResourceCapacity price = _price;  // who sells may set the next one
    // A price of 0 takes nothing, and with _isPaidLater the seller takes it. The flight and
    // OnSuccessBuy follow in these cases too.
    if (price.Capacity > 0 && !_isPaidLater) _services->Resources.RemoveResource(price.Data, price.Capacity);
    _services->Flights.Play(price.Data, *RectOf(*this), price.Capacity);
    OnSuccessBuy();
}

void CostButton::NonInteractableAction() {
    // The condition goes first. One with an Error of its own answers even when it holds and only
    // the stock is short; one without it answers only while it is unmet.
    if (_condition.Error || !IsConditionMet()) return TellCondition();
    if (!_isShowError) {
        _services->Messages.Publish(ResourceShortageMessage{_price.Data, _price.Capacity});
    } else if (!_price.Data) {
        _services->Informer->ShowMessage(_errorMessageType);
    } else if (!OnInsufficientResource.IsEmpty()) {
        OnInsufficientResource(_price.Data);
    } else {
        _services->Informer->ShowNoResource(_price.Data);
    }
}
void CostButton::TellCondition() {
    UIInformer& informer = *_services->Informer;
    if (_condition.Error) {
        informer.ShowMessage(_condition.Error(), _condition.ErrorContext());
    } else if (!_isShowError) {
        // Reached only while the condition is unmet and has no Error: the button stays silent and
        // publishes no shortage.
        return;
    } else if (!_price.Data) {
        informer.ShowMessage(_errorMessageType);
    } else if (_errorMessageType == UIInformerMessageType::NoResources) {
        informer.ShowNoResource(_price.Data);
    } else {
        informer.ShowMessage(_errorMessageType, _price.Data->ShownName(), _price.Data->Icon);
    }
}

void UpgradeCardButton::SetIsCanUpgrade(bool isCanUpgrade) {
    _isCanUpgrade = isCanUpgrade;
    RefreshInteractable();
}
// Replaces the base answer entirely, so conditions, shortage messages and OnInsufficientResource
// play no part. If there is a card to upgrade, a tap in vain means the stock is short, and the
// shop opens at GachaCurrency; otherwise the card itself is missing and it opens at Gacha. The
// message comes even when the shop is absent or locked.
void UpgradeCardButton::NonInteractableAction() {
    if (_isCanUpgrade) {
        _services->Informer->ShowNoResource(Price().Data);
    } else {
        _services->Informer->ShowMessage(UIInformerMessageType::NoCard);
    }
    if (!_shop || !_shop->IsUnlocked()) return;
    _screens->OpenShop(_isCanUpgrade ? ShopFocusTarget::GachaCurrency : ShopFocusTarget::Gacha);
}

}  // namespace game
