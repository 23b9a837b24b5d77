/*
 * Binds seven interfaces of the home to their classes: the saves of repairs and crafting, the
 * remote container of repairs, the craft limit, the resource sources, fuel and transport. Install
 * only records the pairs.
 */
#include "game/home/HomeProjectInstaller.h"

#include "game/home/repairs/RepairableRemoteContainer.h"
#include "game/home/repairs/RepairableSaveHandler.h"
#include "game/home/stations/craft/CraftMaxCountResolver.h"
#include "game/home/stations/craft/CraftSaveHandler.h"
#include "game/home/stations/craft/ResourceSourceProvider.h"
#include "game/home/stations/transport/FuelRegenerationService.h"
#include "game/home/stations/transport/TransportService.h"

namespace game {

void HomeProjectInstaller::Install(Container& container) {
    // Others ask for the interface, so an implementation can be exchanged here alone. Single means
    // one shared object for each binding, which matters for those that keep state.
    container.Bind<IRepairableSaveHandler>().To<RepairableSaveHandler>().Single();
    container.Bind<IRepairableRemoteContainer>().To<RepairableRemoteContainer>().Single();
    container.Bind<ICraftSaveHandler>().To<CraftSaveHandler>().Single();
    container.Bind<ICraftMaxCountResolver>().To<CraftMaxCountResolver>().Single();
    container.Bind<IResourceSourceProvider>().To<ResourceSourceProvider>().Single();
    container.Bind<IFuelService>().To<FuelRegenerationService>().Single();
    container.Bind<ITransportService>().To<TransportService>().Single();
}

}  // namespace game
