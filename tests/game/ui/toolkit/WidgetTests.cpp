/*
 * Checks the interface widgets against numbers worked out from small layouts: progress bars,
 * tracked panels, price texts, scrolling lists, safe areas, transitions and task gates. Each test
 * builds its objects from JSON, triggers a change and, where the change takes time, steps the
 * world before reading the result. Services that a widget asks for are bound in the project
 * container before the widget is placed, because placing injects it. Screen size and time scale
 * are changed in some tests, and the time scale is set back to 1 afterwards because it belongs to
 * the static clock.
 */
#include "ToolkitWorld.h"
#include "engine/data/Json.h"
#include "engine/interface/controls/Button.h"
#include "engine/interface/scrolling/ScrollView.h"
#include "game/shop/INoAdsProvider.h"
#include "game/tasks/ITaskProvider.h"
#include "game/ui/toolkit/buttons/BaseButton.h"
#include "game/ui/toolkit/widgets/BaseProgressBar.h"
#include "game/ui/toolkit/widgets/DisplayComponents.h"
#include "game/ui/toolkit/widgets/HorizontalScrollButtonsHelper.h"
#include "game/ui/toolkit/widgets/PanelTransitions.h"
#include "game/ui/toolkit/widgets/RectHelper.h"
#include "game/ui/toolkit/widgets/SafeArea.h"
#include "game/ui/toolkit/widgets/ScreenFaders.h"
#include "game/ui/toolkit/widgets/ScrollToItemHelper.h"
#include "game/ui/toolkit/widgets/WorldToCanvasConverter.h"
#include "support/TestTask.h"

