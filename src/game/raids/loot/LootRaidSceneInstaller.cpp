/*
 * Binds the parts that run a loot raid: progress, waypoints, clock and objectives. Each is a
 * single instance, so that those who ask for the progress handler see the same visit and the same
 * done flag.
 */
#include "game/raids/loot/LootRaidSceneInstaller.h"

#include "game/raids/loot/LootRaidObjectivesHandler.h"
#include "game/raids/loot/LootRaidProgressHandler.h"
#include "game/raids/loot/RaidTimerHelper.h"
#include "game/raids/loot/RaidWaypointsHandler.h"

namespace game {

REGISTER_TYPE(LootRaidSceneInstaller);

void LootRaidSceneInstaller::Install(Container& container) {
    container.Bind<LootRaidProgressHandler>().ToSelf().Single();
    container.Bind<RaidWaypointsHandler>().ToSelf().Single();
    container.Bind<RaidTimerHelper>().ToSelf().Single();
    container.Bind<LootRaidObjectivesHandler>().ToSelf().Single();
}

}  // namespace game
