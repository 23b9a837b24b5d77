/*
 * Registers the fields of an upgrade level for reflection.
 */
#include "game/economy/BaseUpgradeData.h"

namespace game {

DEFINE_REFLECTION(BaseUpgradeData, NoBase, Level, Icon, LevelCost)

}  // namespace game
