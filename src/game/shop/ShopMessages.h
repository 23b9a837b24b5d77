#pragma once

#include "game/shop/ShopFocusTarget.h"

namespace game {

/// Asks the shop to scroll there; it answers when it has.
struct ShopFocusMessage {
    ShopFocusTarget Target = ShopFocusTarget::Gems;
};
struct ShopFocusCompletedMessage {
    ShopFocusTarget Target = ShopFocusTarget::Gems;
};

/// Whether a video would pay for something in the shop right now.
struct ShopRwButtonAvailabilityChangedMessage {
    bool IsAnyAvailable = false;
};

struct NoAdsOfferRequestEvent {};
struct NoAdsOfferShownMessage {};

}  // namespace game
