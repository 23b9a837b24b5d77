#pragma once

#include "game/shop/OfferType.h"

namespace game {

class OffersUIProvider;

/// A window that offers one thing. It holds a tile, for money or for gems, and closes when the tile has nothing to sell
/// any longer. The file that is named after the offer says what is in it (content/UI/Offers/Windows/).
class OfferWindow final : public Component {
public:
    void Construct(OffersUIProvider& windows) { _windows = &windows; }
    void OnWake() override;
    void OnUpdate() override;

    /// She has paid, and it is about to close.
    bool IsBought() const { return _isBought; }
    /// A video that pays for something in it runs, or is about to.
    bool IsWatching() const;
    void Close();

private:
    void HandleBought(double secondsToClose);

    Ref<BaseButton> _closeButton;
    Ref<SceneObject> _tile;
    bool _isBought = false;
    OffersUIProvider* _windows = nullptr;
    DECLARE_REFLECTION(OfferWindow)
};

}  // namespace game
