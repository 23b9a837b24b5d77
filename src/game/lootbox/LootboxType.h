#pragma once

namespace game {

enum class LootboxType { None = 0, Common = 1, Great = 3, Rare = 4, Epic = 5, Legendary = 7 };
REFLECT_ENUM(LootboxType, None, Common, Great, Rare, Epic, Legendary);

/// What a chest is opened for.
enum class LootboxOpenContext { Gem, RV, Free };
REFLECT_ENUM(LootboxOpenContext, Gem, RV, Free);

}  // namespace game
