#pragma once

namespace game {

/// A part of the shop to scroll to.
enum class ShopFocusTarget { Gems, Soft, Fuel, Gacha, GachaCurrency, GachaShards };
REFLECT_ENUM(ShopFocusTarget, Gems, Soft, Fuel, Gacha, GachaCurrency, GachaShards);

}  // namespace game
