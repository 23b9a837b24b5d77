#include "game/base/stations/BaseUpgradeData.h"

#include "engine/drawing/Sprite.h"

namespace game {

DEFINE_REFLECTION(BaseUpgradeData, NoBase, Level, Icon, AchievementCondition)

}  // namespace game
