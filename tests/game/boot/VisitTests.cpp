/*
 * Checks the test support itself: a Visit must keep winnings and move the clock across an absence,
 * press controls only where a player could reach them, and turn unexpected error lines into
 * failures. The failures wanted here are caught with the gtest-spi macros, so a helper that stayed
 * quiet would fail the test.
 */
#include "engine/interface/controls/Button.h"
#include "engine/interface/pointer/EventSystem.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

#include <gtest/gtest-spi.h>

// What all other tests of the real game stand on.

namespace game {
namespace {

TEST(Visit, WalksByThumbAndKeepsWhatWasWon) {
    Visit visit;
    const DateTime start = DateTime::UtcNow();
    visit.WalkTo({-10, 0, 5});
    visit.Give("Wood", 30);
    visit.ComeBack(TimeSpan::FromHours(2));
    EXPECT_EQ(visit.CountOf("Wood"), 30);
    EXPECT_GT(DateTime::UtcNow() - start, TimeSpan::FromHours(2));
}

TEST(Visit, PressesWhatThePlayerCouldPress) {
    Visit visit;
    if (!EventSystem::Current()) CreateObject("Events")->Add<EventSystem>();
    const Ref<SceneObject> panel = Build(R"({
        "name": "Panel", "rect": { "at": "Fill" },
        "components": [{ "type": "Canvas", "SortingOrder": 50 }, { "type": "PointerRaycaster" }],
        "children": [
            { "name": "Start", "rect": { "at": "Center", "size": [200, 80] },
              "components": [{ "type": "Image" }, { "type": "Button" }] },
            { "name": "Lid", "rect": { "at": "Fill" }, "active": false, "components": [{ "type": "Image" }] }
        ] })");
    int presses = 0;
    panel->GetBelow<Button>()->OnClick.Add(Bind([&] { ++presses; }));
    visit.Play(0.1);
    visit.Press("Panel/Start");
    EXPECT_EQ(presses, 1);

    // Lid comes after Start among the children and fills the panel, so it covers the button. The
    // press must then fail and leave the count at 1.
    panel->FindBelow("Lid", Inactive::Include)->SetActive(true);
    visit.Play(0.1);
    EXPECT_NONFATAL_FAILURE(visit.Press("Start"), "\"Lid\" lies over it");
    EXPECT_NONFATAL_FAILURE(visit.Press("Panel/Stop"), "No element \"Panel/Stop\" is shown");
    EXPECT_EQ(presses, 1);
}

TEST(Visit, FailsWhenTheLogHasAnErrorThatNobodyExpects) {
    Visit visit;
    EXPECT_NONFATAL_FAILURE(Log::Error("A panel is dead"), "A panel is dead");
    // A part of the text is enough: this covers the line logged next, while the same kind of error
    // before it had to fail.
    visit.ExpectError("is dead");
    Log::Error("Another panel is dead");
}

}  // namespace
}  // namespace game
