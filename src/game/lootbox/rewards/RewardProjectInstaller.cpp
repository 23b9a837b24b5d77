/*
 * Binds the reward system into the container: the service that gives rewards, the executers it
 * chooses from, and what shows rewards as widgets or flying icons. Everything is bound as a single
 * instance, so the two visualization services share one RewardFlights.
 */
#include "game/lootbox/rewards/RewardProjectInstaller.h"

#include "game/lootbox/rewards/MoneyRewards.h"
#include "game/lootbox/rewards/PrimaryRewardFlyTarget.h"
#include "game/lootbox/rewards/ResourceRewardResolver.h"
#include "game/lootbox/rewards/RewardExecuters.h"
#include "game/lootbox/rewards/RewardFlights.h"
#include "game/lootbox/rewards/RewardPrefabCreatorService.h"
#include "game/lootbox/rewards/RewardService.h"

namespace game {

void RewardProjectInstaller::Install(Container& container) {
    container.Bind<IRewardService>().To<RewardService>().Single();
    // Executers share one contract, and RewardService receives them together as
    // All<IRewardExecuter>. The first whose IsFor accepts a reward handles it, so no two should
    // accept the same one.
    container.Bind<IRewardExecuter>().To<ResourceRewardExecuter>().Single();
    // Bound under its own type too, so it can be asked for directly.
    container.Bind<IRewardExecuter, MoneyRewards>().To<MoneyRewards>().Single();
    container.Bind<IRewardExecuter>().To<InventoryItemRewardExecuter>().Single();
    container.Bind<IRewardExecuter>().To<Toolx2RewardExecuter>().Single();
    container.Bind<IRewardExecuter>().To<WeaponX2RewardExecuter>().Single();

    container.Bind<IFlyTargetFallbackProvider, PrimaryRewardFlyTargetService>()
        .To<PrimaryRewardFlyTargetService>()
        .Single();
    container.Bind<ResourceRewardResolver>().ToSelf().Single();
    container.Bind<IRewardPrefabCreatorService>().To<RewardPrefabCreatorService>().Single();
    container.Bind<RewardFlights>().ToSelf().Single();
    container.Bind<IPurchaseExploseVisualizationService>().To<PurchaseExploseVisualizationService>().Single();
    container.Bind<ISimpleMoveToCounterVisualizationService>().To<SimpleMoveToCounterVisualizationService>().Single();
}

}  // namespace game
