/*
 * Checks the double damage boosts of cutter and gun, first along fixed paths and then under random
 * play. Wrecker brings a player to the north wrecks and counts her blows across restarts, so the
 * tests can compare damage, blows and what the screen shows. WildPlayer rolls one action at a
 * time, and after each round ExpectTruth compares real damage with the visible boost.
 * Configuration has to be set before a player is constructed, because construction already starts
 * the game.
 */
#include "game/economy/timers/ITimerService.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/tools/ToolController.h"
#include "game/entities/weapons/IX2BoostService.h"
#include "game/entities/weapons/RangeWeapon.h"
#include "game/loot/LootableController.h"
#include "game/loot/LootableEvents.h"
#include "game/lootbox/rewards/IRewardService.h"
#include "game/lootbox/rewards/PurchaseRewardData.h"
#include "game/messaging/IMessagingService.h"
#include "game/progression/CharacterLevelEvents.h"
#include "game/publisher/PublisherAds.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/towerdefense/ITowerDefenseRaidInfoResolver.h"
#include "game/raids/towerdefense/TowerDefenseRaidInfo.h"
#include "game/raids/towerdefense/WaveZonesController.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskData.h"
#include "game/tasks/TaskPool.h"
#include "game/tasks/TaskSaveHandler.h"
#include "game/ui/boosts/MultiplierView.h"
#include "game/ui/boosts/ToolMultiplierController.h"
#include "game/ui/boosts/WeaponMultiplierController.h"
#include "game/ui/hud/InGameUIController.h"
#include "support/RemoteBalance.h"
#include "support/ScriptedPhone.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

#include <random>

// Double damage for a while, as the player meets it.

namespace game {
namespace {

/// Comes with the third cutter to the wrecks before the north gate, as the quests lead her.
struct Wrecker : Visit {
    Wrecker() : Visit({.FramesPerSecond = 30, .HasQuests = true}) {
        const auto pool = Assets::Load<TaskPool>("Tasks/HomePool");
        // Marks the quests ahead of the wrecks in the save, so that the restart below goes on from
        // there. The loop ends only at task_north_wrecks, so the pool must contain that id.
        for (int i = 0; pool->GetTaskData(i)->Id() != "task_north_wrecks"; ++i) {
            Get<TaskSaveHandler>().SaveTask(pool->ID(), pool->GetTaskData(i)->Id(), false);
        }
        GiveCutter(3);
        ReturnAfter(1);
    }
    // Subscribes again after each restart, while Blows belongs to the Wrecker and keeps its sum
    // until a test sets it to zero.
    void ReturnAfter(double seconds) {
        ComeBack(TimeSpan::FromSeconds(seconds));
        const auto count = Bind([this](const LootableEvents::OnPlayerToolHit&) { ++Blows; });
        Get<IMessagingService>().Subscribe<LootableEvents::OnPlayerToolHit>(count, SubscriptionType::Permanent);
        CloseNews();
    }
    int Damage() { return Hero().Owner().GetBelow<ToolController>()->Damage(); }

    // Set before the constructor's body runs, which already subscribes the counter through
    // ReturnAfter.
    int Blows = 0;
};

TEST(Boosts, HalveTheBlowsForNothingThenForAVideoThenForGood) {
    // Without the start delay the offer depends on what she does and not on how long she has
    // played.
    BeginWithConfiguration(R"({"game_config": {"DefaultConfig": {"Config": {"ToolMultiplierSessionStartDelay": 0}}},
                               "ad_internals": {"rewarded_id": "video"}})");
    Wrecker her;
    const int plain = her.Damage();
    ASSERT_EQ(her.Standing("NorthWreck").size(), 3);
    EXPECT_FALSE(her.IsShown("BoostOffer"));
    her.WalkTo(her.Standing("NorthWreck")[0]->GetClosestPoint(her.Hero().GetPosition()), 1);
    ASSERT_TRUE(her.PlayUntil([&] { return her.IsShown("CutterBoost/Free") && her.IsShown("TutorialPointer"); }));
    EXPECT_EQ(her.Standing("NorthWreck").size(), 3) << "as she begins";
    her.Press("CutterBoost/Button");
    her.Play(0.5);
    EXPECT_EQ(her.Damage(), 2 * plain);
    EXPECT_FALSE(her.IsShown("TutorialPointer") || her.IsShown("BoostOffer"));
    while (her.Standing("NorthWreck").size() > 1) her.Break(her.Standing("NorthWreck")[0]);

    her.ReturnAfter(60);
    EXPECT_TRUE(her.IsShown("BoostBadge"));
    her.Blows = 0;
    her.Break(her.Standing("NorthWreck").at(0));
    // Twice the damage needs half the blows, rounded up: seven become four.
    EXPECT_LE(her.Blows, 4) << "instead of seven";
    // Together with the 60 seconds before, this outlasts the boost, so badge and extra damage must
    // both be gone.
    her.ReturnAfter(120);
    EXPECT_FALSE(her.IsShown("BoostBadge"));
    EXPECT_EQ(her.Damage(), plain);

