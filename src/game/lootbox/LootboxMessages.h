#pragma once

#include "game/lootbox/LootboxType.h"

namespace game {

/// What a chest is opened for.
enum class LootboxOpenContext { Gem, RV, Free };
REFLECT_ENUM(LootboxOpenContext, Gem, RV, Free);

/// A chest in the world shows its button, timer and price.
struct LootboxWorldUIShowMessage {
    ::game::LootboxType LootboxType = ::game::LootboxType::None;
    Ref<Transform> WorldUITarget;
    Delegate<void(LootboxOpenContext)> OpenCallback;
    Ref<ITimer> Timer;
    bool IsFreeOpen = false;
    int GemPrice = 0;
};
struct LootboxWorldUIHideMessage {};

// The window with what a chest held was shown or hidden.
struct LootboxWindowOpenedUIMessage {};
struct LootboxWindowClosedUIMessage {};
/// Its button to close was pressed.
struct LootboxWindowClosedMessage {};

/// The window with the chances.
struct LootboxDropWindowShowMessage {
    std::string DropId;
    std::string Title;
    Color TitleColor;
};
struct LootboxDropWindowHideMessage {};

}  // namespace game
