/*
 * Plays quests and gets in their way: a flight is called off, the target of a trail is broken, a
 * lab works already, a raid is won elsewhere, or the camera is busy. The fixture brings a Visit to
 * a chosen quest by saving those before it in the pool and letting her come back, so a test can
 * call BeginAt again and go on from another quest. The tests then act through her hand or through
 * services, and read progress, trails, texts and counts.
 */
#include "engine/audio/AudioSource.h"
#include "game/audio/SoundHandler.h"
#include "game/entities/character/CameraEvents.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/guidance/WayPointerController.h"
#include "game/home/repairs/IRepairableSaveHandler.h"
#include "game/loot/LootableController.h"
#include "game/lootbox/ILootboxService.h"
#include "game/raids/towerdefense/TowerDefenseRaidSaveHandler.h"
#include "game/scenes/AsyncSceneLoader.h"
#include "game/story/dialogues/IDialogueService.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskData.h"
#include "game/tasks/TaskPool.h"
#include "game/tasks/TaskProviderUpdater.h"
#include "game/tasks/TaskSaveHandler.h"
#include "game/ui/states/QuietMoment.h"
#include "support/Visit.h"

// What comes between a player and her quest.

namespace game {
namespace {

class Interruptions : public testing::Test {
protected:
    Interruptions() { BeginAt("task_cut_saplings"); }
    void BeginAt(std::string_view quest, int cutterLevel = 3) {
        Player.GiveCutter(cutterLevel);
        const auto quests = Assets::Load<TaskPool>("Tasks/HomePool");
        // The pool is walked in its own order, so the quest asked for is the first that isn't
        // saved. It must be in the pool, since nothing else ends this loop.
        for (int i = 0; quests->GetTaskData(i)->Id() != quest; ++i) {
            Player.Get<TaskSaveHandler>().SaveTask("TaskPool_Home", quests->GetTaskData(i)->Id(), false);
        }
        // Comes after the saving, so that what is set up on her return finds those quests in the
        // save.
        Player.ComeBack();
        Player.CloseNews();  // of what came with the quests before
        Player.Play(2);      // the camera has shown her what it is about
    }
    int Progress() { return Player.Get<ITaskProvider>().CurrentTask()->GetCurrentProgress(); }
    /// To which thing the trail leads when it runs next.
    Ref<LootableController> EndOfTrail(std::string_view kind) {
        std::optional<Vector3> end;
        // Declared after end, so it goes first when this call is over. The lambda holds end by
        // reference.
        const auto eye = New<Object>();
        // A trail without corners is passed over. One that was found leads to its last corner.
        Find<WayPointerController>()->Model().OnPathCompleted.Add(Bind(eye.Get(), [&end](const Path& trail) {
            if (!trail.Corners.empty()) end = trail.Corners.back();
        }));
        // The result isn't checked: if no trail runs within 8 seconds, end stays empty and so does
        // the Ref that comes back. Tests use that to say that nothing of this kind is shown.
        Player.PlayUntil([&] { return end.has_value(); }, 8);
        for (const auto& thing : Player.Standing(kind)) {
            // Height doesn't count. A last corner 1.4 beside a sapling means that sapling, one 1.5
            // away doesn't.
            if (end && HorizontalDistance(thing->Owner().Transform().Position(), *end) < 1.5f) return thing;
        }
        return {};
    }

