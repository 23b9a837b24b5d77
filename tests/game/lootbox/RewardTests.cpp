/*
 * Gives rewards to the player and checks apart from that how they are shown. IRewardService
 * changes the counts at once, while the visualization services send pictures to the counters and
 * bring the numbers on the screen up to date later. So the tests give first and visualize
 * afterwards, and compare the stored count with the label. The last two look at the counter that
 * is used while a panel is open and at the order of the reward widgets.
 */
#include "engine/interface/CanvasGroup.h"
#include "game/economy/resources/IResourceCounterRegistry.h"
#include "game/economy/resources/ResourceData.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/squad/SquadEvents.h"
#include "game/entities/weapons/IX2BoostService.h"
#include "game/lootbox/rewards/IPurchaseExploseVisualizationService.h"
#include "game/lootbox/rewards/IRewardPrefabCreatorService.h"
#include "game/lootbox/rewards/IRewardService.h"
#include "game/lootbox/rewards/ISimpleMoveToCounterVisualizationService.h"
#include "game/lootbox/rewards/PurchaseRewardData.h"
#include "game/lootbox/rewards/ResourceRewardResolver.h"
#include "game/lootbox/rewards/RewardData.h"
#include "game/messaging/IMessagingService.h"
#include "support/Visit.h"

namespace game {
namespace {

// Gives one reward of several kinds, restarts the game and checks that counts and boosts are still
// there. A kind without a service of its own is refused with an error.
TEST(Rewards, AreGivenByTheServiceOfTheirKindAndStay) {
    Visit visit;
    for (const char* name : {"Coins", "Gems", "Orbs", "Wood"}) {
        SCOPED_TRACE(name);
        const int before = visit.CountOf(name);
        const auto reward = visit.Get<ResourceRewardResolver>().Resolve(*visit.Resource(name), 3, "task_reward");
        EXPECT_TRUE(visit.Get<IRewardService>().TryExecute(*reward));
        // No frame is played between giving and counting, so the count doesn't depend on the
        // flight that starts below.
        EXPECT_EQ(visit.CountOf(name), before + 3);
        // The last one is still in flight when the game is closed.
        visit.Get<ISimpleMoveToCounterVisualizationService>().Visualize({reward}, visit.Hero().GetPosition());
    }
    EXPECT_TRUE(visit.Get<IRewardService>().TryExecute(Toolx2RewardData()));
    EXPECT_TRUE(visit.Get<IToolX2BoostService>().IsBoostActive());
    EXPECT_TRUE(visit.Get<IRewardService>().TryExecute(Weaponx2RewardData()));

    visit.ComeBack();
    // Still 3: the flight that was cut off by the restart neither takes the Orbs back nor adds
    // them a second time.
    EXPECT_EQ(visit.CountOf("Orbs"), 3);
    EXPECT_TRUE(visit.Get<IToolX2BoostService>().IsBoostActive());
    EXPECT_TRUE(visit.Get<IWeaponX2BoostService>().IsBoostActive());

    // A kind of reward that exists in this test alone, so no service can know it. Its log text
    // turns up in the error.
    struct Unknown final : IRewardData {
        std::string ToDebugLog() const override { return "Unknown"; }
    };
    // The error is announced before the call that causes it.
    visit.ExpectError("Nobody gives Unknown");
    EXPECT_FALSE(visit.Get<IRewardService>().TryExecute(Unknown()));
}

TEST(Rewards, BurstOutTogetherAndEachCounterEndsOnItsNumber) {
    Visit visit;
    // Gems come in two parts, 10 and 5, which have to end as 15 on one counter. The core stands
    // for things that have no counter and go to the locker instead.
    const RewardList rewards{New<GemRewardData>(10), New<SoftCurrencyRewardData>(50), New<GemRewardData>(5),
                             New<ResourceRewardData>(*visit.Resource("Wood"), 3),
                             New<InventoryItemRewardData>("power_core_1", InventoryRarity{InventoryRarityType::Rare})};
    for (const Ptr<IRewardData>& reward : rewards) EXPECT_TRUE(visit.Get<IRewardService>().TryExecute(*reward));
    const auto shown = [&](const char* counter) { return visit.Element(counter)->Owner().GetBelow<Label>()->Text(); };
    // The gems are hers already, but the label waits for the burst to bring them.
    EXPECT_EQ(shown("Money/Gems"), "0") << "they are still on their way";
    const Ref<CanvasGroup> locker = visit.Element("RewardLanding")->Owner().Get<CanvasGroup>();
    // The locker is faded out by its alpha, so anything above 0 means that it can be seen.
    const auto isLockerSeen = [&] { return locker->Alpha() > 0; };
    visit.Get<IPurchaseExploseVisualizationService>().Visualize(rewards, visit.Hero().GetPosition());
    EXPECT_TRUE(visit.PlayUntil(isLockerSeen, 1)) << "for the core";
    visit.Play(3);
    EXPECT_EQ(shown("Money/Gems"), "15");
    EXPECT_EQ(shown("Money/Coins"), "50");

    // Time for the locker to go, or the next check could be met by the one shown for the core.
    visit.Play(2);
    visit.Get<IPurchaseExploseVisualizationService>().Visualize({New<FuelMaxRewardData>("fuel_max_1", 5)},
                                                                visit.Hero().GetPosition());
    EXPECT_TRUE(visit.PlayUntil(isLockerSeen, 1)) << "for a larger tank";
}

TEST(Rewards, LandInTheWindowThatCountsThem) {
    Visit visit;
    // The panel is asked for by a message and gets half a second to open. Then the gem counter in
    // use must be a proper one and not the fallback.
    visit.Get<IMessagingService>().Publish(AskSquadPanelOpen{});
    visit.Play(0.5);
    EXPECT_FALSE(visit.Get<IResourceCounterRegistry>().GetActiveCounter(ResourceCounterType::Gems).IsFallback);
}

TEST(Rewards, AreShownBeforeTheyAreGivenByTemplateThenInTheirOrder) {
    Visit visit;
    // The order of the templates decides first: gems stand before resources here.
    const RewardPrefabs templates{*Assets::Load<BaseUIRewardPrefab>("UI/Toolkit/GemReward"),
                                  *Assets::Load<BaseUIRewardPrefab>("UI/Toolkit/ResourceReward")};
    // Wood 3, gems 5, Metal 2 become 5, 3, 2: the gems move to the front, and the two resources
    // keep their order. The resource -1 doesn't exist, so it yields an error and no widget.
    const RewardList rewards{New<ResourceRewardData>(*visit.Resource("Wood"), 3), New<GemRewardData>(5),
                             New<ResourceRewardData>(*visit.Resource("Metal"), 2), New<ResourceRewardData>(-1, 9)};
    visit.ExpectError("-1");
    std::vector<std::string> shown;
    for (const auto& widget :
         visit.Get<IRewardPrefabCreatorService>().CreatePrefabs(templates, rewards, visit.Element("Money")->Owner())) {
        shown.push_back(widget->Owner().GetBelow<Label>()->Text());
    }
    EXPECT_THAT(shown, testing::ElementsAre("5", "3", "2"));
}

}  // namespace
}  // namespace game
