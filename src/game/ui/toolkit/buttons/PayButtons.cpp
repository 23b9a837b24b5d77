/*
 * Carries out the attempt to pay behind each press and reports it through OnSucceeded or OnFailed.
 * StockPayButton shows the price and refreshes it when a resource changes; its subclasses say how
 * much is in stock and take the price from it. When that falls short, they hand out a PayLater
 * callback, so that the payment can follow once the player has what she lacked. AdsButton asks for
 * an advert instead, or for nothing if adverts can be skipped. Stock buttons are given their
 * services in two Construct calls, and until the second the stock counts as 0.
 */
#include "game/ui/toolkit/buttons/PayButtons.h"

#include "game/economy/currency/IHardCurrencyService.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/economy/resources/ResourceMessages.h"
#include "game/messaging/IMessagingService.h"
#include "game/publisher/PublisherLink.h"
#include "game/shop/IOfferService.h"
#include "game/ui/toolkit/ResourceShortageMessage.h"
#include "game/ui/toolkit/buttons/FlowingIcon.h"
#include "game/ui/toolkit/informer/UIInformer.h"

namespace game {

DEFINE_REFLECTION(StockPayButton, BasePayButton, _cost, _counter, _look)
DEFINE_REFLECTION(GemsPayButton, StockPayButton, _actionOnBuy, _gemButtonComponents, _spendPlace)
DEFINE_REFLECTION(BaseGachaKeysButton, StockPayButton, _rollResourceData, _resourceIcon)
DEFINE_REFLECTION(AdsButton::ColorEntry, NoBase, Part, ActiveColor, InactiveColor)
DEFINE_REFLECTION(AdsButton, BasePayButton, _advertSign, _skipSign, _buttonBackground, _activated, _deactivated,
                  _attentionSign, _colors, _adsPlacement, _isActive)
REGISTER_TYPE(FakeDiscountGemButtonComponent);
REGISTER_TYPE(GemsPayButton);
REGISTER_TYPE(GemsDiscountPayButton);
REGISTER_TYPE(BaseGachaKeysButton);
REGISTER_TYPE(AdsButton);

void StockPayButton::Construct(IMessagingService& messages) {
    _messages = &messages;
    if (IsActiveAndEnabled()) OnSubscribeMore();  // copies out of a pool wake before they are injected
}

void StockPayButton::OnSubscribeMore() {
    // Enabled before the messages are there, it does nothing yet; Construct makes up for it.
    if (!_messages) return;
    _stock.Hear<ResourceValueUpdatedMessage>(*_messages, Bind<&StockPayButton::ShowPrice>(this));
    ShowPrice();
}

void StockPayButton::SetPrice(int cost) {
    // Only a rise makes waiting callbacks stale. From 100 to 80 an earlier failed press can still
    // be paid, now at 80; from 100 to 120 it can't.
    if (cost > _cost) ForgetFailedPresses();
    _cost = cost;
    ShowPrice();
}

void StockPayButton::ShowPrice() {
    _look.Show(_counter, StockCount() >= _cost);
    if (_counter) _counter->SetText(PriceText());
}

void FakeDiscountGemButtonComponent::Initialize(int cost) {
    // The original price is worked out from the current one: a cost of 100 with a multiplier of
    // 1.5 reads 150.
    _originalPriceLabel->SetText(std::to_string(RoundToInt(static_cast<float>(cost) * _priceMultiplier)));
}

void GemsPayButton::Construct(Ref<IOfferService> offers, IHardCurrencyService& currency) {
    _offers = offers;
    _currency = &currency;
    if (IsActiveAndEnabled()) ShowPrice();
}
int GemsPayButton::StockCount() const { return _currency ? _currency->GemsCount() : 0; }

void GemsPayButton::Initialize(int cost) {
    SetPrice(cost);
    _isPressBlocked = false;
    for (const Ref<GemButtonComponent>& part : _gemButtonComponents) part->Initialize(cost);
}

void GemsPayButton::BlockPressEvent() {
    _isPressBlocked = true;
    // The flag alone isn't enough, because Initialize lifts it. At the same or a lower price a
    // callback from before the block would then still match and pay.
    ForgetFailedPresses();
}

void GemsPayButton::OnPressEvent() {
    // A refused press raises neither event. The block is asked first, since IsResting prolongs the
    // pause of whoever asks.
    if (_isPressBlocked || IsResting()) return;
    if (_currency->GemsCount() < Cost()) {
        ProposeOffer().Forget();
        return OnFailed(*this);
    }
    _currency->SpendGems(Cost(), _spendPlace);
    OnSucceeded(*this);
}

/// A frame later, when all who heard of the failure have had their say.
Task<> GemsPayButton::ProposeOffer() {
    // Taken before the wait, so it belongs to the sale as it was then. If a listener raises the
    // price during this frame, the offer still opens, but its callback no longer pays.
    const Callback onBought = _actionOnBuy ? PayLater() : Callback();
    co_await NextFrame();
    // Counted after the wait, as listeners may have changed the price or the gems. With a cost of
    // 100 and 70 gems the offer is for 30; if the gems have reached 100 meanwhile, none is shown.
    const int missing = Cost() - _currency->GemsCount();
    if (missing <= 0) co_return;
    _offers->ShowGemOffer(missing, onBought);
}

void GemsDiscountPayButton::InitializeWithDiscount(int currentPrice, int previousPrice) {
    Initialize(currentPrice);
    if (_previousPriceCounter) _previousPriceCounter->SetText(std::to_string(previousPrice));
}

void BaseGachaKeysButton::Construct(IResourcesService& resources, Ref<UIInformer> informer) {
    _resources = &resources;
    _informer = informer;
    if (IsActiveAndEnabled()) ShowPrice();
}

// Being virtual, this is also what StockPayButton::Construct calls, so the icon is set on that
// path as well.
void BaseGachaKeysButton::OnSubscribeMore() {
    if (_resourceIcon) _resourceIcon->SetSprite(_rollResourceData->Icon);
    StockPayButton::OnSubscribeMore();
}
int BaseGachaKeysButton::StockCount() const { return _resources ? _resources->GetResourceCount(_rollResourceData) : 0; }
std::string BaseGachaKeysButton::PriceText() const {
    // With 7 in stock and a price of 10 it reads "7/10"; from 10 on it is the usual text.
    return StockCount() >= Price() ? StockPayButton::PriceText() : Format("{0}/{1}", StockCount(), Price());
}

void BaseGachaKeysButton::OnPressEvent() {
    const int missing = Price() - StockCount();
    if (missing <= 0) {
        _resources->RemoveResource(_rollResourceData, Price());
        return OnSucceeded(*this);
    }
    _informer->ShowNoResource(_rollResourceData);
    // Even if a listener makes up the shortage at once, PayWhenShown waits at least a frame, so
    // OnFailed is raised before the payment is tried.
    Messages().Publish(ResourceShortageMessage{_rollResourceData, missing, PayLater()});
    OnFailed(*this);
}

void AdsButton::Initialize(std::string placement) {
    _adsPlacement = std::move(placement);
    ShowSign();
}
void AdsButton::OnSubscribeMore() { ShowSign(); }
void AdsButton::ShowSign() {
    const bool isVideo = PublisherLink::TakesVideos();
    if (_advertSign) _advertSign->SetActive(isVideo);
    if (_skipSign) _skipSign->SetActive(!isVideo);
}
bool AdsButton::IsFree() const { return PublisherLink::HasAdSkip(); }
// A running advert counts as payable, whatever IsRewardAvailable says while it plays.
bool AdsButton::CanBePaid() const { return _isWatching || IsFree() || PublisherLink::IsRewardAvailable(_adsPlacement); }

void AdsButton::OnPressEvent() {
    // IsResting stands last because asking it prolongs the pause; presses refused for another
    // reason leave the pause alone.
    if (!_isActive || _isWatching || _adsPlacement.empty() || IsResting()) return;
    if (IsFree()) return Finish(true);
    // Set before the call, because Finish clears it. Were Finish called from within ShowReward,
    // setting it afterwards would leave the button refusing every press.
    _isWatching = true;
    PublisherLink::ShowReward(_adsPlacement, Bind<&AdsButton::Finish>(this));
}
void AdsButton::Finish(bool isWatched) {
    // Cleared before the events are raised, so a listener already finds the button ready for
    // another advert. A skipped advert comes through here too, as watched.
    _isWatching = false;
    if (isWatched) OnPaid();
    isWatched ? OnSucceeded(*this) : OnFailed(*this);
}

// An inactive button isn't disabled: it only looks different, and OnPressEvent ignores its presses
// without raising an event.
void AdsButton::SetMode(bool isActive) {
    _isActive = isActive;
    if (_buttonBackground) _buttonBackground->SetSprite(isActive ? _activated : _deactivated);
    if (_attentionSign) _attentionSign->Owner().SetActive(isActive);
    for (const ColorEntry& entry : _colors) {
        if (entry.Part) entry.Part->SetColor(isActive ? entry.ActiveColor : entry.InactiveColor);
    }
}

}  // namespace game
