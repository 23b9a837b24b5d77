/*
 * Binds the services that raids share, each as a single instance. They lean on each other: the
 * session controller takes the defense save and the raid resolver, and the lootables ask both the
 * session and that save where to keep things. One instance of each is what makes them see the same
 * state.
 */
#include "game/raids/RaidsProjectInstaller.h"

#include "game/raids/RaidSessionController.h"
#include "game/raids/SceneLootables.h"
#include "game/raids/loot/LootRaidResourceTracker.h"
#include "game/raids/loot/LootRaidService.h"
#include "game/raids/map/RaidMapSaveHandler.h"
#include "game/raids/towerdefense/BioCoreService.h"
#include "game/raids/towerdefense/TowerDefenseRaidInfoResolver.h"
#include "game/raids/towerdefense/TowerDefenseRaidRemoteContainerService.h"
#include "game/raids/towerdefense/TowerDefenseRaidSaveHandler.h"
#include "game/turrets/buildspots/GlobalTurretUpgradeService.h"
#include "game/turrets/buildspots/TurretRegistry.h"

namespace game {

void RaidsProjectInstaller::Install(Container& container) {
    // Bound as the class itself, since its users ask for it by that type.
    container.Bind<TowerDefenseRaidSaveHandler>().ToSelf().Single();
    container.Bind<BioCoreService>().ToSelf().Single();
    container.Bind<ITowerDefenseRaidInfoResolver>().To<TowerDefenseRaidInfoResolver>().Single();
    container.Bind<ITowerDefenseRaidRemoteContainer>().To<TowerDefenseRaidRemoteContainerService>().Single();
    container.Bind<ILootRaidService>().To<LootRaidService>().Single();
    container.Bind<LootRaidResourceTracker>().ToSelf().Single();
    container.Bind<RaidSessionController>().ToSelf().Single();
    container.Bind<ISceneLootables>().To<SceneLootables>().Single();
    container.Bind<RaidMapSaveHandler>().ToSelf().Single();
    // Under the interface and the class, so that both lead to the same instance.
    container.Bind<IGlobalTurretUpgradeService, GlobalTurretUpgradeService>().To<GlobalTurretUpgradeService>().Single();
    container.Bind<ITurretRegistry>().To<TurretRegistry>().Single();
}

}  // namespace game
