/*
 * Follows the tutorial hand, its mask and its messages through lessons, windows, camera flights
 * and restarts. Some tests skip to a quest and play its steps; others bind a pointer and mask to
 * an element under a name and then show or hide that name, so the quests stay out of it. The same
 * few elements are looked for again and again after a short stretch of played time, because hand
 * and mask need a moment to come and go. Most important is what happens when two things want the
 * screen: a lesson steps back, and returns when the way is free.
 */
#include "engine/interface/Canvas.h"
#include "engine/interface/CanvasGroup.h"
#include "game/entities/character/CameraEvents.h"
#include "game/entities/squad/SquadEvents.h"
#include "game/guidance/Hand.h"
#include "game/guidance/features/IFeatureUnlockPresenter.h"
#include "game/guidance/tutorial/TutorialTargets.h"
#include "game/home/stations/CraftEvent.h"
#include "game/messaging/IMessagingService.h"
#include "game/progression/PerksBonusProvider.h"
#include "game/save/ILevelSaveService.h"
#include "game/shop/offers/OfferSystemGeneralData.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "game/ui/states/QuietMoment.h"
#include "support/Visit.h"

namespace game {
namespace {

constexpr Vector3 BeforePress{-9.4f, 0, 5.2f};

/// Up to that quest.
void SkipTo(Visit& player, std::string_view quest) {
    auto& tasks = player.Get<ITaskProvider>();
    player.PlayUntil([&] { return tasks.CurrentTask() != nullptr; });
    while (tasks.CurrentTask()->ID() != quest) {
        tasks.CurrentTask()->Complete(false);
        player.Play(0.1);
    }
}

TEST(Guidance, TheHandLeadsThroughTheFirstOrderAndLeavesHerFree) {
    Visit player({.HasQuests = true});
    SkipTo(player, "task_press_panels");
    player.GiveCutter();
    player.Give("Wood", 10);
    player.Play(8);  // the camera shows her the press
    player.WalkTo(BeforePress, 0.6f);
    player.Play(1);
    // The first of two stages: the hand suggests a swipe and leaves the rest of the screen bright.
    // Four presses on Plus complete the choice, and then the mask comes, with the pointer on the
    // order button.
    EXPECT_TRUE(player.IsShown("TutorialSwipePointer"));
    EXPECT_FALSE(player.IsShown("TutorialMaskWindow/Dark")) << "she still chooses how many";

    for (int i = 0; i < 4; ++i) player.Press("Plus");
    player.Play(1);
    EXPECT_TRUE(player.IsShown("TutorialMaskWindow/Dark"));
    EXPECT_TRUE(player.IsShown("Order/TutorialPointer"));
    EXPECT_TRUE(player.IsShown("TutorialMessageWindow/Text"));

    // A window that comes by itself lies above the mask, which is still there behind it.
    player.Get<IMessagingService>().Publish(SquadEvents::OnFeatureUnlocked());
    auto& unlocks = player.Get<IFeatureUnlockPresenter>();
    ASSERT_TRUE(player.PlayUntil([&] { return player.IsShown("FeatureUnlockWindow/Close"); }));
    player.Press("FeatureUnlockWindow/Close");
    // The window has to be gone before the mask is looked for, so that what is found is the one
    // that stayed behind it.
    ASSERT_TRUE(player.PlayUntil([&] { return !unlocks.IsWindowOpen(); }));
    player.Play(1);
    EXPECT_TRUE(player.IsShown("TutorialMaskWindow/Dark"));

    player.Press("Order");
    player.Play(1);
    for (const char* shown : {"TutorialMaskWindow/Dark", "TutorialPointer", "TutorialMessageWindow"}) {
        EXPECT_FALSE(player.IsShown(shown)) << shown;
    }
    // She walks off at the end, which needs the controls to be hers again.
    player.WalkTo(BeforePress + Vector3{0, 0, 4}, 0.6f);
}

TEST(Guidance, NoMaskLiesOverAWindowThatSheHasJustOpened) {
    Visit player({.HasQuests = true});
    SkipTo(player, "task_press_panels");
    player.GiveCutter();
    player.Give("Wood", 10);
    player.Play(8);
    player.WalkTo(BeforePress, 0.6f);
    player.Play(1);
    for (int i = 0; i < 4; ++i) player.Press("Plus");
    // No time is played between the last Plus and this press. The mask is due within a second of
    // that Plus, as the first order shows, so the settings open just when it would come. Leaving
    // them by their own button then needs a window with nothing over it.
    player.Press("SettingsButton");
    player.Play(1);
    player.Press("Settings/Window/Exit");
    player.Play(1);
    EXPECT_TRUE(player.IsShown("TutorialMaskWindow/Dark")) << "the lesson goes on";
    player.Press("Order");
}

TEST(Guidance, HandAndMaskComeBackToWhoLostThem) {
    Visit player;
    auto& tutorials = player.Get<ITutorialProvider>();
    // Lets things settle, then tells whether the element is lifted above the mask, which shows in
    // a canvas that overrides the sorting. It also expects the hand to be on an element exactly
    // when that one is lifted, so each question checks both.
    const auto isAt = [&](const std::string& element) {
        player.Play(0.6);
        const Ref<Canvas> canvas = player.Element(element)->Owner().Get<Canvas>();
        const bool isBright = canvas && canvas->OverrideSorting();
        EXPECT_EQ(player.IsShown(element + "/TutorialPointer"), isBright) << element;
        return isBright;
    };
    for (const char* element : {"Settings", "Health", "Gems"}) {
        BindPointerAndMask(player.Element(element)->Owner(), element, player.Get<ITutorialRegistry>());
    }
    tutorials.ShowTutorial("Settings", true);
    EXPECT_TRUE(isAt("Settings"));
    // Three lessons are open now. Health was asked for later than Settings and goes first; Gems
    // came last, but with false, and waits behind both. Hiding them one by one brings back
    // Settings, then Gems, then nothing.
    tutorials.ShowTutorial("Health", true);
    tutorials.ShowTutorial("Gems", false);
    EXPECT_TRUE(isAt("Health") && !isAt("Settings"));
    const auto darkness = [&] {
        return player.Element("TutorialMaskWindow/Dark")->Owner().Get<CanvasGroup>()->Alpha();
    };
    const float usual = darkness();
    player.Hand().Press({960, 200});
    player.Play(0.05);
    // Measured while the finger is still down; after the release the mask must return to the value
    // taken beforehand.
    EXPECT_GT(darkness(), usual) << "a press elsewhere is answered";
    player.Hand().Release({960, 200});
    player.Play(0.6);
    EXPECT_FLOAT_EQ(darkness(), usual);
    tutorials.HideTutorial("Health");
    EXPECT_TRUE(isAt("Settings"));
    tutorials.HideTutorial("Settings");
    EXPECT_TRUE(isAt("Gems"));
    tutorials.HideTutorial("Gems");
    EXPECT_FALSE(isAt("Gems"));
    EXPECT_FALSE(player.IsShown("TutorialMaskWindow/Dark"));
}

TEST(Guidance, NothingLiesOverWhatTheCameraShowsHer) {
    Visit player;
    BindPointerAndMask(player.Element("Settings")->Owner(), "lesson", player.Get<ITutorialRegistry>());
    Hand hand{Ref<ITutorialProvider>(player.Get<ITutorialProvider>())};
    hand.Show("lesson", "lesson.raid_map");
    // Adds up three yes-or-no answers: 3 means that hand, mask and message are there together, 0
    // that none is. A part left behind alone would give 1 or 2 and fail either check.
    const auto shown = [&] {
        player.Play(0.6);
        return player.IsShown("TutorialPointer") + player.IsShown("TutorialMaskWindow/Dark") +
               player.IsShown("TutorialMessageWindow/Text");
    };
    EXPECT_EQ(shown(), 3);
    EventHolder<CameraEvents::OnShowAsked>::CallEvent(
        {.Places = {Ref<Transform>(Visit::Thing("stella_pod")->Transform())}});
    EXPECT_EQ(shown(), 0);

    player.Press("SettingsButton");  // the flight waits behind the window
    player.Play(0.6);
    BindPointerAndMask(player.Element("Settings/Window/Exit")->Owner(), "exit", player.Get<ITutorialRegistry>());
    // A second hand with a lesson of its own. Hiding it ends that lesson and leaves the first one
    // waiting for the flight to be over.
    Hand inWindow{Ref<ITutorialProvider>(player.Get<ITutorialProvider>())};
    inWindow.Show("exit");
    player.Play(0.6);
    EXPECT_TRUE(player.IsShown("Settings/Window/Exit/TutorialPointer"));
    inWindow.Hide();
    player.Play(0.6);
    player.Press("Settings/Window/Exit");
    // The window is closed, but now the flight goes on, so the lesson still has to wait. It comes
    // back in full once nothing is being shown any more.
    EXPECT_EQ(shown(), 0);
    EXPECT_TRUE(QuietMoment::IsShownSomething());
    EXPECT_TRUE(player.PlayUntil([] { return !QuietMoment::IsShownSomething(); }));
    EXPECT_EQ(shown(), 3);
}

TEST(Guidance, ALessonOutlivesItsPanel) {
    Visit player;
    Hand hand{Ref<ITutorialProvider>(player.Get<ITutorialProvider>())};
    // Asked for before anything is bound to the name, and only once. The loop then binds two
    // elements in turn, and each must receive the hand without a second request.
    hand.Show("lesson");
    for (const std::string panel : {"Settings", "Health"}) {  // closed, and made anew
        const Ref<SceneObject> element(player.Element(panel)->Owner());
        BindPointerAndMask(*element, "lesson", player.Get<ITutorialRegistry>());
        player.Play(0.6);
        EXPECT_TRUE(player.IsShown(panel + "/TutorialPointer"));
        EXPECT_TRUE(player.Get<OfferSystemGeneralData>().ArePutAside());
        // Destroyed without the lesson being hidden. Offers, put aside while there is something to
        // point at, must be let through again although the lesson is still wanted.
        Destroy(element);
        player.Play(0.6);
        EXPECT_FALSE(player.Get<OfferSystemGeneralData>().ArePutAside()) << "nothing is masked any more";
    }
}

TEST(Guidance, TheHandPointsAtWhatSheCanPayForARepair) {
    Visit player({.HasQuests = true});
    SkipTo(player, "task_light_forge");
    // Saved before the restart, which then puts her beside the forge.
    player.Get<ILevelSaveService>().SaveCheckPoint({44, 0, 9.6f});
    player.ComeBack();
    player.CloseNews();
    player.Play(1.5);
    EXPECT_FALSE(player.IsShown("TutorialPointer")) << "she has nothing";

    // Quest and list of buildings agree on what is missing, which the panel doesn't call a price.
    const auto expectMissing = [&](const char* panels, const char* scrap) {
        player.Play(1.5);
        EXPECT_EQ(player.TextOf("First/Count"), "1/6");
        EXPECT_EQ(player.TextOf("Second/Count"), "0/10");
        const Ref<SceneObject> rows(player.Element("TaskWindow/Steps")->Owner());
        const Ref<SceneObject> list(player.Element("Building/Missing")->Owner());
        for (const auto& place : {rows, list}) {
            std::vector<std::string> numbers;
            for (const auto& label : place->GetAllBelow<Label>()) numbers.push_back(label->Text());
            EXPECT_EQ(numbers, (std::vector<std::string>{panels, scrap})) << place->Name();
        }
    };
    player.Give("Panel", 1);
    ASSERT_TRUE(player.PlayUntil([&] { return player.IsShown("First/Button/TutorialPointer"); }));
    expectMissing("5", "10");
    player.Press("First/Button");
    expectMissing("5", "10");
    // Her one panel is spent and there is no scrap, so there is nothing left to point at.
    EXPECT_FALSE(player.IsShown("TutorialPointer"));

    // Exactly the rest, 5 panels and 10 scrap. The hand has to go from the first row to the second
    // and then to the claim, each time after the press before it.
    player.Give("Panel", 5);
    player.Give("Scrap", 10);
    for (const std::string row : {"First", "Second"}) {
        ASSERT_TRUE(player.PlayUntil([&] { return player.IsShown(row + "/Button/TutorialPointer"); })) << row;
        player.Press(row + "/Button");
    }
    EXPECT_TRUE(player.PlayUntil([&] { return player.IsShown("Claim/TutorialPointer"); }));
    player.WalkTo({44, 0, 3}, 1);
    player.Play(0.5);
    EXPECT_FALSE(player.IsShown("TutorialPointer"));
}

TEST(Guidance, TheHandFollowsTheCutterThroughTheWorkshop) {
    Visit player({.HasQuests = true});
    player.GiveCutter();
    SkipTo(player, "task_sharper_cutter");
    player.Get<ILevelSaveService>().SaveCheckPoint({9.7f, 0, 5.6f});
    player.ComeBack();
    player.CloseNews();
    // Exactly the price without perks; taking the same amounts away again must remove both the
    // hand and the tick.
    player.Give("Panel", 3);
    player.Give("Metal", 5);
    EXPECT_TRUE(player.PlayUntil([&] { return player.IsShown("Order/TutorialPointer"); }));
    const std::string tick = "TaskWindow/Steps/Counter/Done";
    EXPECT_TRUE(player.IsShown(tick));
    player.Give("Panel", -3);  // spent elsewhere
    player.Give("Metal", -5);
    player.Play(0.5);
    EXPECT_FALSE(player.IsShown("TutorialPointer") || player.IsShown(tick));

    // A perk makes it cheaper: 1 and 2.
    auto& perks = player.Get<PerksBonusProvider>();
    // Half of 3 and of 5 would be 1.5 and 2.5, and both are rounded down. The call after it tells
    // the provider that perks have changed, before the new price is read.
    perks.AddDebugPercentageBonus(PerkType::CheaperToolPrice, 50);
    perks.OnPerksReInitialized();
    player.Play(0.1);
    EXPECT_EQ(player.TextOf("TaskWindow/Steps/Counter/Count"), "1");
    player.Give("Panel", 1);
    player.Give("Metal", 2);
    ASSERT_TRUE(player.PlayUntil([&] { return player.IsShown("Order/TutorialPointer"); }));
    player.Press("Offer/Order");
    ASSERT_TRUE(player.PlayUntil([&] { return player.IsShown("TaskWindow/Steps/Timer"); }));
    // Up to 30 seconds, since the order has to be finished before it can be claimed.
    EXPECT_TRUE(player.PlayUntil([&] { return player.IsShown("Claim/TutorialPointer"); }, 30));
    EXPECT_TRUE(player.IsShown("TaskWindow/Steps/Claim"));
}

TEST(Guidance, NewFeaturesPresentThemselvesOneAfterAnotherAndOnce) {
    Visit player;
    // Asks for the presenter at each use, because the game is restarted twice below.
    const auto isInProgress = [&] { return player.Get<IFeatureUnlockPresenter>().IsUnlockInProgress(); };
    const auto publish = [&](const auto& message) { player.Get<IMessagingService>().Publish(message); };
    publish(SquadEvents::OnFeatureUnlocked{.IsForcedUnlock = true});
    EXPECT_FALSE(isInProgress()) << "a developer needs no window";

    publish(CraftEvent::OnFeatureUnlocked());
    publish(SquadEvents::OnFeatureUnlocked());
    // Restarted before either window was closed. Both announcements must have been kept, and the
    // loop expects them one after the other, the second once the first window is gone.
    player.ComeBack();  // she has seen neither
    for (int window = 0; window < 2; ++window) {
        ASSERT_TRUE(player.PlayUntil([&] { return player.IsShown("FeatureUnlockWindow/Close"); }));
        player.Press("FeatureUnlockWindow/Close");
        ASSERT_TRUE(player.PlayUntil([&] { return !player.Get<IFeatureUnlockPresenter>().IsWindowOpen(); }));
    }
    // Sent again after its window has been seen: nothing may come, neither now nor after another
    // restart.
    publish(CraftEvent::OnFeatureUnlocked());
    player.Play(1);
    EXPECT_FALSE(isInProgress());
    player.ComeBack();
    player.Play(1);
    EXPECT_FALSE(isInProgress());
    const Vector3 place = BeforePress;
    player.WalkTo(place, 1);
}

}  // namespace
}  // namespace game
