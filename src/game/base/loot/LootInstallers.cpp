/*
 * Tells the container which classes stand behind the loot services. The project installer binds
 * the save services, the initialization queue and other shared services, mostly by interface, so
 * their users don't depend on the class. The scene installer binds three classes under their own
 * names.
 */
#include "game/base/loot/LootInstallers.h"

#include "game/base/buildings/BuildingVisibilityCoordinator.h"
#include "game/base/loot/LootableColliderResolver.h"
#include "game/base/loot/LootableInitializationQueue.h"
#include "game/base/loot/LootableSaveService.h"
#include "game/base/loot/PickUpSaveHandler.h"
#include "game/base/loot/ResourceParticleHandler.h"
#include "game/base/loot/ResourcesHandler.h"
#include "game/base/observers/ObserversSaveHandler.h"
#include "game/base/search/ResourceSearch.h"

namespace game {

void LootProjectInstaller::Install(Container& container) {
    container.Bind<ILootableSaveService>().To<LootableSaveService>().Single();
    container.Bind<ILootableInitializationQueue>().To<LootableInitializationQueue>().Single();
    container.Bind<IPickUpSaveHandler>().To<PickUpSaveHandler>().Single();
    container.Bind<IResourceParticleService>().To<ResourceParticleHandler>().Single();
    container.Bind<IObserversSaveHandler>().To<ObserversSaveHandler>().Single();
    // The binding is for this one config type; a repository of another config needs its own.
    container.Bind<ConfigRepository<BuildingConfig>>().ToSelf().Single();
    container.Bind<IBuildingVisibilityCoordinator>().To<BuildingVisibilityCoordinator>().Single();
}

void LootSceneInstaller::Install(Container& container) {
    // HandTool asks for it by this very type, and as an optional one: where this installer hasn't
    // run, tools catch nothing.
    container.Bind<LootableColliderResolver>().ToSelf().Eager();
    container.Bind<ResourcesHandler>().ToSelf().Eager();
    container.Bind<ResourceSearch>().ToSelf().Single();
}

}  // namespace game