namespace game {
namespace {

class Widgets : public testing::Test {
protected:
    ToolkitWorld World;
};

TEST_F(Widgets, ProgressBarsRunTimersThatBeganEarlier) {
    const Ref<SceneObject> object =
        World.Put(R"({ "rect": {}, "components": [{ "type": "Image" }, { "type": "BaseProgressBar" }] })");
    const Ref<BaseProgressBar> bar = object->Get<BaseProgressBar>();
    // The three numbers are the fill at once, after 1 second and after 20 seconds in all.
    struct Case {
        std::function<void()> Set;
        float Now, After1, After20;
    };
    // The second argument of a timer is the time left: 5 of 20 seconds gives 0.25, and 0.2 a
    // second later. More time left than the total makes the longer time the total, so (5, 10)
    // starts empty and reaches 0.1 after a second. A total of zero in `ReversedInit` gives 0
    // instead of a division. The tween's target of 7 is limited to 1 before it starts, so halfway
    // from 0.5 is 0.75.
    const Case cases[] = {
        {[&] { bar->SetProgressionTimer(10); }, 0, 0.1f, 1},
        {[&] { bar->SetReversedProgressionTimer(10); }, 1, 0.9f, 0},
        {[&] { bar->SetReversedProgressionTimer(20, 5); }, 0.25f, 0.2f, 0},
        {[&] { bar->SetProgressionTimer(60, 0); }, 1, 1, 1},
        {[&] { bar->SetReversedProgressionTimer(60, 0); }, 0, 0, 0},
        {[&] { bar->SetProgressionTimer(5, 10); }, 0, 0.1f, 1},
        {[&] { bar->ReversedInit(3, 4); }, 0.25f, 0.25f, 0.25f},
        {[&] { bar->ReversedInit(5, 0); }, 0, 0, 0},
        {[&] { bar->SetFill(0.5f), bar->TweenTo(7, 2, Ease::Linear); }, 0.5f, 0.75f, 1},
    };
    // All cases run on the same bar without a reset, so each call also has to replace what the one
    // before it left behind.
    for (const Case& test : cases) {
        const auto fill = [&] { return object->Get<Image>()->FillAmount(); };
        test.Set();
        EXPECT_NEAR(fill(), test.Now, 1e-5f) << &test - cases;
        World.Step(1);
        EXPECT_NEAR(fill(), test.After1, 0.01f) << &test - cases;
        World.Step(19);
        EXPECT_NEAR(fill(), test.After20, 1e-5f) << &test - cases;
    }
}

TEST_F(Widgets, PanelsFollowWhatTheCameraSees) {
    const Ref<Camera> camera = World.Spawn<Camera>("Camera");
    camera->SetMain(true);
    const Ref<RectTransform> canvas(RectOf(*World.Root));
    const Ref<RectTransform> panel(RectOf(*World.Put(R"({ "rect": {} })")));
    const auto placeFor = [&](Vector3 point) {
        WorldToCanvasConverter::ApplyWorldTrackedPosition(panel, point, canvas);
        return panel->AnchoredPosition();
    };
    EXPECT_TRUE(IsNear(placeFor({0, 0, 10}), {0, 0}));
    // Half the height the camera sees at distance 10. A point there belongs at the canvas's upper
    // edge, 540 above its centre, and one a tenth further out at 594.
    const float edge = 10 * std::tan(camera->FieldOfView() / 2 * DegreesToRadians);
    EXPECT_TRUE(IsNear(placeFor({0, edge, 10}), {0, 540}, 0.1f));
    EXPECT_TRUE(IsNear(placeFor({0, edge * 1.1f, 10}), {0, 594}, 0.1f)) << "a little outside still counts";
    // At 1.3 times the edge the point is beyond the tolerated margin, so the panel is parked
    // instead of placed.
    EXPECT_EQ(placeFor({0, edge * 1.3f, 10}), RectTransform::ParkingPlace);
    EXPECT_EQ(placeFor({0, 0, -10}), RectTransform::ParkingPlace) << "behind the camera";
}

TEST_F(Widgets, PricesGroupTheirDigits) {
    for (const auto& [count, text] : std::map<int, std::string>{
             {7, "7"}, {999, "999"}, {1000, "1\u00A0000"}, {1005, "1\u00A0005"}, {1234567, "1234\u00A0567"}}) {
        EXPECT_EQ(RectHelper::ConvertToPriceFormat(count), text);
    }
}

/// Rows of 100 behind a window of 200 x 300.
std::string ListOf(int rows) {
    std::string items;
    for (int i = 0; i < rows; ++i)
        items += (i ? "," : "") + std::string(R"({ "id": "item)") + std::to_string(i) + R"(", "rect": {} })";
    // The layout leaves the rows at their own height, so the content's size has to be written out
    // here to match them: ten rows make 1000.
    return R"({ "id": "list", "rect": { "size": [200, 300] }, "components": [{ "type": "ScrollView", "Content": "#content" }],
      "children": [{ "id": "content", "rect": { "at": "Top", "size": [200, )" +
           std::to_string(rows * 100) + R"(] },
        "components": [{ "type": "LinearLayout", "Direction": "Y", "ControlHeight": false }], "children": [)" +
           items + "] }] }";
}

TEST_F(Widgets, ListsScrollToAnItem) {
    const Ref<SceneObject> list = World.Put(ListOf(10));
    const Ref<ScrollView> view = list->Get<ScrollView>();
    ScrollToItemHelper helper(view);
    int arrived = 0;
    const auto scrollTo = [&](int item) {
        // `Count` sets the counter back to 0 on each call, so exactly one arrival is expected
        // every time.
        helper.MoveThroughHeight(RectOf(*list->FindBelow("item" + std::to_string(item))), World.Count(arrived));
        World.Step(1);
        EXPECT_EQ(arrived, 1);
        return RectOf(*view->Content())->AnchoredPosition().Y;
    };
    // Row 5 covers 500 to 600. Its middle at 550 less half the window, 150, gives 400.
    EXPECT_NEAR(scrollTo(5), 400, 0.5f) << "in the middle";
    // Centring row 9 would need 800, but the content of 1000 behind a window of 300 can move only
    // 700. Row 0 would need -100 and stays at 0.
    EXPECT_NEAR(scrollTo(9), 700, 0.5f) << "as near as the end allows";
    EXPECT_NEAR(scrollTo(0), 0, 0.5f);

    // The same by reference points.
    const RectTransform& third = *RectOf(*list->FindBelow("item3"));
    // The top of row 3 lies at 300; aligning its middle instead gives 350 - 150 = 200.
    EXPECT_NEAR(RectHelper::GetSnappingAnchoredPositionToCenter(*view, third, VerticalPivot::TopCenter).Y, 300, 0.5f);
    EXPECT_NEAR(RectHelper::GetSnappingAnchoredPositionToCenter(*view, third, VerticalPivot::MiddleCenter).Y, 200,
                0.5f);
    Vector2 clamped;
    // The clamped position is read only after a true result; here 800 is cut to the limit of 700.
    EXPECT_TRUE(RectHelper::IsOutsideViewportY(*view, {0, 800}, clamped));
    EXPECT_FLOAT_EQ(clamped.Y, 700);
    EXPECT_FALSE(RectHelper::IsOutsideViewportY(*view, {0, 300}, clamped));

    const Ref<SceneObject> small = World.Put(ListOf(2));
    ScrollToItemHelper smallHelper(small->Get<ScrollView>());
    smallHelper.MoveThroughHeight(RectOf(*small->FindBelow("item1")), World.Count(arrived));
    // Two rows fill 200 of 300. The callback must come within the call itself, as no step is run
    // before the check; a caller waiting for it would otherwise hang.
    EXPECT_EQ(arrived, 1) << "nothing to scroll";
    smallHelper.MoveThroughWidth(RectOf(*small->FindBelow("item1")), World.Count(arrived));
    EXPECT_EQ(arrived, 1);
    World.Step(1);
    EXPECT_FLOAT_EQ(RectOf(*small->FindBelow("content"))->AnchoredPosition().Y, 0);
}

TEST_F(Widgets, ButtonsMoveAListByItsItemsUpToItsEnds) {
    const auto list = [&](int width) {
        return World.Put(R"({ "rect": {}, "children": [
          { "id": "list", "rect": { "size": [250, 100] }, "components": [{ "type": "ScrollView", "Vertical": false, "Content": "#content" },
              { "type": "HorizontalScrollButtonsHelper", "LeftButton": "#left", "RightButton": "#right" }],
            "children": [{ "id": "content", "rect": { "at": "Left", "size": [)" +
                         std::to_string(width) +
                         R"(, 100] }, "components": [{ "type": "LinearLayout", "Spacing": 10, "ControlWidth": false }],
              "children": [{ "rect": { "size": [90, 90] } }, { "rect": { "size": [90, 90] } }] }] },
          { "id": "left", "rect": {}, "components": [{ "type": "GeneralButton" }] },
          { "id": "right", "rect": {}, "components": [{ "type": "GeneralButton" }] }] })");
    };
    const Ref<SceneObject> page = list(500);
    const Ref<BaseButton> left = page->FindBelow("left")->Get<BaseButton>();
    const Ref<BaseButton> right = page->FindBelow("right")->Get<BaseButton>();
    // Presses follow each other by 0.05 seconds, and a full second then lets the list settle. An
    // empty list of presses reads the state as it is.
    const auto after = [&](std::initializer_list<Ref<BaseButton>> presses) {
        for (const Ref<BaseButton>& button : presses) {
            button->OnPressOut();
            World.Step(0.05f);
        }
        World.Step(1);
        const auto state = [](const Ref<BaseButton>& button) { return button->Owner().Get<Button>()->Interactable(); };
        // The content moves left as the list advances, so the sign is turned to make progress
        // positive.
        return std::tuple(std::lround(-RectOf(*page->FindBelow("content"))->AnchoredPosition().X), state(left),
                          state(right));
    };
    World.Step(0.1f);
    EXPECT_EQ(after({}), std::tuple(0, false, true));
    // One press moves by an item and its gap, 90 + 10. Content of 500 in a window of 250 leaves
    // 250 to travel, so two more presses stop there instead of at 300, and the right button goes
    // off.
    EXPECT_EQ(after({right}), std::tuple(100, true, true));
    EXPECT_EQ(after({right, right}), std::tuple(250, true, false)) << "the end, before three items have passed";
    EXPECT_EQ(after({left, left, left, left}), std::tuple(0, false, true));

    // Content of 200 fits into the window of 250, so both buttons must be off from the start.
    const Ref<SceneObject> small = list(200);
    World.Step(0.1f);
    for (const char* button : {"left", "right"}) {
        EXPECT_FALSE(small->FindBelow(button)->Get<Button>()->Interactable()) << "nowhere to go";
    }
}

// Changing the flag tells nobody; the test has to raise `OnNoAdsChanged` itself for the layouts to
// notice.
struct NoAds final : Object, INoAdsProvider {
    bool IsNoAds() const override { return IsPaid; }
    bool IsPaid = false;
};

TEST_F(Widgets, TheSafeAreaFollowsTheScreenAndTheAdverts) {
    const auto noAds = New<NoAds>();
    ProjectContainer().Bind<INoAdsProvider>().Instance(*noAds);
    Screen& screen = *World.Window;
    screen.SetSize({1080, 2340});
    screen.SetDpi(420);
    screen.SetSafeArea({{0, 54}, {1080, 2160}});
    const Ref<SceneObject> panel = World.Put(
        R"({ "rect": { "at": "Fill", "size": [0, 0] }, "components": [{ "type": "SafeAreaLayout", "IgnoreTop": true }] })");
    const Ref<SceneObject> strip = World.Put(
        R"({ "rect": { "at": "Fill", "size": [0, 0] }, "components": [{ "type": "SafeAreaLayoutBackground" }] })");
    World.Frame();
    const auto min = [&] { return RectOf(*panel)->AnchorMin(); };
    // The panel's lower edge rises by the 54 pixels below the safe area plus 216 while adverts are
    // shown: 270 of 2340, about 0.115. With `IgnoreTop` the upper edge stays at 1.
    EXPECT_TRUE(IsNear(min(), {0, (216.f + 54) / 2340}));
    EXPECT_TRUE(IsNear(RectOf(*panel)->AnchorMax(), {1, 1}));
    // The background strip ends exactly where the panel begins, so the two neither overlap nor
    // leave a gap.
    EXPECT_TRUE(IsNear(RectOf(*strip)->AnchorMax(), {1, min().Y}));
    noAds->IsPaid = true;
    noAds->OnNoAdsChanged();
    // No frame is run after the event, so the layouts must react within it. Without adverts the
    // panel reaches the bottom edge and the strip shrinks to nothing.
    EXPECT_TRUE(IsNear(min(), {0, 0}));
    EXPECT_TRUE(IsNear(RectOf(*strip)->AnchorMax(), {0, 0}));
    noAds->IsPaid = false;
    screen.SetDpi(0);
    screen.SetSize({1920, 1080});
    EXPECT_TRUE(IsNear(min(), {0, 0})) << "a desktop has neither";
}

TEST_F(Widgets, TransitionsGoOnFromWhereTheyAre) {
    const Ref<SceneObject> panel = World.Put(R"({ "rect": {}, "components": [{ "type": "CanvasGroup" }] })");
    const Ref<CanvasGroup> group = panel->Get<CanvasGroup>();
    const Ref<RectTransform> rect(RectOf(*panel));
    PanelAppearance appearance(group, rect);
    int appeared = 0;
    int gone = 0;
    // With scaled time stopped, the panel can only move if its transition runs on unscaled time.
    Clock::SetTimeScale(0);
    appearance.Appear(World.Count(appeared));
    World.Step(0.05f);
    const float half = group->Alpha();
    EXPECT_GT(half, 0.2f);
    EXPECT_LT(half, 0.9f);
    appearance.Disappear(World.Count(gone));
    World.Frame();
    // The disappearance must start from the alpha reached so far; a jump to 1 or 0 first would
    // show as a flicker.
    EXPECT_NEAR(group->Alpha(), half, 0.25f);
    // Stopping completes the running transition: its callback is called and its final alpha and
    // scale are set. The appearance that was replaced midway never reports.
    appearance.Stop();
    EXPECT_EQ(gone, 1);
    EXPECT_EQ(appeared, 0);
    EXPECT_FLOAT_EQ(group->Alpha(), 0);
    EXPECT_FLOAT_EQ(rect->LocalScale().X, World.Config->UITweens->PanelAppearance.AppearanceFromScale);
    Clock::SetTimeScale(1);

    const Ref<SceneObject> smooth =
        World.Put(R"({ "rect": {}, "components": [{ "type": "CanvasGroup" }, { "type": "SmoothUIFader" }] })");
    // The fader hides the group as soon as it is placed and then fades it in without being asked.
    EXPECT_FLOAT_EQ(smooth->Get<CanvasGroup>()->Alpha(), 0);
    World.Step(0.3f);
    EXPECT_FLOAT_EQ(smooth->Get<CanvasGroup>()->Alpha(), 1);
    smooth->Get<SmoothUIFader>()->DisappearWithDeactivation(World.Count(gone));
    World.Step(0.3f);
    EXPECT_EQ(gone, 1);
    EXPECT_FALSE(smooth->IsActive());

    PanelContentFader fader(group, {.Duration = 0.2f});
    fader.FadeIn();
    World.Step(0.3f);
    fader.FadeOut(World.Count(gone));
    // Input is cut off when the fade begins, so a panel on its way out can't be pressed.
    EXPECT_FALSE(group->Interactable() || group->BlocksRaycasts()) << "from its first frame on";
    World.Step(0.3f);
    EXPECT_EQ(gone, 1);
    EXPECT_FALSE(panel->IsActive());

    PanelWidthAnimator width(rect, 300, 100, {.Duration = 0.2f}, {.Duration = 0.2f});
    width.Expand();
    World.Step(0.3f);
    width.Collapse(World.Count(gone));
    World.Step(0.1f);
    // Expanding takes over 0.1 seconds into a collapse of 0.2. Unlike `Stop` above, this drops the
    // collapse's callback, so `gone`, reset by `Count`, stays 0 while the width returns to 300.
    width.Expand();
    World.Step(0.3f);
    EXPECT_FLOAT_EQ(rect->SizeDelta().X, 300);
    EXPECT_FLOAT_EQ(rect->SizeDelta().Y, 100);
    EXPECT_EQ(gone, 0);
}

TEST_F(Widgets, TheScreenDarkensBehindGuidance) {
    const Ref<SceneObject> object = World.Put(R"({ "active": false, "rect": { "at": "Fill" }, "components": [
        { "type": "Image", "Color": "#00000000" }, { "type": "FadeScreen" }] })");
    const Ref<FadeScreen> fader = object->Get<FadeScreen>();
    // The object starts inactive, so fading in has to activate it first; fading out deactivates it
    // only at the end.
    fader->FadeScreenIn();
    World.Step(1);
    EXPECT_TRUE(object->IsActive());
    EXPECT_FLOAT_EQ(object->Get<Image>()->Alpha(), 0.6f);
    fader->FadeScreenOut();
    World.Step(1);
    EXPECT_FALSE(object->IsActive());
}

// Knows a single completed task and ignores subscriptions, so a widget can learn of a change only
// through `OnTaskIndexUpdate`.
struct Tasks final : Object, ITaskProvider {
    bool IsTaskCompleted(std::string_view taskId) const override { return taskId == Completed; }
    void AddOnTaskCompleteAction(std::string_view, Delegate<void()>, bool) override {}
    bool RemoveOnTaskCompleteAction(std::string_view, const Delegate<void()>&) override { return false; }
    void ForceCompleteCurrentTask() override {}
    std::string Completed;
};

TEST_F(Widgets, SomeThingsWaitForATask) {
    const auto tasks = New<Tasks>();
    ProjectContainer().Bind<ITaskProvider>().Instance(*tasks);
    const auto task = New<TestTask>();
    Json::ReadInto(R"({ "Id": "task_wake_terminal" })", *task, Json::Mode::Content);
    // The asset has to be in the store before the tree is read, because the gate refers to it by
    // this key.
    AssetStore::Current().Put("Test/Task", task);
    const Ref<SceneObject> gate =
        World.Put(R"({ "children": [{ "id": "prize" }], "components": [{ "type": "SimpleActivateAfterTask",
        "ActivateAfterTask": { "ActivateAfterTask": "@Test/Task", "TargetObject": "#prize" } }] })");
    // Placing the gate has already hidden the prize, so the search must include inactive objects.
    const Ref<SceneObject> prize = gate->FindBelow("prize", Inactive::Include);
    EXPECT_FALSE(prize->IsActive());
    tasks->Completed = "task_wake_terminal";
    // Setting `Completed` alone changes nothing on the gate; this event makes it ask again.
    tasks->OnTaskIndexUpdate();
    EXPECT_TRUE(prize->IsActive());
}

TEST_F(Widgets, SmallOnesFollowScreenAndTime) {
    const Ref<SceneObject> wide = World.Put(R"({ "rect": {}, "components": [{ "type": "ImageWidthAdjuster" }] })");
    World.Window->SetSize({2400, 1080});
    EXPECT_NEAR(RectOf(*wide)->Size().X, 125, 0.01f);

    const Ref<SceneObject> clouds =
        World.Put(R"({ "rect": {}, "components": [{ "type": "RawImage" }, { "type": "RawImageScroller" }] })");
    const auto window = [&] { return clouds->Get<RawImage>()->UvRect().Min; };
    World.Step(1);
    // The texture window drifts by 0.1 a second on each axis, left and up.
    EXPECT_TRUE(IsNear(window(), {-0.1f, 0.1f}, 0.005f));
    Clock::SetTimeScale(0);
    const Vector2 before = window();
    World.Step(1);
    // This drift follows scaled time and stands still at scale 0, unlike the panel transitions.
    EXPECT_TRUE(IsNear(window(), before));
    Clock::SetTimeScale(1);
}

}  // namespace
}  // namespace game
