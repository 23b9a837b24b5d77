#pragma once

#include "game/publisher/PublisherLink.h"
#include "game/ui/toolkit/buttons/BasePayButton.h"
#include "game/ui/toolkit/buttons/PriceLook.h"

namespace game {

class FlowingParent;
class IOfferService;

/// Pays out of what she has. A price that is too high for her looks so, as on a CostButton.
class StockPayButton : public BasePayButton {
public:
    void Construct(IMessagingService& messages);
    DECLARE_REFLECTION(StockPayButton, BasePayButton)

protected:
    void OnSubscribeMore() override;
    void OnUnsubscribeMore() override { _stock.Clear(); }

    IMessagingService& Messages() const { return *_messages; }
    int Price() const { return _cost; }
    void SetPrice(int cost);
    void ShowPrice();
    virtual int StockCount() const = 0;  // none before it was injected
    virtual std::string PriceText() const { return std::to_string(_cost); }

private:
    int _cost = 0;
    Ref<Label> _counter;
    PriceLook _look;
    IMessagingService* _messages = nullptr;
    Subscriptions _stock;
};

/// Decorates the price of a gem button.
class GemButtonComponent : public Component {
public:
    virtual void Initialize(int cost) = 0;
    REFLECT(GemButtonComponent)
};

/// Shows a higher price that never was asked.
class FakeDiscountGemButtonComponent final : public GemButtonComponent {
public:
    void Initialize(int cost) override;

private:
    Ref<Label> _originalPriceLabel;
    float _priceMultiplier = 1.5f;

public:
    REFLECT_DERIVED(FakeDiscountGemButtonComponent, GemButtonComponent, _originalPriceLabel, _priceMultiplier)
};

/// Pays with gems. Who has too few is offered some.
class GemsPayButton : public StockPayButton {
public:
    void Construct(Ref<IOfferService> offers, IHardCurrencyService& currency);

    void Initialize(int cost);
    int Cost() const { return Price(); }
    /// For analytics: what the gems were spent on.
    void SetPlace(std::string place) { _spendPlace = std::move(place); }
    /// Until the next Initialize. What she couldn't pay for before isn't paid for then.
    void BlockPressEvent();

    DECLARE_REFLECTION(GemsPayButton, StockPayButton)

protected:
    void OnPressEvent() override;
    int StockCount() const override;

private:
    Task<> ProposeOffer();

    bool _actionOnBuy = true;  // pays by itself once the missing gems were bought
    std::vector<Ref<GemButtonComponent>> _gemButtonComponents;
    std::string _spendPlace = "gems_pay_button";
    bool _isPressBlocked = false;
    Ref<IOfferService> _offers;
    IHardCurrencyService* _currency = nullptr;
};

class GemsDiscountPayButton final : public GemsPayButton {
public:
    void InitializeWithDiscount(int currentPrice, int previousPrice);

private:
    Ref<Label> _previousPriceCounter;

public:
    REFLECT_DERIVED(GemsDiscountPayButton, GemsPayButton, _previousPriceCounter)
};

/// Pays with draw tokens, and shows how many of them there are while she lacks some.
class BaseGachaKeysButton final : public StockPayButton {
public:
    void Construct(IResourcesService& resources, Ref<UIInformer> informer);

    void Initialize(int cost) { SetPrice(cost); }
    int KeysCount() const { return StockCount(); }

    DECLARE_REFLECTION(BaseGachaKeysButton, StockPayButton)

protected:
    void OnSubscribeMore() override;
    void OnPressEvent() override;
    int StockCount() const override;
    std::string PriceText() const override;

private:
    Ptr<ResourceData> _rollResourceData;
    Ref<Image> _resourceIcon;
    IResourcesService* _resources = nullptr;
    Ref<UIInformer> _informer;
};

/// Paid for by watching an advert, or at once by whoever has bought the skip. Everything that is to be had for an
/// advert has this button, but for what shortens a countdown: AdsSkipButton. Inactive it can be seen, but does nothing.
class AdsButton : public BasePayButton {
public:
    void Initialize(std::string placement);
    /// There is an advert, or runs, or she needs none. Windows hide it otherwise.
    bool CanBePaid() const;
    /// A press gives at once: then nobody is asked for gems for the same.
    bool CostsNothing() const { return CanBePaid() && !PublisherLink::TakesVideos(); }
    /// Its advert runs, or is about to.
    bool IsWatching() const { return _isWatching; }
    virtual void SetActiveMode() { SetMode(true); }
    virtual void SetInactiveMode() { SetMode(false); }

    struct ColorEntry {
        Ref<Graphic> Part;
        Color ActiveColor = Color::White;
        Color InactiveColor = Color::White;
        DECLARE_REFLECTION(ColorEntry)
    };
    DECLARE_REFLECTION(AdsButton, BasePayButton)

protected:
    void OnSubscribeMore() override;
    void OnPressEvent() override;
    /// No video this time.
    virtual bool IsFree() const;
    /// Before those who sell hear of it.
    virtual void OnPaid() {}
    void ShowSign();

private:
    void SetMode(bool isActive);
    void Finish(bool isWatched);

    Optional<SceneObject> _advertSign;
    Optional<SceneObject> _skipSign;  // in its place for who sees none
    Optional<Image> _buttonBackground;
    Ptr<Sprite> _activated;
    Ptr<Sprite> _deactivated;
    Optional<FlowingParent> _attentionSign;
    std::vector<ColorEntry> _colors;
    std::string _adsPlacement;
    bool _isActive = true;
    bool _isWatching = false;
};

}  // namespace game
