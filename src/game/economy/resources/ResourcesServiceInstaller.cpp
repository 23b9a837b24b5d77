/*
 * Tells the container which classes stand behind the resource interfaces. The counter registry has
 * an installer of its own, so it can be installed apart from the store.
 */
#include "game/economy/resources/ResourcesServiceInstaller.h"

#include "game/economy/resources/RecentResourcePickupRegistry.h"
#include "game/economy/resources/ResourceCounterRegistry.h"
#include "game/economy/resources/ResourceDataRepository.h"
#include "game/economy/resources/ResourceDropBoostService.h"
#include "game/economy/resources/ResourceSaveHandler.h"
#include "game/economy/resources/ResourcesService.h"

namespace game {

REGISTER_TYPE(ResourcesServiceInstaller);

void ResourcesServiceInstaller::Install(Container& container) {
    container.Bind<IResourceDataRepository>().To<ResourceDataRepository>().Eager();
    // Bound as itself because ResourcesService takes the concrete class.
    container.Bind<ResourceSaveHandler>().ToSelf().Single();
    // One binding for both interfaces: two separate services would each have their own publisher
    // and their own ChangeTogether depth.
    container.Bind<IResourcesService, IResourceCounterRefreshService>().To<ResourcesService>().Eager();
    container.Bind<IResourceDropBoostService>().To<ResourceDropBoostService>().Single();
    container.Bind<IRecentResourcePickupRegistry>().To<RecentResourcePickupRegistry>().Single();
}

void ResourceCounterRegistryProjectInstaller::Install(Container& container) {
    container.Bind<IResourceCounterRegistry, ResourceCounterRegistry>().To<ResourceCounterRegistry>().Single();
}

}  // namespace game
