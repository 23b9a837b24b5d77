#include "game/shop/offers/OfferWindow.h"

#include "game/shop/BaseShopElement.h"
#include "game/shop/offers/OffersUIProvider.h"
#include "game/ui/toolkit/buttons/BasePayButton.h"

namespace game {

DEFINE_REFLECTION(OfferWindow, NoBase, _closeButton, _tile)
REGISTER_TYPE(OfferWindow);

void OfferWindow::OnWake() {
    _closeButton->Subscribe(Bind<&OfferWindow::Close>(this));
    for (const Ref<BaseShopElement>& tile : _tile->GetAllBelow<BaseShopElement>(Inactive::Include)) {
        tile->OnProductBought.Add(Bind<&OfferWindow::HandleBought>(this));
    }
    for (const Ref<BasePayButton>& button : _tile->GetAllBelow<BasePayButton>(Inactive::Include)) {
        button->OnSucceeded.Add(Bind(this, [this](BasePayButton&) { HandleBought(); }));
    }
}

void OfferWindow::OnUpdate() {
    const auto isForSale = [](const SceneObject& object) { return object.IsActive(); };
    const auto tiles = _tile->GetAllBelow<BaseShopElement>(Inactive::Include);
    const bool hasTile = tiles.empty() || std::ranges::any_of(tiles, [&](const Ref<BaseShopElement>& tile) {
                             return isForSale(tile->Owner());
                         });
    if (!hasTile && !_isBought) Close();
}

void OfferWindow::HandleBought() {
    constexpr double SecondsToSeeIt = 0.5;
    if (std::exchange(_isBought, true)) return;
    After(SecondsToSeeIt, Bind<&OfferWindow::Close>(this), ClockKind::Unscaled);
}

void OfferWindow::Close() { _windows->Close(*this); }

}  // namespace game
