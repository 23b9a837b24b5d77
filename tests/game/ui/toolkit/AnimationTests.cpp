/*
 * Checks how objects are shown and hidden with animations: when they are switched, when the
 * caller's callback runs, and what happens if something gets in between. Objects are built from
 * JSON in a ToolkitWorld, SetActiveWithAnimation or SetInactiveWithAnimation starts the change,
 * and World.Step moves the time to a chosen moment within it. A request counts as finished when
 * the animations below the object have finished too, so most checks look shortly before and after
 * the longest of them. The last test plays presets directly, without the helpers.
 */
#include "ToolkitWorld.h"
#include "game/ui/toolkit/animation/AnimationPresets.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/animation/SimpleAnimationHelper.h"

namespace game {
namespace {

/// Fades in 0.2 s and out 0.2 s; the badge on it takes 0.4 s for either.
constexpr std::string_view Panel = R"({
  "id": "panel", "active": false,
  "components": [{ "type": "CanvasGroup" }, { "type": "SimpleAnimationOnEnableHelper" }, { "type": "SimpleAnimationOnDisableHelper" },
                 { "type": "OnEnableCanvasGroupFadeAnimation", "Settings": { "AnimationTime": 0.2 } },
                 { "type": "OnDisableCanvasGroupFadeAnimation", "Settings": { "AnimationTime": 0.2 } }],
  "children": [
    { "id": "badge",
      "components": [{ "type": "Image" }, { "type": "SimpleAnimationOnEnableHelper" }, { "type": "SimpleAnimationOnDisableHelper" },
                     { "type": "OnEnableFadeAnimation", "Settings": { "AnimationTime": 0.4 } },
                     { "type": "OnDisableFadeAnimation", "Settings": { "AnimationTime": 0.4 } }] }]
})";

class Animations : public testing::Test {
protected:
    // For objects with a CanvasGroup, like the panel. The badge has an Image instead and can't be
    // asked this way.
    float AlphaOf(const Ref<SceneObject>& object) { return object->Get<CanvasGroup>()->Alpha(); }
    ToolkitWorld World;
};

TEST_F(Animations, ShowAndHideWithEverythingThatLiesOnThePanel) {
    const Ref<SceneObject> panel = World.Put(Panel);
    // The panel starts switched off and the badge with it, so a plain search would pass it over.
    const Ref<SceneObject> badge = panel->FindBelow("badge", Inactive::Include);
    int shown = 0;
    int hidden = 0;
    // World.Count sets the counter to zero when it makes the callback, and the callback adds one.
    // That is why a counter used a second time is expected at 1 again, not at 2.
    SetActiveWithAnimation(panel, World.Count(shown));
    EXPECT_TRUE(badge->IsActive());
    // Checked before any time has passed: the panel must not flash up at full strength in its
    // first picture.
    EXPECT_FLOAT_EQ(AlphaOf(panel), 0);
    World.Step(0.3f);
    EXPECT_FLOAT_EQ(AlphaOf(panel), 1);
    // At 0.3 s the panel's own 0.2 s are over, but the badge needs 0.4. The callback waits for the
    // slower one and has come by 0.5 s.
    EXPECT_EQ(shown, 0) << "the badge still fades in";
    World.Step(0.2f);
    EXPECT_EQ(shown, 1);

    // Adds 1 if the panel is already switched off and 100 if it isn't. A result of 1 therefore
    // proves two things: one call, and that it came after the switch.
    SetInactiveWithAnimation(panel->Get<CanvasGroup>(), Bind([&] { hidden += panel->IsActiveSelf() ? 100 : 1; }));
    World.Step(0.3f);
    EXPECT_TRUE(panel->IsActiveSelf());
    World.Step(0.2f);
    EXPECT_EQ(hidden, 1);

    // A second round, with callbacks of its own.
    int shownAgain = 0;
    SetActiveWithAnimation(panel, World.Count(shownAgain));
    World.Step(1);
    EXPECT_FLOAT_EQ(AlphaOf(panel), 1);
    EXPECT_EQ(shownAgain, 1);
    // The callback of the first round belongs to that round and must not run again with the
    // second.
    EXPECT_EQ(shown, 1);
}

