/*
 * Binds the inventory's catalogue, record and services into the container, most of them behind the
 * interfaces by which the others ask for them.
 */
#include "game/inventory/InventoryProjectInstaller.h"

#include "game/inventory/EquipService.h"
#include "game/inventory/InventoryCatalogue.h"
#include "game/inventory/InventoryMergeService.h"
#include "game/inventory/InventoryRecord.h"
#include "game/inventory/InventoryResourcesStore.h"
#include "game/inventory/InventoryService.h"
#include "game/inventory/InventoryServiceCheats.h"
#include "game/inventory/InventoryStatsHandler.h"
#include "game/inventory/InventoryUpgradesService.h"
#include "game/inventory/TotalPowerProvider.h"

namespace game {

void InventoryProjectInstaller::Install(Container& container) {
    container.Bind<InventoryCatalogue>().ToSelf().Single();
    // The inventory service and the merge service both take the record by reference. They must get
    // the same one, as deeds nest by a count kept inside it: with two records, a merge would be
    // stored in pieces.
    container.Bind<InventoryRecord>().ToSelf().Single();
    container.Bind<IInventoryService>().To<InventoryService>().Single();
    container.Bind<IInventoryUpgradesService>().To<InventoryUpgradesService>().Single();
    container.Bind<IInventoryMergeService>().To<InventoryMergeService>().Single();
    // The adapter stands between the inventory and the resources service, so its users depend on
    // the narrow interface alone.
    container.Bind<IInventoryResourcesStore>().To<InventoryResourcesStoreAdapter>().Single();
    container.Bind<IEquipService>().To<EquipService>().Single();
    container.Bind<ITotalPowerProvider>().To<TotalPowerProvider>().Single();
    container.Bind<InventoryStatsHandler>().ToSelf().Single();
    container.Bind<InventoryServiceCheats>().ToSelf().Single();
}

}  // namespace game
