#pragma once

#include "game/lootbox/LootboxType.h"

namespace game {

/// A chest that stands in the world. Its LootboxSpawner puts it there.
class Lootbox final : public Component {
public:
    LootboxType Type() const { return _lootboxType; }

private:
    LootboxType _lootboxType = LootboxType::Common;
    DECLARE_REFLECTION(Lootbox)
};

}  // namespace game
