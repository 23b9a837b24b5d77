#pragma once

#include "game/lootbox/LootboxType.h"

namespace game {

/// How a kind of chests looks and is called.
class LootboxData final : public Asset {
public:
    LootboxType Type = LootboxType::None;
    Ptr<Sprite> Icon;
    std::string Name;
    /// What players read, in their language.
    std::string ShownName() const;
    Color RarityColor;

    DECLARE_REFLECTION(LootboxData)
};

}  // namespace game
