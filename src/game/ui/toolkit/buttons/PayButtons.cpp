#include "game/ui/toolkit/buttons/PayButtons.h"

#include "game/economy/currency/IHardCurrencyService.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/economy/resources/ResourceMessages.h"
#include "game/messaging/IMessagingService.h"
#include "game/publisher/QuorvelHandler.h"
#include "game/shop/IOfferService.h"
#include "game/ui/toolkit/ResourceShortageMessage.h"
#include "game/ui/toolkit/buttons/FlowingIcon.h"
#include "game/ui/toolkit/informer/UIInformer.h"

namespace game {

DEFINE_REFLECTION(GemsPayButton, BasePayButton, _cost, _counter, _actionOnBuy, _gemButtonComponents, _spendPlace)
DEFINE_REFLECTION(BaseGachaKeysButton, BasePayButton, _cost, _rollResourceData, _counter, _resourceIcon)
DEFINE_REFLECTION(AdsButton::ColorEntry, NoBase, Part, ActiveColor, InactiveColor)
DEFINE_REFLECTION(AdsButton, BasePayButton, _advertSign, _skipSign, _buttonBackground, _activated, _deactivated,
                  _attentionSign, _colors, _adsPlacement, _isActive)
REGISTER_TYPE(FakeDiscountGemButtonComponent);
REGISTER_TYPE(GemsPayButton);
REGISTER_TYPE(GemsDiscountPayButton);
REGISTER_TYPE(BaseGachaKeysButton);
REGISTER_TYPE(AdsButton);

void FakeDiscountGemButtonComponent::Initialize(int cost) {
    _originalPriceLabel->SetText(std::to_string(RoundToInt(static_cast<float>(cost) * _priceMultiplier)));
}

void GemsPayButton::Construct(Ref<IOfferService> offers, IHardCurrencyService& currency) {
    _offers = offers;
    _currency = &currency;
}

void GemsPayButton::Initialize(int cost) {
    if (cost != _cost) ForgetFailedPresses();
    _cost = cost;
    _isPressBlocked = false;
    if (_counter) _counter->SetText(std::to_string(cost));
    for (const Ref<GemButtonComponent>& part : _gemButtonComponents) part->Initialize(cost);
}

void GemsPayButton::OnPressEvent() {
    if (_isPressBlocked) return;
    if (_currency->GemsCount() < _cost) {
        ProposeOffer().Forget();
        return OnFailed(*this);
    }
    _currency->SpendGems(_cost, _spendPlace);
    OnSucceeded(*this);
}

/// A frame later, when all who heard of the failure have had their say.
Task<> GemsPayButton::ProposeOffer() {
    const Callback onBought = _actionOnBuy ? PayLater() : Callback();
    co_await NextFrame();
    const int missing = _cost - _currency->GemsCount();
    if (missing <= 0) co_return;
    _offers->ShowGemOffer(missing, onBought);
}

void GemsDiscountPayButton::InitializeWithDiscount(int currentPrice, int previousPrice) {
    Initialize(currentPrice);
    if (_previousPriceCounter) _previousPriceCounter->SetText(std::to_string(previousPrice));
}

void BaseGachaKeysButton::Construct(IResourcesService& resources, IMessagingService& messages,
                                    Ref<UIInformer> informer) {
    _resources = &resources;
    _messages = &messages;
    _informer = informer;
    if (IsActiveAndEnabled()) OnSubscribeMore();  // copies out of a pool wake before they are injected
}

void BaseGachaKeysButton::OnSubscribeMore() {
    if (!_messages) return;
    _messages->Subscribe<ResourceValueUpdatedMessage>(Bind<&BaseGachaKeysButton::Follow>(this),
                                                      SubscriptionType::Disposable);
    ShowKeys();
}
void BaseGachaKeysButton::OnUnsubscribeMore() {
    if (_messages) _messages->Unsubscribe<ResourceValueUpdatedMessage>(Bind<&BaseGachaKeysButton::Follow>(this));
}
void BaseGachaKeysButton::Follow(const ResourceValueUpdatedMessage& message) {
    if (message.ResourceId == _rollResourceData->ID) ShowKeys();
}

void BaseGachaKeysButton::Initialize(int cost) {
    if (cost != _cost) ForgetFailedPresses();
    _cost = cost;
    ShowKeys();
}
int BaseGachaKeysButton::KeysCount() const { return _resources->GetResourceCount(_rollResourceData); }
void BaseGachaKeysButton::ShowKeys() {
    if (_resourceIcon) _resourceIcon->SetSprite(_rollResourceData->Icon);
    if (_counter) _counter->SetText(Format("{0}/{1}", KeysCount(), _cost));
}

void BaseGachaKeysButton::OnPressEvent() {
    const int missing = _cost - KeysCount();
    if (missing <= 0) {
        _resources->RemoveResource(_rollResourceData, _cost);
        return OnSucceeded(*this);
    }
    _informer->ShowNoResource(_rollResourceData);
    _messages->Publish(ResourceShortageMessage{_rollResourceData, missing, PayLater()});
    OnFailed(*this);
}

void AdsButton::Initialize(std::string placement) {
    _adsPlacement = std::move(placement);
    ShowSign();
}
void AdsButton::OnSubscribeMore() { ShowSign(); }
void AdsButton::ShowSign() {
    const bool isFree = IsFree();
    if (_advertSign) _advertSign->SetActive(!isFree);
    if (_skipSign) _skipSign->SetActive(isFree);
}
bool AdsButton::IsFree() const { return QuorvelHandler::HasAdSkip(); }
bool AdsButton::CanBePaid() const { return IsFree() || QuorvelHandler::IsRewardAvailable(_adsPlacement); }

void AdsButton::OnPressEvent() {
    if (!_isActive || _isWatching || _adsPlacement.empty()) return;
    if (IsFree()) return Finish(true);
    _isWatching = true;
    QuorvelHandler::ShowReward(_adsPlacement, Bind<&AdsButton::Finish>(this));
}
void AdsButton::Finish(bool isWatched) {
    _isWatching = false;
    if (isWatched) OnPaid();
    isWatched ? OnSucceeded(*this) : OnFailed(*this);
}

void AdsButton::SetMode(bool isActive) {
    _isActive = isActive;
    if (_buttonBackground) _buttonBackground->SetSprite(isActive ? _activated : _deactivated);
    if (_attentionSign) _attentionSign->Owner().SetActive(isActive);
    for (const ColorEntry& entry : _colors) {
        if (entry.Part) entry.Part->SetColor(isActive ? entry.ActiveColor : entry.InactiveColor);
    }
}

}  // namespace game
