/*
 * Lists for reflection what belongs to one level of an upgrade.
 */
#include "game/home/stations/BaseUpgradeData.h"

namespace game {

DEFINE_REFLECTION(BaseUpgradeData, NoBase, Level, Icon, LevelCost)

}  // namespace game