    // As soon as she cuts again it is offered for a video, which nobody has to watch on a desktop.
    her.Break(her.Standing("ScrapHeap").at(0));
    EXPECT_TRUE(her.IsShown("CutterBoost/Free"));
    EXPECT_FALSE(her.IsShown("CutterBoost/First"));
    her.Press("CutterBoost/Button");
    her.Press("CutterBoost/Button");
    her.Play(0.5);
    EXPECT_TRUE(her.IsShown("BoostBadge"));
    EXPECT_EQ(her.Damage(), 2 * plain);

    her.Get<IRewardService>().TryExecute(Toolx2RewardData());
    her.Play(0.1);
    EXPECT_FALSE(her.IsShown("BoostBadge"));
    // The purchase replaces the running boost and doesn't multiply with it: the damage stays twice
    // the plain value, not four times.
    EXPECT_EQ(her.Damage(), 2 * plain);
    her.ReturnAfter(300);
    EXPECT_EQ(her.Damage(), 2 * plain);
    // A blow like the one that brought up the offer before; with the doubling bought it must bring
    // up nothing.
    her.Get<IMessagingService>().Publish(LootableEvents::OnPlayerToolHit());
    EXPECT_FALSE(her.IsShown("BoostBadge") || her.IsShown("BoostOffer")) << "nothing is left to offer";
}

TEST(Boosts, TeachTheCutterOnceTheGunHasMadeWay) {
    Wrecker her;
    // The gun's boost gets 60 seconds. The wait of 20 below falls inside them, so the cutter's
    // offer must hold back; the following 45 reach past their end, and then the cutter's pointer
    // may come.
    her.Get<ITimerService>().StartTimer("WeaponMultiplyTimer", TimeSpan::FromSeconds(60));
    her.ReturnAfter(1);
    EXPECT_TRUE(her.IsShown("GunBoost/BoostBadge"));
    her.Hero().Model().LootableHitAction();
    EXPECT_FALSE(her.PlayUntil([&] { return her.IsShown("CutterBoost/BoostOffer"); }, 20));
    EXPECT_TRUE(her.PlayUntil([&] { return her.IsShown("CutterBoost/TutorialPointer"); }, 45));
    EXPECT_FALSE(her.IsShown("GunBoost/BoostBadge"));
}

/// Somebody who cuts, shoots, watches videos to their end or not, opens windows, flies, sleeps and buys, in any order.
struct WildPlayer : Visit {
    // The seed fixes the whole sequence of rolls, so a failing run can be repeated with the same
    // number.
    explicit WildPlayer(unsigned seed) : Visit({.FramesPerSecond = 10}), Dice(seed) {
        Get<TaskSaveHandler>().SaveTask("TaskPool_Home", "task_tool_3", false);
        GiveCutter(3);
        ComeBack();
        Arrived();
    }
    // Gives 0 to sides - 1; sides must be greater than zero.
    int Roll(int sides) { return static_cast<int>(Dice() % static_cast<unsigned>(sides)); }

