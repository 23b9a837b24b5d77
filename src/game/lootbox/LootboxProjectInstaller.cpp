/*
 * Tells the container how to build the chest system: the database comes from an asset by its key,
 * while the save handlers, services and chance calculators are bound as singles.
 */
#include "game/lootbox/LootboxProjectInstaller.h"

#include "game/lootbox/LootboxDatabase.h"
#include "game/lootbox/LootboxSaveHandler.h"
#include "game/lootbox/LootboxService.h"
#include "game/lootbox/LootboxSpawnerSaveHandler.h"
#include "game/lootbox/drops/LootboxChances.h"
#include "game/lootbox/drops/LootboxDropService.h"
#include "game/lootbox/drops/LootboxShopGuaranteeService.h"
#include "game/lootbox/piles/ResourcePileRequester.h"

namespace game {

void LootboxProjectInstaller::Install(Container& container) {
    container.Bind<LootboxDatabase>().Asset<LootboxDatabase>(LootboxDatabase::ConfigKey);
    container.Bind<LootboxSaveHandler>().ToSelf().Single();
    // Shared, because listeners of OnCollected must sit on the same object that MarkCollected is
    // called on.
    container.Bind<LootboxSpawnerSaveHandler>().ToSelf().Single();
    // One binding for both types, so that they share one list of spawned chests.
    container.Bind<ILootboxService, LootboxService>().To<LootboxService>().Single();
    container.Bind<LootboxDropService>().ToSelf().Single();
    container.Bind<LootboxShopGuaranteeService>().ToSelf().Single();
    container.Bind<LootboxRarityChanceCalculator>().ToSelf().Single();
    container.Bind<LootboxItemChanceCalculator>().ToSelf().Single();

    container.Bind<RewardedResourcePileService>().ToSelf().Single();
    container.Bind<ResourcePileRequester>().ToSelf().Single();
}

}  // namespace game
