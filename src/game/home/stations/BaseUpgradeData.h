#pragma once

#include "game/home/stations/AchievementCondition.h"

namespace game {

/// One level of something that the player improves: tools, guns.
class BaseUpgradeData : public Asset {
public:
    int Level = 0;
    Ptr<Sprite> Icon;
    ::game::AchievementCondition AchievementCondition;  // to reach this level

    const std::vector<ResourceCapacity>& Resources() const { return AchievementCondition.Resources; }
    TimeSpan Duration() const { return AchievementCondition.Time; }

    DECLARE_REFLECTION(BaseUpgradeData)
};

}  // namespace game
