/*
 * Checks when a lesson is shown and hidden around a hint request, by unscaled time. Teacher
 * appends each call to one string, so a single comparison covers which calls came, how often and
 * in what order.
 */
#include "game/guidance/ITutorialProvider.h"
#include "game/tasks/TaskEvents.h"
#include "game/tasks/TutorialDismissHandler.h"
#include "support/TestWorld.h"

namespace game {
namespace {

struct Teacher final : Object, ITutorialProvider {
    void ShowTutorial(const std::string& id, bool) override { Said += "+" + id; }
    void HideTutorial(std::string_view id) override { (Said += "-") += id; }
    void ShowMessage(std::string messageText) override { Said += "(" + messageText + ")"; }
    void HideMessage() override { Said += "()"; }
    std::string Said;
};

TEST(TutorialDismiss, ALessonComesLaterAndGoesOnce) {
    TestWorld world;
    const auto teacher = New<Teacher>();
    const auto lesson = New<TaskHintRequestDismissHandler>(
        BaseTutorialData{.tutorialDelay = 1, .tutorialID = "hand", .messageText = "Tap"}, *teacher);
    Clock::SetTimeScale(0);  // also in a pause
    lesson->Initialize();
    EventHolder<HintRequest>::CallEvent({});
    world.Step(0.9f);
    EXPECT_EQ(teacher->Said, "");
    // 0.9 and 0.2 make 1.1 s, just past the delay of 1, though the time scale is 0.
    world.Step(0.2f);
    EXPECT_EQ(teacher->Said, "(Tap)+hand");
    EventHolder<HintRequest>::CallEvent({});
    EventHolder<HintRequest>::CallEvent({});
    lesson->Dispose();
    EXPECT_EQ(teacher->Said, "(Tap)+hand-hand()");

    // Nothing was shown this time, so Dispose must not add a hide either.
    lesson->Initialize();
    lesson->Dispose();  // its task ended first
    world.Step(2);
    EXPECT_EQ(teacher->Said, "(Tap)+hand-hand()");
}

}  // namespace
}  // namespace game
