/*
 * Runs one offer window until it asks OffersUIProvider to close it: by its close button, after a
 * purchase, or once its tile has no active child left. A purchase sets _isBought, which the
 * provider reads on closing to decide whether the buyer's callback is due.
 */
#include "game/shop/offers/OfferWindow.h"

#include "game/shop/BaseShopElement.h"
#include "game/shop/offers/OffersUIProvider.h"
#include "game/ui/toolkit/buttons/PayButtons.h"

namespace game {

DEFINE_REFLECTION(OfferWindow, NoBase, _closeButton, _tile)
REGISTER_TYPE(OfferWindow);

void OfferWindow::OnWake() {
    _closeButton->Subscribe(Bind<&OfferWindow::Close>(this));
    for (const Ref<BaseShopElement>& tile : _tile->GetAllBelow<BaseShopElement>(Inactive::Include)) {
        tile->OnProductBought.Add(Bind(this, [this] { HandleBought(0); }));  // it may show the next pack already
    }
    for (const Ref<BasePayButton>& button : _tile->GetAllBelow<BasePayButton>(Inactive::Include)) {
        constexpr double SecondsToSeeIt = 0.5;
        button->OnSucceeded.Add(Bind(this, [this](BasePayButton&) { HandleBought(SecondsToSeeIt); }));
    }
}

void OfferWindow::OnUpdate() {
    bool hasTile = false;
    _tile->ForEachChild([&](const SceneObject& tile) { hasTile |= tile.IsActiveSelf(); });
    // After a purchase the timer closes the window, so an emptied tile doesn't cut the half second
    // short.
    if (!hasTile && !_isBought) Close();
}

/// A second tap buys no second one.
void OfferWindow::HandleBought(double secondsToClose) {
    if (std::exchange(_isBought, true)) return;
    Owner().Get<CanvasGroup>()->SetInteractable(false);
    // Unscaled, because the provider keeps the game paused while an offer is in sight.
    After(secondsToClose, Bind<&OfferWindow::Close>(this), ClockKind::Unscaled);
}

bool OfferWindow::IsWatching() const {
    return std::ranges::any_of(_tile->GetAllBelow<AdsButton>(Inactive::Include),
                               [](const Ref<AdsButton>& button) { return button->IsWatching(); });
}

void OfferWindow::Close() { _windows->Close(*this); }

}  // namespace game
