#include "game/economy/timers/TimerTextConverter.h"
#include "game/shop/IIAPPurchaseBroadcaster.h"
#include "game/shop/ITimedResourcePurchasesContext.h"
#include "game/shop/offers/OfferPopupService.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

/// On the display: the way back to a pack that can be had for a while, with the time that is left. It comes when that
/// way is open, and goes when she has bought the pack, or its time is over.
class TimedOfferIconView final : public Component {
public:
    struct Services : Dependencies {
        Ref<ITimedResourcePurchasesContext> Times;
        Ref<IIAPPurchaseBroadcaster> Purchases;
        Ref<OfferSystemGeneralData> Data;
        Ref<OfferPopupService> Offers;
    };
    void Construct(Services services) { _services = services; }
    void OnWake() override { _button->Subscribe(Bind<&TimedOfferIconView::Open>(this)); }
    void OnEnable() override {
        _changes.Add(_services.Times->OnOfferActivated, Bind(this, [this] { Refresh(); }));
        _changes.Add(_services.Purchases->OnProductPurchasedNonRewardLogic, Bind(this, [this] { Refresh(); }));
        _everySecond = Every(1, Bind<&TimedOfferIconView::Refresh>(this), ClockKind::Unscaled);
        Refresh();
    }
    void OnDisable() override {
        _changes.Clear();
        _everySecond.Cancel();
    }

private:
    void Refresh() {
        const bool isShown = _services.Times->IsActivated(*_product) && _services.Offers->IsOfferValid(_offer);
        _button->Owner().SetActive(isShown);
        if (!isShown) return;
        _label->SetText(TimerTextConverter().GetFormatedText(_services.Times->GetRemainingTime(*_product)));
        _attentionIcon->SetActive(!_services.Data->TappedIcons.contains(_offer));
    }
    void Open() {
        _services.Data->TappedIcons.insert(_offer);
        Refresh();
        _services.Offers->ShowOffer(_offer, {});
    }

    Ptr<IAPProductSO> _product;
    OfferType _offer = OfferType::StarterPackResources;
    Ref<GeneralButton> _button;
    Ref<Label> _label;
    Ref<SceneObject> _attentionIcon;  // until she has tapped it, in each run
    Services _services;
    Subscriptions _changes;
    TimerHandle _everySecond;
    REFLECT(TimedOfferIconView, _product, _offer, _button, _label, _attentionIcon)
};
REGISTER_TYPE(TimedOfferIconView);

}  // namespace game
