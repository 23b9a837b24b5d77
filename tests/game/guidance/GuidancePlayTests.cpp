#include "engine/interface/Canvas.h"
#include "game/base/stations/CraftEvent.h"
#include "game/entities/squad/SquadEvents.h"
#include "game/guidance/ITutorialProvider.h"
#include "game/guidance/features/IFeatureUnlockPresenter.h"
#include "game/guidance/tutorial/TutorialTargets.h"
#include "game/messaging/IMessagingService.h"
#include "game/save/ILevelSaveService.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "support/Visit.h"

namespace game {
namespace {

constexpr Vector3 BeforePress{-9.4f, 0, 5.2f};

TEST(Guidance, TheHandLeadsThroughTheFirstOrderAndLeavesHerFree) {
    Visit player({.HasQuests = true});
    auto& tasks = player.Get<ITaskProvider>();
    player.PlayUntil([&] { return tasks.CurrentTask() != nullptr; });
    while (tasks.CurrentTask()->ID() != "task_press_panels") {
        tasks.CurrentTask()->Complete(false);
        player.Play(0.1);
    }
    player.GiveCutter();
    player.Give("Wood", 10);
    player.Play(8);  // the camera shows her the press
    player.WalkTo(BeforePress, 0.6f);
    player.Play(1);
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
    ASSERT_TRUE(player.PlayUntil([&] { return !unlocks.IsWindowOpen(); }));
    player.Play(1);
    EXPECT_TRUE(player.IsShown("TutorialMaskWindow/Dark"));

    player.Press("Order");
    player.Play(1);
    for (const char* shown : {"TutorialMaskWindow/Dark", "TutorialPointer", "TutorialMessageWindow"}) {
        EXPECT_FALSE(player.IsShown(shown)) << shown;
    }
    player.WalkTo(BeforePress + Vector3{0, 0, 4}, 0.6f);
}

TEST(Guidance, HandAndMaskComeBackToWhoLostThem) {
    Visit player;
    auto& tutorials = player.Get<ITutorialProvider>();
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
    tutorials.ShowTutorial("Health", true);
    tutorials.ShowTutorial("Gems", false);
    EXPECT_TRUE(isAt("Health") && !isAt("Settings"));
    tutorials.HideTutorial("Health");
    EXPECT_TRUE(isAt("Settings"));
    tutorials.HideTutorial("Settings");
    EXPECT_TRUE(isAt("Gems"));
    tutorials.HideTutorial("Gems");
    EXPECT_FALSE(isAt("Gems"));
    EXPECT_FALSE(player.IsShown("TutorialMaskWindow/Dark"));
}

TEST(Guidance, TheHandGoesOnFromWhatIsMissingToWhatIsToBePaid) {
    Visit player({.HasQuests = true});
    player.PlayUntil([&] { return player.Get<ITaskProvider>().CurrentTask() != nullptr; });
    while (player.Get<ITaskProvider>().CurrentTask()->ID() != "task_light_forge") {
        player.Get<ITaskProvider>().CurrentTask()->Complete(false);
        player.Play(0.1);
    }
    player.Give("Panel", 6);
    player.Get<ILevelSaveService>().SaveCheckPoint({44, 0, 9.6f});
    player.ComeBack();
    player.Play(1.5);
    EXPECT_TRUE(player.IsShown("Second/Button/TutorialPointer")) << "there is no scrap";
    player.Press("Second/Button");
    player.Play(0.5);
    EXPECT_FALSE(player.IsShown("TutorialPointer"));

    player.Give("Scrap", 10);
    player.Play(5);  // the camera has shown her a heap
    player.WalkTo({44, 0, 3}, 1);
    player.WalkTo({44, 0, 9.6f});
    for (const std::string row : {"First", "Second"}) {
        ASSERT_TRUE(player.PlayUntil([&] { return player.IsShown(row + "/Button/TutorialPointer"); })) << row;
        player.Press(row + "/Button");
    }
    EXPECT_TRUE(player.PlayUntil([&] { return player.IsShown("Claim/TutorialPointer"); }));
    player.WalkTo({44, 0, 3}, 1);
    player.Play(0.5);
    EXPECT_FALSE(player.IsShown("TutorialPointer"));
}

TEST(Guidance, NewFeaturesPresentThemselvesOneAfterAnotherAndOnce) {
    Visit player;
    auto& messages = player.Get<IMessagingService>();
    auto& unlocks = player.Get<IFeatureUnlockPresenter>();
    messages.Publish(SquadEvents::OnFeatureUnlocked{.IsForcedUnlock = true});
    EXPECT_FALSE(unlocks.IsUnlockInProgress()) << "a developer needs no window";

    messages.Publish(CraftEvent::OnFeatureUnlocked());
    messages.Publish(SquadEvents::OnFeatureUnlocked());
    for (int window = 0; window < 2; ++window) {
        ASSERT_TRUE(player.PlayUntil([&] { return player.IsShown("FeatureUnlockWindow/Close"); }));
        player.Press("FeatureUnlockWindow/Close");
        ASSERT_TRUE(player.PlayUntil([&] { return !unlocks.IsWindowOpen(); }));
    }
    messages.Publish(CraftEvent::OnFeatureUnlocked());
    player.Play(1);
    EXPECT_FALSE(unlocks.IsUnlockInProgress());
    const Vector3 place = BeforePress;
    player.WalkTo(place, 1);
}

}  // namespace
}  // namespace game
