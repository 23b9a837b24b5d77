/*
 * Sells one change of perks at a time, for gems or for a video. Open keeps the offer and chooses
 * the buttons, then PayGems or WatchVideo asks IsPossible again at the press and ends in Finish,
 * which closes the window and runs the change. Whoever opens it must set both IsPossible and
 * Change, since they are called without a check.
 */
#include "game/ui/level/roadmap/SkillsWindow.h"

#include "game/economy/currency/IHardCurrencyService.h"
#include "game/publisher/PublisherLink.h"
#include "game/shop/IOfferService.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/PayButtons.h"

namespace game {

DEFINE_REFLECTION(SkillsWindow, NoBase, _gemsPayButton, _adsButton, _exitButton, _windowFade)
REGISTER_TYPE(SkillsWindow);

void SkillsWindow::Construct(IHardCurrencyService& currency, Ref<IOfferService> offers) {
    _currency = &currency;
    _offers = offers;
}

void SkillsWindow::OnWake() {
    SetAnimAutoActivation(Ref<Object>(this), false);  // it doesn't come with the screen that it lies on
    _exitButton->Subscribe(Bind<&SkillsWindow::Close>(this));
}

// The buttons only show the price, and forget who listens when they are switched off.
void SkillsWindow::OnEnable() {
    _gemsPayButton->Subscribe(Bind<&SkillsWindow::PayGems>(this));
    _adsButton->Subscribe(Bind<&SkillsWindow::WatchVideo>(this));
}

void SkillsWindow::Open(SkillsOffer offer) {
    _offer = std::move(offer);
    const bool isForVideo = !_offer.AdsPlacement.empty();
    _adsButton->Owner().SetActive(isForVideo);
    // An offer without a video must keep the gems button. With a video, gems are hidden when the
    // video button costs nothing, as nobody would pay then.
    _gemsPayButton->Owner().SetActive(!isForVideo || !_adsButton->CostsNothing());
    _gemsPayButton->Initialize(_offer.Gems);
    _gemsPayButton->BlockPressEvent();
    SetActiveWithAnimation(_windowFade);
    SetActiveWithAnimation(Ref<Object>(this), {}, true);
}

void SkillsWindow::Close() {
    SetInactiveWithAnimation(_windowFade);
    SetInactiveWithAnimation(Ref<Object>(this));
}

void SkillsWindow::PayGems() {
    if (!_offer.IsPossible()) return Close();
    const int missing = _offer.Gems - _currency->GemsCount();
    // With a price of 50 and 30 gems in hand, 20 are missing. The callback is PayGems itself, so
    // after the gem offer both the possibility and the balance are checked afresh before anything
    // is spent.
    if (missing > 0) return _offers->ShowGemOffer(missing, Bind<&SkillsWindow::PayGems>(this));
    _currency->SpendGems(_offer.Gems, _offer.SpendPlace);
    Finish(_offer);
}

void SkillsWindow::WatchVideo() {
    if (!_offer.IsPossible()) return Close();
    // The offer is copied into the callback, because Open may replace _offer while the video runs.
    // It is asked once more at the end, since the change may have become impossible meanwhile.
    PublisherLink::ShowReward(_offer.AdsPlacement, Bind(this, [this, offer = _offer](bool isWatched) {
                                  if (isWatched && offer.IsPossible()) Finish(offer);
                              }));
}

void SkillsWindow::Finish(const SkillsOffer& offer) {
    const Delegate<void()> change = offer.Change;  // closing may open the window for something else
    Close();
    change();
}

}  // namespace game