TEST_F(Animations, TheLatestRequestCounts) {
    const Ref<SceneObject> panel = World.Put(Panel);
    int first = 0;
    int second = 0;
    int hidden = 0;
    // 0.1 s is half of the panel's fade, so a request followed by this step is still under way
    // when the next one arrives.
    const auto step = [&] { World.Step(0.1f); };

    SetActiveWithAnimation(panel, World.Count(first)), step();
    SetActiveWithAnimation(panel, World.Count(second)), World.Step(1);
    // A newer request takes the place of the older one, whose callback is dropped. This holds even
    // if both ask for the same thing.
    EXPECT_EQ(first, 0);
    EXPECT_EQ(second, 1);

    SetInactiveWithAnimation(panel, World.Count(hidden)), step();
    SetActiveWithAnimation(panel, World.Count(second)), World.Step(1);
    // The hide was overtaken halfway, so it neither reports nor switches the panel off later.
    EXPECT_EQ(hidden, 0);
    EXPECT_EQ(second, 1);
    EXPECT_TRUE(panel->IsActive());
    EXPECT_FLOAT_EQ(AlphaOf(panel), 1);
    EXPECT_TRUE(panel->Get<CanvasGroup>()->Interactable()) << "a hide that was called off gives the input back";

    SetActiveWithAnimation(panel, World.Count(first)), step();
    SetInactiveWithAnimation(panel, World.Count(hidden)), World.Step(1);
    EXPECT_EQ(first, 0);
    EXPECT_EQ(hidden, 1);
    EXPECT_FALSE(panel->IsActiveSelf());
}

TEST_F(Animations, NobodyWaitsForWhatIsDestroyedOnTheWay) {
    const Ref<SceneObject> panel = World.Put(Panel);
    int shown = 0;
    SetActiveWithAnimation(panel, World.Count(shown));
    World.Step(0.3f);
    // After 0.3 s the badge is the last one being waited for. With it gone, the panel has to
    // report without it.
    Destroy(panel->FindBelow("badge"));
    World.Step(0.1f);
    EXPECT_EQ(shown, 1);

    int closed = 0;
    SetInactiveWithAnimation(panel, World.Count(closed));
    World.Step(0.1f);
    Destroy(panel);
    World.Step(0.1f);
    // Even when the panel itself is destroyed on its way out, the callback runs once, so a caller
    // that waits for the closing isn't left hanging.
    EXPECT_EQ(closed, 1);
}

TEST_F(Animations, APanelClosesWhateverHappensToItsPartsMeanwhile) {
    const Ref<SceneObject> panel = World.Put(Panel);
    const Ref<SceneObject> badge = panel->FindBelow("badge", Inactive::Include);
    for (const bool isShown : {true, false}) {
        SetActiveWithAnimation(panel);
        World.Step(1);
        int closed = 0;
        SetInactiveWithAnimation(panel, World.Count(closed));
        World.Step(0.1f);
        // The badge gets a request of its own while the panel is closing, once to show and once to
        // hide. Neither may hold up the panel or make it report twice.
        isShown ? SetActiveWithAnimation(badge) : SetInactiveWithAnimation(badge);
        World.Step(1);
        EXPECT_EQ(closed, 1);
        EXPECT_FALSE(panel->IsActiveSelf());
    }
}

TEST_F(Animations, OneWithoutThemIsSimplySwitched) {
    const Ref<SceneObject> plain = World.Put(R"({ "id": "plain", "active": false })");
    int calls = 0;
    // Without animations the switch and the callback come within the call itself, hence no Step in
    // this test.
    SetActiveWithAnimation(plain, World.Count(calls));
    EXPECT_TRUE(plain->IsActive());
    SetInactiveWithAnimation(plain, Bind([&] { ++calls; }));
    EXPECT_FALSE(plain->IsActive());
    SetActiveWithAnimation(Ref<Image>(), Bind([&] { ++calls; }));
    // One call for showing and one for hiding. The third request has an empty Ref as its target
    // and doesn't run its callback.
    EXPECT_EQ(calls, 2) << "nothing happens for a missing target";
    SetAnimAutoActivation(plain, false);
    EXPECT_TRUE(plain->IsActive());
}

TEST_F(Animations, OneWithoutAutoActivationWaitsForItsOwnCall) {
    const Ref<SceneObject> panel = World.Put(Panel);
    const Ref<SceneObject> badge = panel->FindBelow("badge", Inactive::Include);
    panel->SetActive(true);
    badge->SetActive(false);
    // From here on the badge is left out when the panel above it is shown, and it ignores requests
    // that don't insist.
    SetAnimAutoActivation(badge, false);
    int shown = 0;
    SetActiveWithAnimation(panel, World.Count(shown));
    World.Step(0.3f);
    // 0.3 s lies between the panel's 0.2 and the badge's 0.4, so this fails if the badge is still
    // being waited for.
    EXPECT_EQ(shown, 1) << "nobody waits for it";
    SetActiveWithAnimation(badge, World.Count(shown));
    World.Step(1);
    EXPECT_FALSE(badge->IsActive());
    // Count has set the counter back to zero, and the ignored request never calls back.
    EXPECT_EQ(shown, 0);
    // The last argument makes the request count in spite of the setting.
    SetActiveWithAnimation(badge, World.Count(shown), true);
    World.Step(1);
    EXPECT_TRUE(badge->IsActive());
    EXPECT_EQ(shown, 1);
}

