/*
 * Lists the fields of an upgrade level for reflection.
 */
#include "game/base/stations/BaseUpgradeData.h"

namespace game {

DEFINE_REFLECTION(BaseUpgradeData, NoBase, Level, Icon, AchievementCondition)

}  // namespace game
