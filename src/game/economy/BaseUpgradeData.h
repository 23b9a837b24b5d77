#pragma once

#include "game/economy/LevelCost.h"

namespace game {

/// One level of something that the player improves: tools, guns.
class BaseUpgradeData : public Asset {
public:
    int Level = 0;
    Ptr<Sprite> Icon;
    ::game::LevelCost LevelCost;  // to reach this level

    const std::vector<ResourceCapacity>& Resources() const { return LevelCost.Resources; }
    TimeSpan Duration() const { return LevelCost.Time; }

    DECLARE_REFLECTION(BaseUpgradeData)
};

}  // namespace game
