#include "game/lootbox/LootboxProjectInstaller.h"

#include "game/lootbox/LootboxSpawnerSaveHandler.h"
#include "game/lootbox/piles/ResourcePileRequester.h"

namespace game {

void LootboxProjectInstaller::Install(Container& container) {
    container.Bind<LootboxSpawnerSaveHandler>().ToSelf().Single();
    container.Bind<RewardedResourcePileService>().ToSelf().Single();
    container.Bind<ResourcePileRequester>().ToSelf().Single();
}

}  // namespace game
