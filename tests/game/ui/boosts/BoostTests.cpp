#include "game/base/loot/LootableController.h"
#include "game/base/loot/LootableEvents.h"
#include "game/base/stations/ToolController.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/lootbox/rewards/IRewardService.h"
#include "game/messaging/IMessagingService.h"
#include "game/publisher/PellmarkAds.h"
#include "game/shop/PurchaseRewardData.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskData.h"
#include "game/tasks/TaskPool.h"
#include "game/tasks/TaskSaveHandler.h"
#include "support/RemoteBalance.h"
#include "support/Visit.h"

// Double damage for a while, as the player meets it.

namespace game {
namespace {

/// Comes with the third cutter to the wrecks before the north gate, as the quests lead her.
struct Wrecker : Visit {
    Wrecker() : Visit({.FramesPerSecond = 30, .HasQuests = true}) {
        const auto pool = Assets::Load<TaskPool>("Tasks/HomePool");
        for (int i = 0; pool->GetTaskData(i)->Id() != "task_north_wrecks"; ++i) {
            Get<TaskSaveHandler>().SaveTask(pool->ID(), pool->GetTaskData(i)->Id(), false);
        }
        GiveCutter(3);
        ReturnAfter(1);
    }
    void ReturnAfter(double seconds) {
        ComeBack(TimeSpan::FromSeconds(seconds));
        const auto count = Bind([this](const LootableEvents::OnPlayerToolHit&) { ++Blows; });
        Get<IMessagingService>().Subscribe<LootableEvents::OnPlayerToolHit>(count, SubscriptionType::Permanent);
        CloseNews();
    }
    int Damage() { return Hero().Owner().GetBelow<ToolController>()->Damage(); }

    int Blows = 0;
};

TEST(Boosts, HalveTheBlowsForNothingThenForAVideoThenForGood) {
    BeginWithConfiguration(R"({"game_config": {"DefaultConfig": {"Config": {"ToolMultiplierSessionStartDelay": 0}}},
                               "ad_internals": {"rewarded_id": "video"}})");
    Wrecker her;
    const int plain = her.Damage();
    ASSERT_EQ(her.Standing("NorthWreck").size(), 3);
    EXPECT_FALSE(her.IsShown("BoostOffer"));
    her.WalkTo(her.Standing("NorthWreck")[0]->GetClosestPoint(her.Hero().GetPosition()), 1);
    ASSERT_TRUE(her.PlayUntil([&] { return her.IsShown("CutterBoost/Free") && her.IsShown("TutorialPointer"); }));
    EXPECT_LE(her.Blows, 2) << "as she begins";
    her.Press("CutterBoost/Button");
    her.Play(0.5);
    EXPECT_EQ(her.Damage(), 2 * plain);
    EXPECT_FALSE(her.IsShown("TutorialPointer") || her.IsShown("BoostOffer"));
    while (her.Standing("NorthWreck").size() > 1) her.Break(her.Standing("NorthWreck")[0]);

    her.ReturnAfter(60);
    EXPECT_TRUE(her.IsShown("BoostBadge"));
    her.Blows = 0;
    her.Break(her.Standing("NorthWreck").at(0));
    EXPECT_LE(her.Blows, 4) << "instead of seven";
    her.ReturnAfter(120);
    EXPECT_FALSE(her.IsShown("BoostBadge"));
    EXPECT_EQ(her.Damage(), plain);

    // As soon as she cuts again it is offered for a video.
    her.Break(her.Standing("ScrapHeap").at(0));
    EXPECT_TRUE(her.IsShown("CutterBoost/Video"));
    EXPECT_FALSE(her.IsShown("CutterBoost/Free"));
    her.Press("CutterBoost/Button");
    her.Press("CutterBoost/Button");
    her.Play(0.5);
    EXPECT_TRUE(her.IsShown("BoostBadge"));
    EXPECT_EQ(her.Damage(), 2 * plain);

    her.Get<IRewardService>().TryExecute(Toolx2RewardData());
    her.Play(0.1);
    EXPECT_FALSE(her.IsShown("BoostBadge"));
    EXPECT_EQ(her.Damage(), 2 * plain);
    her.ReturnAfter(300);
    EXPECT_EQ(her.Damage(), 2 * plain);
    her.Get<IMessagingService>().Publish(LootableEvents::OnPlayerToolHit());
    EXPECT_FALSE(her.IsShown("BoostBadge") || her.IsShown("BoostOffer")) << "nothing is left to offer";
}

}  // namespace
}  // namespace game
