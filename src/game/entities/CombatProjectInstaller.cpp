/*
 * Tells the container which class answers for each combat service, config repository and save
 * handler, with one shared instance of each. Most are bound behind an interface, so users depend
 * on that and the class can be exchanged here alone.
 */
#include "game/entities/CombatProjectInstaller.h"

#include "game/entities/enemies/EggOutpostKillSaveHandler.h"
#include "game/entities/enemies/EnemyRegistry.h"
#include "game/entities/enemies/EnemyRemoteContainerService.h"
#include "game/entities/enemies/bosses/BossZoneSaveHandler.h"
#include "game/entities/enemies/spawning/SpawnerKillProgress.h"
#include "game/entities/weapons/CritVisualization.h"
#include "game/entities/weapons/EntityCombatConfig.h"
#include "game/entities/weapons/EquipmentStats.h"
#include "game/entities/weapons/HpScaledStatsResolver.h"
#include "game/entities/weapons/X2BoostServices.h"
#include "game/entities/weapons/shots/MultishotConfig.h"

namespace game {

REGISTER_TYPE(MultishotConfig);

void CombatProjectInstaller::Install(Container& container) {
    container.Bind<IEntityCombatConfig>().To<EntityCombatConfigRepository>().Single();
    // The repositories have no interface and are asked for by their own type. Each config makes a
    // different type of the template, so the three bindings don't collide.
    container.Bind<ConfigRepository<HpScaledStatsConfig>>().ToSelf().Single();
    container.Bind<ConfigRepository<MultishotConfig>>().ToSelf().Single();
    container.Bind<ConfigRepository<EquipmentStatsConfig>>().ToSelf().Single();
    container.Bind<ICritVisualizationService>().To<CritVisualizationService>().Single();
    container.Bind<IWeaponX2BoostService>().To<WeaponX2BoostService>().Single();
    container.Bind<IToolX2BoostService>().To<ToolX2BoostService>().Single();
    container.Bind<IEnemyRegistry>().To<EnemyRegistry>().Single();
    container.Bind<IEnemyRemoteContainer>().To<EnemyRemoteContainerService>().Single();
    container.Bind<ISpawnerKillProgressSaveHandler>().To<SpawnerKillProgressSaveHandler>().Single();
    // Bound as itself, unlike the save handlers around it: users must ask for the class by name.
    container.Bind<EggOutpostKillSaveHandler>().ToSelf().Single();
    container.Bind<IBossZoneSaveHandler>().To<BossZoneSaveHandler>().Single();
}

}  // namespace game
