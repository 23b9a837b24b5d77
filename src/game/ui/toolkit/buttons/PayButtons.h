#pragma once

#include "game/ui/toolkit/buttons/BasePayButton.h"

namespace game {

class FlowingParent;
class IOfferService;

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
class GemsPayButton : public BasePayButton {
public:
    void Construct(Ref<IOfferService> offers, IHardCurrencyService& currency);

    void Initialize(int cost);
    int Cost() const { return _cost; }
    /// For analytics: what the gems were spent on.
    void SetPlace(std::string place) { _spendPlace = std::move(place); }
    /// Until the next Initialize.
    void BlockPressEvent() { _isPressBlocked = true; }

    DECLARE_REFLECTION(GemsPayButton, BasePayButton)

protected:
    void OnPressEvent() override;

private:
    Task<> ProposeOffer();

    int _cost = 0;
    Ref<Label> _counter;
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

/// Pays with draw tokens, and shows how many of them there are.
class BaseGachaKeysButton final : public BasePayButton {
public:
    void Construct(IResourcesService& resources, IMessagingService& messages, Ref<UIInformer> informer);

    void Initialize(int cost);
    int KeysCount() const;

    DECLARE_REFLECTION(BaseGachaKeysButton, BasePayButton)

protected:
    void OnSubscribeMore() override;
    void OnUnsubscribeMore() override;
    void OnPressEvent() override;

private:
    void Follow(const ResourceValueUpdatedMessage& message);
    void ShowKeys();

    int _cost = 0;
    Ptr<ResourceData> _rollResourceData;
    Ref<Label> _counter;
    Ref<Image> _resourceIcon;
    IResourcesService* _resources = nullptr;
    IMessagingService* _messages = nullptr;
    Ref<UIInformer> _informer;
};

/// Paid for by watching an advert, or at once by whoever has bought the skip. Everything that is to be had for an
/// advert has this button, but for what shortens a countdown: AdsSkipButton. Inactive it can be seen, but does nothing.
class AdsButton : public BasePayButton {
public:
    void Initialize(std::string placement);
    /// There is an advert, or she needs none. Windows hide it otherwise.
    bool CanBePaid() const;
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
