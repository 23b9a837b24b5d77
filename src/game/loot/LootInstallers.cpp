/*
 * Tells the dependency container which classes serve the loot code. The project installer binds
 * saving, configs, particles and the visibility of buildings; the scene installer binds what works
 * on the things of one scene. Where a service is bound by its interface, another implementation
 * can be put in here without touching its users.
 */
#include "game/loot/LootInstallers.h"

#include "game/home/buildings/BuildingVisibilityCoordinator.h"
#include "game/loot/LootableColliderResolver.h"
#include "game/loot/LootableInitializationQueue.h"
#include "game/loot/LootableSaveService.h"
#include "game/loot/PickUpConfig.h"
#include "game/loot/PickUpSaveHandler.h"
#include "game/loot/ResourceParticleHandler.h"
#include "game/loot/ResourcesHandler.h"
#include "game/loot/observers/ObserversSaveHandler.h"
#include "game/loot/search/ResourceSearch.h"

namespace game {

void LootProjectInstaller::Install(Container& container) {
    container.Bind<ILootableSaveService>().To<LootableSaveService>().Single();
    container.Bind<ILootableInitializationQueue>().To<LootableInitializationQueue>().Single();
    // The config repositories are bound to themselves, so users ask for the concrete type.
    container.Bind<ConfigRepository<PickUpConfig>>().ToSelf().Single();
    container.Bind<IPickUpSaveHandler>().To<PickUpSaveHandler>().Single();
    container.Bind<IResourceParticleService>().To<ResourceParticleHandler>().Single();
    container.Bind<IObserversSaveHandler>().To<ObserversSaveHandler>().Single();
    container.Bind<ConfigRepository<BuildingConfig>>().ToSelf().Single();
    container.Bind<IBuildingVisibilityCoordinator>().To<BuildingVisibilityCoordinator>().Single();
}

void LootSceneInstaller::Install(Container& container) {
    container.Bind<LootableColliderResolver>().ToSelf().Eager();
    // ActiveLootableZoneController takes this one as an optional dependency and registers itself
    // there.
    container.Bind<ResourcesHandler>().ToSelf().Eager();
    container.Bind<ResourceSearch>().ToSelf().Single();
}

}  // namespace game
