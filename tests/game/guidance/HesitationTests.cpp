/*
 * Checks when a pointing hand appears unasked, by playing a visit forward and looking for a
 * TutorialPointer below a given element. PlayUntil brackets the moment: false for a span in which
 * no hand may come, true for one in which it must come or go again. The order of steps matters,
 * since each expectation builds on the time and state left by the one before.
 */
#include "game/entities/squad/SquadService.h"
#include "game/gacha/GachaEvents.h"
#include "game/guidance/ITutorialProvider.h"
#include "game/messaging/IMessagingService.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskEvents.h"
#include "support/Visit.h"

// Hands that come by themselves.

namespace game {
namespace {

TEST(Hesitation, BringsAHandToTheTaskWindowButTakesNoneFromALesson) {
    Visit visit({.FramesPerSecond = 20, .HasQuests = true});
    const auto current = [&] { return visit.Get<ITaskProvider>().CurrentTask(); };
    while (!current() || current()->ID() != "task_cut_saplings") {
        if (current()) current()->Complete(false);
        visit.Play(0.5);
    }
    visit.Play(10);
    current()->Hint(TaskHintType::Manual);
    const auto isPointedAt = [&] { return visit.IsShown("TaskWindow/TutorialPointer"); };
    // The hand comes between 44 and 47 seconds after the manual hint and leaves within another 5.
    EXPECT_FALSE(visit.PlayUntil(isPointedAt, 44));
    EXPECT_TRUE(visit.PlayUntil(isPointedAt, 3));
    EXPECT_TRUE(visit.PlayUntil([&] { return !isPointedAt(); }, 5));

    visit.Get<ITutorialProvider>().ShowTutorial("shop_open_click", false);
    visit.Element("Market")->Owner().FindBelow("ShopButton")->FindBelow("Button", Inactive::Include)->SetActive(true);
    EXPECT_TRUE(visit.PlayUntil([&] { return visit.IsShown("ShopButton/TutorialPointer"); }));
    // 50 seconds is longer than the 47 that sufficed above, so it is the lesson that keeps this
    // hand away.
    EXPECT_FALSE(visit.PlayUntil(isPointedAt, 50));
}

TEST(Hesitation, EndsForWhoeverIsNewOnceTheirArrivalWasShown) {
    Visit visit({.FramesPerSecond = 20});
    auto& squad = visit.Get<SquadService>();
    visit.Element("SquadButton")->Owner().FindBelow("Button", Inactive::Include)->SetActive(true);
    const auto isPointedAt = [&] { return visit.IsShown("SquadButton/TutorialPointer"); };
    squad.AddCardToUnit("stellaria_1", 1);
    EXPECT_FALSE(visit.PlayUntil(isPointedAt, 5)) << "there is no crew yet";
    squad.SetFeatureUnlocked();
    squad.AddCardToUnit("brock_3", 1);
    // An open gacha holds the hand back; once it closes, the hand comes within 3 seconds.
    visit.Get<IMessagingService>().Publish(GachaEvents::GachaStateData{.IsOpen = true});
    EXPECT_FALSE(visit.PlayUntil(isPointedAt, 5));
    visit.Get<IMessagingService>().Publish(GachaEvents::GachaStateData{.IsOpen = false});
    EXPECT_TRUE(visit.PlayUntil(isPointedAt, 3));
    EXPECT_TRUE(visit.PlayUntil([&] { return !isPointedAt(); }, 5));
    squad.AddCardToUnit("brock_3", 1);
    EXPECT_FALSE(visit.PlayUntil(isPointedAt, 5)) << "she knows him";
}

}  // namespace
}  // namespace game