    // Needed after each restart as well as at the beginning: it sets up the adverts anew on the
    // same Phone and blocks the level choice again.
    void Arrived() {
        Adverts = New<PublisherAds>(*Phone);
        Adverts->Init({.rewarded_id = "video"});
        EventHolder<CharacterLevelEvents::OnUpgradeBlock>::CallEvent({});  // levels would stop the game for a choice
        Play(1);
    }
    bool IsDisplayed() { return static_cast<bool>(Find<InGameUIController>()); }
    void Answer() {
        // Two times out of three the video is watched to its reward, otherwise it is only clicked.
        // The roll is made once, when the list is built, and the steps are sent even if no video
        // was asked for.
        for (const AdStep step :
             {AdStep::Displayed, Roll(3) > 0 ? AdStep::Rewarded : AdStep::Clicked, AdStep::Hidden}) {
            Phone->OnEvent({.Step = step, .Unit = "video"});
        }
    }
    void Travel() {
        auto& raids = Get<RaidSessionController>();
        raids.IsOnRaid() ? raids.UnloadCurrentRaid()
                         : raids.LoadRaid(Get<ITowerDefenseRaidInfoResolver>().TryResolve("td_b1_2"));
        Arrive();
        Play(1);
        // On the way home there is nothing more to do; only a raid needs its task completed and a
        // wave started, to give the gun something to do.
        if (!raids.IsOnTowerDefenseRaid()) return;
        if (ITask* ground = Get<ITaskProvider>().CurrentTask()) ground->Complete(false);  // or no wave begins
        Play(0.2);
        Get<WaveZonesController>().OnWaveStartRequested();
    }
    // Has to include inactive objects, or a hidden display could not be found to be shown again.
    // IsDisplayed searches without them and is therefore false while it is hidden.
    void ShowDisplay(bool isShown) { Find<InGameUIController>(Inactive::Include)->Owner().SetActive(isShown); }
    // Does one thing and returns its name for the trace; the comma runs the action before the name
    // is returned. The limits are shares of 50: 0 to 9 is a blow, so one in five.
    std::string Act() {
        const int what = Roll(50);
        if (what < 10) return Get<IMessagingService>().Publish(LootableEvents::OnPlayerToolHit()), "a blow";
        if (what < 18) return Get<IMessagingService>().Publish(RangeWeapon::OnPlayerRangeAttackEnter()), "a shot";
        if (what < 30) {
            for (const auto& button : FindAll<MultiplierButton>()) {
                button->OnPointerDown({});
                button->OnPointerUp({});
            }
            return "a press";
        }
        if (what < 38) return Answer(), "the end of a video";
        if (what < 40) return ShowDisplay(false), "a window opens";
        if (what < 43) return ShowDisplay(true), "a window closes";
        // One chance in 200, since a purchase ends the interesting part for the cutter. A 43 whose
        // second roll fails drops through to the flight.
        if (what < 44 && Roll(4) == 0) return Get<IRewardService>().TryExecute(Toolx2RewardData()), "a purchase";
        if (what < 45) return Travel(), "a flight";
        // 47 to 49 let time pass, which leaves 45 and 46 for the restart.
        if (what > 46) return Play(Roll(40)), "some time";
        ComeBack(TimeSpan::FromSeconds(Roll(60)));
        return Arrived(), "a restart";
    }
    // Needs the display to be active, as the last check uses both controllers without testing for
    // null.
    void ExpectTruth() {
        const auto isRunning = [](const auto& boost) { return boost && boost->IsProgressVisible(); };
        const int tool = Hero().Owner().GetBelow<ToolController>()->Damage();
        const bool isToolBought = Get<IToolX2BoostService>().IsX2Purchased();
        // 26 is the plain damage of this cutter and 52 its double. A boost and a purchase together
        // still give 52.
        EXPECT_EQ(tool, isRunning(Find<ToolMultiplierController>()) || isToolBought ? 52 : 26);
        const auto gun = Find<WeaponMultiplierController>();
        EXPECT_EQ(Get<IWeaponX2BoostService>().IsBoostActive(), isRunning(gun));
        // Cutter and gun share the player's attention: the cutter's button must not show while the
        // gun has anything on screen.
        EXPECT_FALSE(Find<ToolMultiplierController>()->IsButtonVisible() && gun->IsAnyMultiplierUiVisible());
    }

    std::minstd_rand Dice;
    // Declared before Adverts, which is built on it, so it also outlives it when the player is
    // destroyed.
    Ptr<ScriptedAdverts> Phone = New<ScriptedAdverts>();
    Ptr<PublisherAds> Adverts;
};

/// Each seed is a new player: a purchase lasts.
class AnyBoost : public testing::TestWithParam<unsigned> {};

TEST_P(AnyBoost, LastsExactlyAsLongAsItsBadgeWhateverHappens) {
    // Short times let boosts start, run out and be offered again many times within 150 rounds.
    BeginWithConfiguration(R"({"game_config": {"DefaultConfig": {"Config": {
        "ToolMultiplierSessionStartDelay": 0, "ToolMultiplierRefreshCooldown": 5, "ToolMultiplyEffectDuration": 40,
        "WeaponMultiplierSessionStartDelay": 0, "WeaponMultiplierRefreshCooldown": 5,
        "WeaponMultiplyEffectDuration": 40}}}})");
    int cutting = 0, shooting = 0;
    WildPlayer player(GetParam());
    player.Phone->Ready = {"video"};
    for (int round = 0; round < 150 && !HasFailure(); ++round) {
        // The action itself happens here, inside the trace's text: without this line the player
        // would do nothing.
        SCOPED_TRACE(Format("round {0}: {1}", round, player.Act()));
        player.Play(0.2);
        if (!player.IsDisplayed()) continue;
        player.ExpectTruth();
        cutting += Find<ToolMultiplierController>()->IsProgressVisible();
        shooting += Find<WeaponMultiplierController>()->IsProgressVisible();
    }
    // Guards against an empty success: if neither boost had ever run, the checks above would have
    // proved little.
    EXPECT_TRUE(cutting > 0 && shooting > 0) << cutting << " " << shooting;
}
INSTANTIATE_TEST_SUITE_P(Seeds, AnyBoost, testing::Values(4, 7, 12));

}  // namespace
}  // namespace game
