#include "engine/animation/particles/InterfaceParticles.h"
#include "game/audio/SoundHandler.h"
#include "game/economy/timers/TimerTextConverter.h"
#include "game/localization/LocalizationService.h"
#include "game/lootbox/rewards/IRewardPrefabCreatorService.h"
#include "game/shop/BaseShopElement.h"
#include "game/shop/IGemPurchasesContext.h"
#include "game/shop/INoAdsPurchaseLogic.h"
#include "game/shop/ITimedResourcePurchasesContext.h"
#include "game/shop/offers/OfferPopupService.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/widgets/RectHelper.h"

// What tiles show and do beside their price. Content puts them together.

namespace game {

/// The name of what is sold.
class PackNameSetuper final : public Component, public IBannerPart {
public:
    void Construct(IGemPurchasesContext& names) { _names = &names; }
    void Refresh(BaseShopElement& tile) override { _text->SetText(_names->GetPackName(*tile.Product())); }

private:
    Ref<Label> _text;
    IGemPurchasesContext* _names = nullptr;
    REFLECT(PackNameSetuper, _text)
};
REGISTER_TYPE(PackNameSetuper);

/// The first purchase gives more gems than later ones: says how many those give, until it was made.
class FirstPurchaseSign final : public Component, public IBannerPart {
public:
    void Construct(IGemPurchasesContext& gems) { _gems = &gems; }
    void Refresh(BaseShopElement& tile) override {
        const IAPProductSO& pack = *tile.Product();
        const int later = _gems->GetDefaultPrice(pack);
        _sign->Owner().SetActive(_gems->GetPrice(pack) > later);
        _sign->SetText(Localization::Text("shop.next_time", "Next time: {0}", RectHelper::ConvertToPriceFormat(later)));
    }

private:
    Ref<Label> _sign;
    IGemPurchasesContext* _gems = nullptr;
    REFLECT(FirstPurchaseSign, _sign)
};
REGISTER_TYPE(FirstPurchaseSign);

/// All that is in a pack, a widget for each.
class PackContents final : public Component, public IBannerPart {
public:
    void Construct(IRewardPrefabCreatorService& creator) { _creator = &creator; }
    void Refresh(BaseShopElement& tile) override {
        for (const Ref<BaseUIRewardPrefab>& widget : _widgets) Destroy(widget->Owner());
        _widgets = _creator->CreatePrefabs(_templates, tile.Shop().RewardMap->GetRewards(*tile.Product()), Owner());
        for (const Ref<BaseUIRewardPrefab>& widget : _widgets) widget->Owner().SetActive(true);
    }

private:
    std::vector<Ref<BaseUIRewardPrefab>> _templates;
    RewardPrefabs _widgets;
    IRewardPrefabCreatorService* _creator = nullptr;
    REFLECT(PackContents, _templates)
};
REGISTER_TYPE(PackContents);

/// Makes a pack that can be had for a while begin when she sees it, and end when its time is over. In the shop she may
/// see it long before its offer comes: until then it has no clock.
class TimedOfferClock final : public Component, public IBannerPart {
public:
    void Construct(ITimedResourcePurchasesContext& offers, OfferPopupService& windows) {
        _offers = &offers;
        _windows = &windows;
    }
    bool IsForSale(const BaseShopElement& tile) const override { return !_offers->IsExpired(*tile.Product()); }
    void Refresh(BaseShopElement& tile) override {
        _tile = &tile;
        const bool isDue = !_window || _windows->IsOfferValid(*_window);
        if (isDue && tile.IsActiveAndEnabled()) _offers->ActivateOffer(*tile.Product());
        ShowTime();
    }
    void OnEnable() override {
        _everySecond =
            Every(1, Bind(this, [this] { IsForSale(*_tile) ? ShowTime() : _tile->Refresh(); }), ClockKind::Unscaled);
    }
    void OnDisable() override { _everySecond.Cancel(); }

private:
    void ShowTime() {
        const IAPProductSO& pack = *_tile->Product();
        const std::string left = TimerTextConverter().GetFormatedText(_offers->GetRemainingTime(pack));
        _timeLeft->SetText(_offers->IsActivated(pack) ? Localization::Text("offer.time_left", "{0} left", left) : "");
    }

    Ref<Label> _timeLeft;
    std::optional<OfferType> _window;  // that offers it, too
    Ref<BaseShopElement> _tile;
    TimerHandle _everySecond;
    ITimedResourcePurchasesContext* _offers = nullptr;
    OfferPopupService* _windows = nullptr;
    REFLECT(TimedOfferClock, _timeLeft, _window)
};
REGISTER_TYPE(TimedOfferClock);

/// For sale only to those who have as much of a game without adverts.
class NoAdsBannerLogic final : public Component, public IBannerPart {
public:
    void Construct(INoAdsPurchaseLogic& logic) { _logic = &logic; }
    bool IsForSale(const BaseShopElement&) const override {
        return _logic->IsAnyNoAdsAvailable() && std::ranges::count(_states, _logic->GetNoAdsState()) > 0;
    }

private:
    std::vector<NoAdsState> _states;
    INoAdsPurchaseLogic* _logic = nullptr;
    REFLECT(NoAdsBannerLogic, _states)
};
REGISTER_TYPE(NoAdsBannerLogic);

/// Sparks and a sound when she has bought it.
class PurchaseEffect final : public Component, public IBannerPart {
public:
    void Construct(Optional<SoundHandler> sounds) { _sounds = sounds; }
    void OnPurchased(BaseShopElement&) override {
        _particles->Play();
        if (_sounds) _sounds->PlayClaimReward();
    }

private:
    Ref<InterfaceParticles> _particles;
    Ref<SoundHandler> _sounds;
    REFLECT(PurchaseEffect, _particles)
};
REGISTER_TYPE(PurchaseEffect);

/// Closes a window once its offer was bought, when she has seen what she got.
class SelfCloser final : public Component, public IBannerPart {
public:
    void OnPurchased(BaseShopElement&) override {
        After(_closeDelaySeconds, Bind(this, [this] { SetInactiveWithAnimation(_toCloseTarget); }),
              ClockKind::Unscaled);
    }

private:
    Ref<SceneObject> _toCloseTarget;
    float _closeDelaySeconds = 0;
    REFLECT(SelfCloser, _toCloseTarget, _closeDelaySeconds)
};
REGISTER_TYPE(SelfCloser);

}  // namespace game
