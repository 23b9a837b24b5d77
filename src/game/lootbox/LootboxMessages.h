#pragma once

#include "game/lootbox/LootboxData.h"
#include "game/lootbox/LootboxDrop.h"

namespace game {

/// A chest in the world shows its button and price.
struct LootboxWorldUIShowMessage {
    ::game::LootboxType LootboxType = ::game::LootboxType::None;
    Ref<Transform> WorldUITarget;
    Delegate<void(LootboxOpenContext)> OpenCallback;
    bool IsFreeOpen = false;
    int GemPrice = 0;
};
struct LootboxWorldUIHideMessage {};

/// A chest in the world was opened: what has just come to the player.
struct WorldLootboxLootGrantedMessage {
    std::vector<ResourceReward> Resources;
    std::vector<std::string> ItemUniqueIds;
};

/// Asks for the window with what a chest held.
struct LootboxWindowOpenMessage {
    LootboxDrop Drop;
    Ptr<LootboxData> Data;
    bool IsInWorld = false;  // she sees her chest burst open there first
    std::string Title = {};  // instead of the chest's name
};
// It was shown or hidden.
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