    Visit Player{{.HasQuests = true}};
};

TEST_F(Interruptions, AFlightThatIsCalledOffLeavesQuestsAndSoundsAsTheyWere) {
    // Looks up the group behind the interface's sounds at each call, so nothing is held while the
    // scene loads.
    const auto loudness = [&] {
        return Player.Get<SoundHandler>()
            .Owner()
            .FindBelow("Interface")
            ->Get<AudioSource>()
            ->Settings()
            .Group->Volume();
    };
    const float before = loudness();
    CancelSource wish;
    Player.Get<AsyncSceneLoader>().LoadLevelScene("Home", wish.Renew()).Forget();
    // Without this wait the flight would be called off before it had begun to change anything.
    Player.Play(0.5);  // behind the curtain
    wish.Cancel();
    Player.Arrive();
    // Exactly equal, so a fade that stopped halfway would be noticed.
    EXPECT_EQ(loudness(), before);
    Player.Break(Player.Standing("Sapling").front());
    // One sapling counts once: 0 would mean that the quest no longer listens, 2 that it listens
    // twice.
    EXPECT_EQ(Progress(), 1);
}

TEST_F(Interruptions, TheTrailGoesOnFromWhatHerPressOnTheCardShowed) {
    Player.Press("TaskWindow/Card");
    Player.Play(6);
    // She presses the card only once, before this loop. After each sapling the trail has to find
    // the next by itself.
    for (int left = 2; left > 0; --left) {
        const Ref<LootableController> shown = EndOfTrail("Sapling");
        ASSERT_TRUE(shown) << left;
        shown->DamageReceive(10'000);
        Player.Play(6);
    }

    BeginAt("task_press_panels");
    Player.Press("TaskWindow/Card");
    Player.Play(6);
    // This holds too if no trail ran at all. The last check in this test is the one that needs a
    // trail.
    EXPECT_FALSE(EndOfTrail("Sapling")) << "she asked for the press";
    Player.WalkTo({-10.4f, 0, 6.1f}, 1);
    EXPECT_TRUE(EndOfTrail("Sapling")) << "and has no wood for it";
}

TEST_F(Interruptions, TheTrailGoesOnToTheNextConsoleUntilSheHasAllTheScrap) {
    BeginAt("task_hall_consoles", 4);
    // The place is taken before she is moved, and she is set 5 in front of it, so that a console
    // is near.
    const Vector3 console = Player.Standing("DeadConsole").front()->Owner().Transform().Position();
    Player.Hero().SetTo(console + Vector3{0, 0, -5});
    Player.Press("TaskWindow/Card");
    Player.Play(6);
    const Ref<LootableController> first = EndOfTrail("DeadConsole");
    ASSERT_TRUE(first);
    first->DamageReceive(10'000);
    Player.Play(6);
    // Progress is in scrap, not in consoles, so one console may add more than 1. It mustn't fill
    // the quest either, or the trail would have no reason to go on.
    EXPECT_GT(Progress(), 0);
    EXPECT_TRUE(EndOfTrail("DeadConsole"));
}

// She has broken all consoles, and made nanochips of what was in them.
TEST_F(Interruptions, NobodyGathersScrapForALabThatWorks) {
    // Saved before BeginAt, whose return home then finds the lab claimed.
    Player.Get<IRepairableSaveHandler>().SaveClaimed("Repair_CraftMotherboard");
    BeginAt("task_hall_consoles", 4);
    // BeginAt saved only the quests before the consoles, so this one was passed over by the game
    // itself.
    EXPECT_EQ(Player.Get<ITaskProvider>().CurrentTask()->ID(), "task_make_chips");
}

// She was asked to win a raid, has won it, and lands at home.
TEST_F(Interruptions, WhatWasDoneElsewhereIsShownAndPaidAtHome) {
    BeginAt("task_td_7");
    // Kept to recognize the card later: after the landing the same text has to come up again,
    // though the raid is already counted as won.
    const std::string asked = Player.TextOf("TaskWindow/Card/Text");
    const int before = Player.CountOf("Power Cell");
    // Only the save is changed. No raid is played for it.
    Player.Get<TowerDefenseRaidSaveHandler>().IncrementCompleted("td_b1_7");
    Player.Get<AsyncSceneLoader>().LoadLevelScene("Home").Forget();
    Player.Arrive();
    EXPECT_TRUE(Player.PlayUntil([&] {
        return Player.IsShown("TaskWindow/Card/Text") && Player.TextOf("TaskWindow/Card/Text") == asked;
    })) << "nobody tells her that it is done";
    // Waits for the exact number: 2 cells before mean 5 after.
    EXPECT_TRUE(Player.PlayUntil([&] { return Player.CountOf("Power Cell") == before + 3; }));

    BeginAt("task_great_chest");
    Player.Get<ILootboxService>().OpenWorld("chest_hall", LootboxType::Great, "chest_great", LootboxOpenContext::Free);
    // Short enough that the opening is still being shown when the game ends.
    Player.Play(0.3);
    Player.BreakDown();  // while she looks at what was in it
    Player.Play(8);
    // What she owns and what the counter shows are two things. Coins that were on their way to the
    // counter at the breakdown must be in both by now.
    EXPECT_EQ(Player.Element("Money/Coins")->Owner().GetBelow<Label>()->Text(),
              std::to_string(Player.CountOf("Coins")));
}

TEST_F(Interruptions, HandsWaitUntilTheCameraIsBack) {
    // Something has to be shown at the start, or the test would prove nothing. The wait ends at
    // the first sight of the hand, so a hand that comes while the camera is still away is caught
    // at that moment.
    const auto isShownAlone = [&] {
        EXPECT_TRUE(QuietMoment::IsShownSomething());
        const bool isShown = Player.PlayUntil([&] { return Player.IsShown("TutorialPointer"); });
        return isShown && !QuietMoment::IsShownSomething();
    };
    // Whoever comes to the north gate is shown the mast behind it, while her cutter works on.
    BeginAt("task_north_wrecks");
    const Ref<LootableController> wreck = Player.Standing("NorthWreck").front();
    Player.WalkTo(wreck->GetClosestPoint(Player.Hero().GetPosition()), 0.9f);
    EXPECT_TRUE(isShownAlone()) << "the lesson";

    BeginAt("task_td_7");
    Player.Play(8);  // the first hint is over
    EventHolder<CameraEvents::OnShowAsked>::CallEvent(
        {.Places = {Ref<Transform>(Visit::Thing("stella_pod")->Transform())}});
    // Asked for while the camera is at the pod. The hint has to be put off, not lost.
    Player.Get<ITaskProvider>().CurrentTask()->Hint(TaskHintType::Auto);
    EXPECT_TRUE(isShownAlone()) << "the way to the map";
}

TEST_F(Interruptions, QuestsAreSpokenOfAgainAfterARaidWithItsOwn) {
    struct RaidQuests final : Object, ITaskProvider {};
    Ptr<RaidQuests> quests = New<RaidQuests>();
    const Ref<SceneObject> raid = CreateObject("Raid");
    // Inactive while the updater is added, so that it wakes only when Construct has given it both
    // of its services.
    raid->SetActive(false);
    raid->Add<TaskProviderSceneUpdater>()->Construct(Player.Get<ITaskProviderUpdater>(), Ref<ITaskProvider>(*quests));
    raid->SetActive(true);
    Destroy(raid);
    // Lets the destruction of the raid run its course while its quests still exist. Only then are
    // they let go.
    Player.Play(0.1);
    quests = nullptr;

    int lines = 0;
    Player.Get<IDialogueService>().OnDialoguePlayed.Add(Bind([&](const std::string&) { ++lines; }));
    // Completing the quest at home has to make somebody speak within 15 seconds, which shows that
    // home's quests are listened to again.
    Player.Get<ITaskProvider>().ForceCompleteCurrentTask();
    EXPECT_TRUE(Player.PlayUntil([&] { return lines > 0; }, 15));
}

}  // namespace
}  // namespace game