TEST_F(Animations, NothingComesBackHalfDoneWhenAPanelAboveWasSwitchedOff) {
    const Ref<SceneObject> screen = World.Put(R"({ "id": "screen" })");
    const Ref<SceneObject> panel = World.Put(Panel);
    panel->SetParent(screen, KeepWorld::No);
    int hidden = 0;
    int shown = 0;
    SetActiveWithAnimation(panel, World.Count(shown));
    World.Step(0.1f);
    screen->SetActive(false);
    screen->SetActive(true);
    // The fade was cut off halfway by the screen above. The panel has to return in its finished
    // state, not half transparent, and the interrupted request doesn't report.
    EXPECT_FLOAT_EQ(AlphaOf(panel), 1);
    EXPECT_EQ(shown, 0);

    SetInactiveWithAnimation(panel, World.Count(hidden));
    World.Step(0.1f);
    screen->SetActive(false);
    // A hide that is cut off in the same way is completed on the spot and reports at once. When
    // the screen comes back, the panel stays off and there is no second call.
    EXPECT_EQ(hidden, 1);
    screen->SetActive(true);
    World.Step(1);
    EXPECT_FALSE(panel->IsActive());
    EXPECT_EQ(hidden, 1);
}

TEST_F(Animations, LoopsPlayWhileTheirObjectIsShownAndCallNobody) {
    const Ref<SceneObject> arrow = World.Put(R"({ "id": "arrow", "active": false, "components": [
        { "type": "Image" }, { "type": "SimpleAnimationLoopHelper" },
        { "type": "LoopFadeAnimation", "Settings": { "StartAlpha": 1, "AnimationTime": 0.2 } }] })");
    int calls = 0;
    SetActiveWithAnimation(arrow, World.Count(calls));
    World.Step(2);
    // A loop has no end to wait for, so the callback must not depend on it.
    EXPECT_EQ(calls, 1);
    // Compares the alpha before and after 0.05 s. It moves the time on, so each use looks at a
    // later moment.
    const auto isMoving = [&] {
        const float before = arrow->Get<Image>()->Alpha();
        World.Step(0.05f);
        return arrow->Get<Image>()->Alpha() != before;
    };
    EXPECT_TRUE(isMoving());
    arrow->SetActive(false);
    EXPECT_FALSE(isMoving());
    arrow->SetActive(true);
    EXPECT_TRUE(isMoving());
    SetInactiveWithAnimation(arrow);
    // Switching off directly only pauses the loop, as seen above. After a hide by request it stays
    // still, even if the object is switched on again.
    arrow->SetActive(true);
    EXPECT_FALSE(isMoving()) << "hidden by the game, not by something above";
}

TEST_F(Animations, MovesEndWhereTheLayoutPutTheElement) {
    const Ref<SceneObject> rows = World.Put(R"({ "id": "rows", "active": false, "rect": { "size": [200, 400] },
      "components": [{ "type": "LinearLayout", "Direction": "Y", "ControlHeight": false }, { "type": "SimpleAnimationOnEnableHelper" }],
      "children": [{ "rect": {} }, { "id": "second", "rect": {}, "components": [
        { "type": "SimpleAnimationOnDisableHelper" },
        { "type": "OnEnableMoveAnimation", "Settings": { "MoveType": "Anchored", "Offset": [300, 0, 0] } },
        { "type": "OnDisableMoveAnimation", "Settings": { "MoveType": "Anchored", "AnimateType": "ToValue", "Offset": [300, 0, 0] } }] }] })");
    const Ref<SceneObject> second = rows->FindBelow("second", Inactive::Include);
    const auto place = [&] { return RectOf(*second)->BoundsIn(*RectOf(*rows)).Min; };
    SetActiveWithAnimation(rows);
    World.Step(1);
    const Vector2 rest = place();
    // The rows are 200 wide and 400 high around their middle. The second row's lower left corner
    // at (-100, 0) fits rows of 100 stacked from the top.
    EXPECT_TRUE(IsNear(rest, {-100, 0})) << "left in the second row";

    SetInactiveWithAnimation(second);
    World.Step(0.15f);
    // On its way out the element moves right, towards an offset of 300.
    EXPECT_GT(place().X, rest.X + 50);
    World.Step(1);
    EXPECT_FALSE(second->IsActive());
    second->SetActive(true);
    // The hide ended far to the right. The element has to be put back in its row even though no
    // animation shows it this time.
    EXPECT_TRUE(IsNear(place(), rest)) << "also when it is shown by other means";
}

