/*
 * Checks that animations written as JSON move, scale, fade and turn their objects, and that they
 * recover from restarts, interruptions and wrong setup. Each test places an object through the
 * fixture's world, starts the animation, advances the world by fixed steps and then reads the
 * object's state. The steps therefore have to be matched to the durations in the JSON. The last
 * tests combine animations on one timeline and follow a popup whose closing depends on one.
 */
#include "ToolkitWorld.h"
#include "engine/interface/controls/Button.h"
#include "game/ui/toolkit/INoInternetConnectionCanvas.h"
#include "game/ui/toolkit/NoInternetConnectionCanvas.h"
#include "game/ui/toolkit/tweens/DOSequence.h"
#include "support/LogWatch.h"

namespace game {
namespace {

class TweenComponents : public testing::Test {
protected:
    // The text lands unchanged inside the component array, so a caller may pass several components
    // parted by commas, as the fade with its label does.
    Ref<DOAnimation> Put(const std::string& components) {
        return World.Put(R"({ "id": "it", "rect": { "at": "Center" }, "components": [)" + components + "] }")
            ->Get<DOAnimation>();
    }
    ToolkitWorld World;
};

/// Each kind once: where it leads, and that it comes back.
TEST_F(TweenComponents, LeadTheirValueAndReturn) {
    // `Start` is expected twice: right after `PlayAnim`, before any time has passed, and again
    // after `ReturnToStart`. `End` is what half a second of playing must reach.
    struct Case {
        const char* Json;
        std::function<float(const SceneObject&)> Read;
        float Start, End;
    };
    const auto x = [](const SceneObject& it) { return it.Transform().LocalPosition().X; };
    const auto alpha = [](const SceneObject& it) { return it.Get<Graphic>()->Alpha(); };
    const Case cases[] = {
        {R"({ "type": "DoLocalMove", "EndValue": [30, 0, 0] })", x, 0, 30},
        {R"({ "type": "DoLocalMove", "StartValue": [10, 0, 0], "EndValue": [30, 0, 0], "Speed": 100 })", x, 10, 30},
        {R"({ "type": "DOScale", "StartValue": [0, 0, 0], "EndValue": [1, 1, 1] })",
         [](const SceneObject& it) { return it.Transform().LocalScale().X; }, 0, 1},
        {R"({ "type": "DOFade", "StartValue": 0, "EndValue": 1 }, { "type": "Label" })", alpha, 0, 1},
        {R"({ "type": "DOAlignmentScreen", "Type": "Right" })", x, 0, 100},
        {R"({ "type": "DoPunchPosition" })", x, 0, 0},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.Json);
        // Every case adds another object with the id "it" to the same world, so values are read
        // through the animation's owner and not by looking up the id.
        const Ref<DOAnimation> animation = Put(each.Json);
        ASSERT_TRUE(animation->PlayAnim().IsAlive());
        EXPECT_FLOAT_EQ(each.Read(animation->Owner()), each.Start);
        World.Step(0.5f);
        EXPECT_FLOAT_EQ(each.Read(animation->Owner()), each.End);
        EXPECT_FALSE(animation->IsPlaying());
        animation->ReturnToStart();
        EXPECT_FLOAT_EQ(each.Read(animation->Owner()), each.Start);
    }
}

TEST_F(TweenComponents, StayInPlaceUnderQuickTaps) {
    const std::string punch =
        R"({ "type": "DoPunchPosition", "Settings": { "ReturnToStart": true }, "PunchDirection": [40, 40, 0] })";
    for (const std::string& sequence : {"", R"(, { "type": "DOSequence", "Animations": [{ "Animation": "#it" }] })"}) {
        const Ref<SceneObject> button = Put(punch + sequence)->Owner();
        // With the punch alone this is the punch itself; with the second text it is the sequence
        // that plays the punch.
        const Ref<DOAnimation> taps = button->GetAll<DOAnimation>().back();
        for (int i = 0; i < 20; ++i) {
            taps->PlayAnim();
            World.Step(0.05f);
            World.Root->Owner().Transform().SetPosition({static_cast<float>(i), 0, 0});  // as a scrolled list
        }
        World.Step(1);
        // The root now stands at x = 19. Restoring a world position remembered from an earlier tap
        // would leave an offset in the local one.
        EXPECT_EQ(button->Transform().LocalPosition(), Vector3::Zero) << sequence;
        for (int i = 0; i < 3; ++i) {
            taps->PlayAnim();
            World.Step(0.03f);
            button->SetActive(false);  // its panel is closed
            // Checked before any further step: deactivation itself has to undo the punch, 0.03
            // seconds after it began.
            EXPECT_EQ(button->Transform().LocalPosition(), Vector3::Zero) << sequence;
            button->SetActive(true);
        }
    }
}

TEST_F(TweenComponents, TurnAllTheWayRound) {
    const Ref<DOAnimation> turn =
        Put(R"({ "type": "DoLocalRotate", "EndValue": [0, 0, 360], "RotateMode": "Beyond360", "Time": 1 })");
    turn->PlayAnim();
    World.Step(0.5f);
    // Halfway through a full turn the angle is 180. Taking the shortest way to 360 would not move
    // at all, since both ends are the same orientation.
    EXPECT_NEAR(turn->Owner().Transform().LocalEulerAngles().Z, 180, 1);
}

TEST_F(TweenComponents, BeginAtTheirFirstPlaceEachTime) {
    const Ref<SceneObject> tree = World.Put(R"({ "id": "it", "rect": {}, "components": [
        { "type": "DOLocalMoveObjects", "Settings": { "ReturnToStart": true } }],
        "children": [{ "id": "drop", "rect": { "at": "Center", "position": [0, 50] } }] })");
    for (int i = 0; i < 2; ++i) {
        tree->Get<DOAnimation>()->PlayAnim();
        // On the second pass the child was left at 0, so reading 50 here shows that playing puts
        // it back before the first step.
        EXPECT_EQ(tree->FindBelow("drop")->Transform().LocalPosition().Y, 50);
        World.Step(1);
        EXPECT_EQ(tree->FindBelow("drop")->Transform().LocalPosition().Y, 0);
    }
}