TEST_F(Animations, EveryKindPlaysInAPausedGame) {
    const std::string fade = R"("AnimationTime": 0.2)";
    const std::string offset = R"("Offset": [40, 10, 30], "AnimationTime": 0.2)";
    const std::string swing =
        R"("IsScaleEnabled": true, "ScaleSettings": { "Duration": 0.2 }, "IsPositionEnabled": true)";
    // These parts of type names are joined with each of the three kinds below, as in OnEnable +
    // Fade + Animation, which makes 21 types.
    const std::pair<std::string, std::string> forms[] = {{"CanvasGroupFade", fade}, {"Fade", fade},  {"Move", offset},
                                                         {"Rotate", offset},        {"Scale", fade}, {"Punch", swing},
                                                         {"Shake", swing}};
    // The clock is shared by the whole program, so the scale has to be set back at the end. With
    // the game stopped, SetUpdate is what lets the animations run.
    Clock::SetTimeScale(0);
    for (const auto& [form, settings] : forms) {
        // The text begins with a comma, so it can be added after the last helper in the list of
        // components.
        const auto animation = [&](const std::string& kind, const std::string& more = "") {
            return R"(, { "type": ")" + kind + form + R"(Animation", "Settings": { "SetUpdate": true, )" + settings +
                   more + "} }";
        };
        const Ref<SceneObject> element = World.Put(
            R"({ "active": false, "components": [{ "type": "Image" }, { "type": "SimpleAnimationOnEnableHelper" },
               { "type": "SimpleAnimationOnDisableHelper" }, { "type": "SimpleAnimationLoopHelper" })" +
            animation("OnEnable") + animation("OnDisable") + animation("Loop", R"(, "DelayBetweenLoop": [0.1, 0.2])") +
            "] }");
        int shown = 0;
        int hidden = 0;
        SetActiveWithAnimation(element, World.Count(shown));
        // A paused game is no reason to skip the animation: the callback may not come at once, but
        // after the 0.2 s have passed.
        EXPECT_EQ(shown, 0) << form;
        World.Step(0.4f);
        EXPECT_EQ(shown, 1) << form;
        SetInactiveWithAnimation(element, World.Count(hidden));
        EXPECT_EQ(hidden, 0) << form;
        World.Step(0.4f);
        EXPECT_EQ(hidden, 1) << form;
        EXPECT_FALSE(element->IsActive()) << form;
    }
    Clock::SetTimeScale(1);
}

TEST_F(Animations, LoopingPresetsWaitOnceAndPauseBetweenTheirRounds) {
    const Ref<SceneObject> element = World.Put(R"({ "id": "element" })");
    Transform& target = element->Transform();
    LoopScalePreset pulse;
    pulse.StartScale = Vector3::One;
    pulse.TargetScale = Vector3::One * 2;
    pulse.DelayTime = 0.5f;
    pulse.AnimationTime = 0.1f;
    pulse.DelayBetweenLoop = 0.4f;
    pulse.LoopCount = 2;
    int ends = 0;
    pulse.CreateTween(target, World.Count(ends)).Play();
    const auto scaleAfter = [&](float seconds) {
        World.Step(seconds);
        return target.LocalScale().X;
    };
    // The rounds in numbers: a wait until 0.5 s, growth until 0.6, a pause until 1.0, then growth
    // again until 1.1. The looks fall at 0.45, 0.7, 0.95 and 1.05 s.
    EXPECT_FLOAT_EQ(scaleAfter(0.45f), 1);
    EXPECT_FLOAT_EQ(scaleAfter(0.25f), 2);
    EXPECT_FLOAT_EQ(scaleAfter(0.25f), 2);
    // At 1.05 s the second round is under way and has begun at the start scale again. If the first
    // delay were repeated too, the scale would still be 2.
    EXPECT_LT(scaleAfter(0.1f), 2);
    EXPECT_EQ(ends, 0);
    World.Step(0.5f);
    EXPECT_EQ(ends, 1);

    // Parts that are switched off still have a say in when it begins.
    LoopPunchPreset punch;
    punch.IsScaleEnabled = true;
    // Only the scale is enabled, yet it starts after the one second set for the rotation. Until
    // then the element keeps the scale of 2 that the pulse has left.
    punch.RotationSettings.Delay = 1;
    punch.CreateTween(target).Play();
    EXPECT_FLOAT_EQ(scaleAfter(0.95f), 2);
    EXPECT_NE(scaleAfter(0.1f), 2);
}

}  // namespace
}  // namespace game