TEST_F(TweenComponents, CostOnePlayWhenSetUpWrongly) {
    // A fade needs something to fade, and this object has no graphic. The failure must be logged
    // and yield a dead tween, not stop the test.
    for (const char* json : {R"({ "type": "DOMaterialFloat", "PropertyName": "_Alpha" })", R"({ "type": "DOFade" })"}) {
        LogWatch log;
        log.ExpectError("failed to initialize");
        EXPECT_FALSE(Put(json)->PlayAnim().IsAlive()) << json;
    }
}

TEST_F(TweenComponents, PlayTogetherAsASequence) {
    const Ref<SceneObject> tree =
        World.Put(R"({ "id": "all", "rect": {}, "components": [{ "type": "DOSequence", "Animations": [
        { "Animation": "#a" }, { "Animation": "#b" }, { "AttachType": "Join", "Animation": "#c" }, { "Animation": "#all" },
        { "Animation": "#broken" }, { "AttachType": "Insert", "InsertTime": 0.1, "Animation": "#d" }] }],
        "children": [
        { "id": "a", "rect": {}, "components": [{ "type": "DoLocalMove", "EndValue": [1, 0, 0], "Time": 0.3 }] },
        { "id": "b", "rect": {}, "components": [{ "type": "DoLocalMove", "EndValue": [1, 0, 0], "Time": 0.5 }] },
        { "id": "c", "rect": {}, "components": [{ "type": "DoLocalMove", "EndValue": [1, 0, 0], "Time": 0.2 }] },
        { "id": "d", "rect": {}, "components": [{ "type": "DONothing", "Time": 0.2, "OnComplete": ["#d"] },
          { "type": "ActivationExecuter", "Target": "#hidden" }] },
        { "id": "broken", "rect": {}, "components": [{ "type": "DOFade" }] },
        { "id": "hidden", "rect": {} }] })");
    int ended = 0;
    const Sequence sequence = tree->Get<DOAnimation>()->StartAnimation(World.Count(ended));
    // `a` runs from 0 to 0.3, `b` follows until 0.8, and `c` joins `b` from 0.3 to 0.5. `d` is
    // inserted from 0.1 to 0.3. The sequence's reference to itself and the broken fade add
    // nothing.
    EXPECT_FLOAT_EQ(sequence.Duration(), 0.8f);
    const auto x = [&](const char* name) { return tree->FindBelow(name)->Transform().LocalPosition().X; };
    World.Step(0.25f);
    EXPECT_EQ(x("b"), 0);
    // At 0.25 `d` has not finished; its completion at 0.3 runs the executer that hides the target.
    EXPECT_TRUE(tree->FindBelow("hidden", Inactive::Include)->IsActiveSelf());
    World.Step(0.3f);
    // At 0.55 `c` is done, while `b` is only halfway through its 0.5 seconds.
    EXPECT_EQ(x("c"), 1);
    EXPECT_LT(x("b"), 1);
    EXPECT_FALSE(tree->FindBelow("hidden", Inactive::Include)->IsActiveSelf());
    World.Step(0.3f);
    EXPECT_EQ(x("b"), 1);
    EXPECT_EQ(ended, 1);
}

/// However often its button is tapped, and whatever happens to its animation.
TEST_F(TweenComponents, CloseTheNoInternetPopup) {
    const Ref<SceneObject> popup = World.Put(R"({ "prefab": "@UI/NoInternet" })");
    const auto window = popup->Get<NoInternetConnectionCanvasInstaller>();
    window->Install(ProjectContainer());
    EXPECT_FALSE(popup->IsActive());
    for (const bool isCutShort : {false, true}) {
        window->Show();
        World.Step(0.4f);
        EXPECT_TRUE(popup->IsActive());
        const Ref<Button> close = popup->FindBelow("close")->Get<Button>();
        for (int i = 0; i < 5; ++i) close->OnClick();
        EXPECT_TRUE(popup->IsActive()) << "it fades first";
        // The first round lets the fade finish, the second switches off the object "Closing" in
        // the middle of it. Both must close the popup, and the second round also shows that it can
        // be opened again.
        isCutShort ? popup->FindBelow("Closing")->SetActive(false) : World.Step(0.3f);
        EXPECT_FALSE(popup->IsActive());
    }
}

}  // namespace
}  // namespace game
