/*
 * Drives a scroll view with a mouse, a wheel and direct writes, and checks where its content goes
 * and what it reports. Each test builds a world with a view and a content hanging from its top
 * left, then moves the pointer and steps a frame for each move. The content's Y is therefore the
 * distance scrolled, from 0 at the top to content height less viewport height at the bottom.
 * Reports are collected through the view's event, which fires in a frame and not in the write
 * itself.
 */
#include "PointerWorld.h"
#include "engine/interface/scrolling/ScrollView.h"
#include "support/TestHand.h"

using namespace engine;

namespace {

struct ScrollWorld : PointerWorld {
    // The first frame lets the layout settle. Whatever it reports is thrown away, so that tests
    // count only what they cause themselves.
    ScrollWorld(Vector2 viewport, Vector2 content) : View(AddView(*Root, viewport, content)) {
        View->SetHorizontal(false);
        View->OnPositionChanged.Add(Bind([this](Vector2 position) { Reports.push_back(position); }));
        Content = View->Content();
        Frame();
        Reports.clear();
    }

    /// The content hangs from the top left.
    static Ref<ScrollView> AddView(const Component& parent, Vector2 viewport, Vector2 size) {
        // Static, because the constructor calls it before the members exist, and because the
        // nested test builds its inner view with it.
        const Ref<ScrollView> view = Add<ScrollView>(parent, viewport);
        view->Owner().Add<Image>();
        const Ref<RectTransform> content = Add(*view, size);
        content->SetAnchors({0, 1}, {0, 1});
        content->SetPivot({0, 1});
        content->SetAnchoredPosition({0, 0});
        view->SetContent(content);
        return view;
    }

    // One pointer event and one frame. A drag needs a first call for the press, and only later
    // calls move the content.
    void Drag(Vector2 to, bool isPressed = true) {
        Mouse(to, isPressed);
        Frame();
    }
    float Y() const { return Content->AnchoredPosition().Y; }

    Ref<ScrollView> View;
    Ref<RectTransform> Content;
    std::vector<Vector2> Reports;
};

struct PressCounter final : Component, IPointerDown {
    int Presses = 0;
    void OnPointerDown(const PointerEvent&) override { ++Presses; }
    REFLECT(PressCounter)
};

}  // namespace

TEST(ScrollView, ReadsAndWritesItsPosition) {
    ScrollWorld world({200, 200}, {200, 1000});
    EXPECT_FLOAT_EQ(world.View->VerticalPosition(), 1) << "at the top";
    // The position runs from 1 at the top to 0 at the bottom, over 1000 - 200 = 800 units. So 0
    // gives Y = 800 and 0.5 gives 400.
    world.View->SetVerticalPosition(0);
    EXPECT_FLOAT_EQ(world.Y(), 800);
    world.View->SetVerticalPosition(0.5f);
    EXPECT_FLOAT_EQ(world.Y(), 400);
    world.View->SetHorizontalPosition(1);
    EXPECT_FLOAT_EQ(world.Content->AnchoredPosition().X, 0) << "it fits in";
    // Three writes and still no report; the next frame sends a single one with the last position.
    EXPECT_TRUE(world.Reports.empty());
    world.Frame();
    ASSERT_EQ(world.Reports.size(), 1u);
    EXPECT_TRUE(IsNear(world.Reports[0], {0, 0.5f}));
    world.Frame();
    EXPECT_EQ(world.Reports.size(), 1u);
}

TEST(ScrollView, MovesWithThePointerAndGoesOnWithoutIt) {
    ScrollWorld world({200, 200}, {200, 5000});
    // Scrolling has to work while the game is paused, so it must not depend on scaled time.
    Clock::SetTimeScale(0);
    world.Frame();
    world.Drag({0, -50});
    world.Drag({0, 0});
    EXPECT_FLOAT_EQ(world.Y(), 50);
    // The press alone reports nothing, the move reports once.
    EXPECT_EQ(world.Reports.size(), 1u);
    // Ten even steps of 5 give the view a steady speed to keep after the release.
    for (int i = 1; i <= 10; ++i) world.Drag({0, i * 5.f});
    EXPECT_FLOAT_EQ(world.Y(), 100);
    world.Drag({0, 50}, false);
    const float speed = world.View->Velocity().Y;
    EXPECT_GT(speed, 100);
    const size_t reports = world.Reports.size();
    for (int i = 0; i < 60; ++i) world.Frame();
    EXPECT_EQ(world.Reports.size(), reports + 60) << "one for each frame";
    // The glide fades exponentially: after these 60 frames about 13.5 % of the speed is left.
    EXPECT_NEAR(world.View->Velocity().Y, speed * 0.135f, speed * 0.01f);

    // Velocity put to 0 in each frame of a tween: only the tween moves it.
    const float y = world.Y();
    for (int i = 1; i <= 3; ++i) {
        world.View->SetVelocity({0, 0});
        world.Content->SetAnchoredPosition({0, y + static_cast<float>(i)});
        world.Frame();
    }
    EXPECT_FLOAT_EQ(world.Y(), y + 3);
    EXPECT_FLOAT_EQ(world.View->Velocity().Y, 0) << "code makes no velocity";
}

/// What passes below her then may cost something.
TEST(ScrollView, IsStoppedByAPressThatReachesNothingInIt) {
    ScrollWorld world({200, 200}, {200, 5000});
    const Ref<PressCounter> tile = world.Content->Owner().Add<PressCounter>();
    tile->Owner().Add<Image>();
    // The first of these calls is a press on the resting content, which the tile does get. The
    // others drag, and the release lets the content glide.
    for (int i = 0; i <= 10; ++i) world.Drag({0, i * 5.f});
    world.Drag({0, 50}, false);
    EXPECT_EQ(tile->Presses, 1);
    ASSERT_GT(world.View->Velocity().Y, 100);
    const auto tap = [&] { world.Drag({0, 0}), world.Drag({0, 0}, false); };
    // This press only stops the glide and is kept from the tile. The tile is on the content
    // itself, 5000 high, so it is still below the pointer, and the second tap reaches it.
    tap();
    EXPECT_EQ(tile->Presses, 1);
    EXPECT_EQ(world.View->Velocity().Y, 0);
    tap();
    EXPECT_EQ(tile->Presses, 2);
}

TEST(ScrollView, GivesWayAtItsEdges) {
    ScrollWorld world({200, 200}, {200, 1000});
    world.Drag({0, 50});
    // The pointer goes down by 100 while the content is already at its top, so it gives way by
    // only 50.
    world.Drag({0, -50});
    EXPECT_FLOAT_EQ(world.Y(), -50) << "at half speed";
    // Reading does not clamp: past the top edge the position is above 1.
    EXPECT_GT(world.View->VerticalPosition(), 1);
    world.Drag({0, -50}, false);
    // After the release it springs back: nearly there after 0.15 s, at rest 0.3 s later.
    world.Step(0.15f);
    EXPECT_NEAR(world.Y(), 0, 3);
    world.Step(0.3f);
    EXPECT_NEAR(world.Y(), 0, 1e-3f);

    // Free movement knows no edges: the same drag now counts in full and nothing pulls the content
    // back.
    world.View->SetMovement(ScrollMovement::Free);
    world.Drag({0, 50});
    world.Drag({0, -50});
    EXPECT_NEAR(world.Y(), -100, 1e-3f);
    // The button is still down, so a disabled view must also ignore a drag that has already begun.
    world.View->SetEnabled(false);
    world.Drag({0, -90});
    EXPECT_NEAR(world.Y(), -100, 1e-3f);
}

TEST(ScrollView, TellsTheDirectionOfADragOnAnEmptyContent) {
    // With nothing to scroll there is no range to divide by, so the position can only tell the
    // way: pulled down gives 1, pushed up gives 0.
    for (const auto& [way, expected] : {std::pair(-30.f, 1.f), std::pair(30.f, 0.f)}) {
        ScrollWorld world({200, 200}, {200, 0});
        EXPECT_FLOAT_EQ(world.View->VerticalPosition(), 0);
        world.Drag({0, 0});
        world.Drag({0, way});
        ASSERT_EQ(world.Reports.size(), 1u);
        EXPECT_FLOAT_EQ(world.Reports[0].Y, expected);
    }
}

TEST(ScrollView, LetsItsHandlerMoveTheContentBack) {
    // As the endless roadmap does it.
    ScrollWorld world({200, 200}, {200, 1000});
    world.View->SetMovement(ScrollMovement::Free);
    const Ref<RectTransform> mark = world.Add(*world.Content, {10, 10});
    int calls = 0;
    world.View->OnPositionChanged.Add(Bind([&] {
        ++calls;
        const Ref<SceneObject> root = world.Root->Owner();
        // The mark waits under the root while the content goes back to 0, so it keeps its place on
        // the screen. The view must take the content's new position as the base of the drag;
        // otherwise the next move would jump.
        mark->Owner().SetParent(root, KeepWorld::Yes);
        world.Content->SetAnchoredPosition({0, 0});
        mark->Owner().SetParent(Ref<SceneObject>(world.Content->Owner()), KeepWorld::Yes);
    }));
    world.Drag({0, 0});
    const float start = mark->Position().Y;
    for (int i = 1; i <= 8; ++i) {
        world.Drag({0, i * 20.f});
        EXPECT_NEAR(mark->Position().Y - start, i * 20.f, 0.01f) << "no jump";
    }
    world.Drag({0, 160}, false);
    // The content ends each report at 0, so a speed taken from its position alone would be lost
    // here.
    EXPECT_GT(world.View->Velocity().Y, 100);
    EXPECT_GT(mark->Position().Y - start, 161) << "it glides on";
    world.View->SetVelocity({0, 0});
    world.Frame();
    world.Frame();
    // After two frames to come to rest, the handler's own write of the content must not count as a
    // move, or it would call itself for ever.
    calls = 0;
    world.Frame();
    EXPECT_EQ(calls, 0);
}

TEST(ScrollView, FollowsTheWheelAsFarAsItGoes) {
    ScrollWorld world({200, 200}, {1000, 1000});
    TestHand mouse(*world.Window);
    const auto turn = [&](Vector2 place, float notches) {
        // Places here count from the window's corner, unlike those of Mouse, so (960, 540) is the
        // middle of the view.
        mouse.TurnWheel(place, notches);
        world.Frame();
    };
    // A notch is 120 units, so two give 240. A hundred would give 12000 and stop at the end, 800.
    turn({960, 540}, -2);
    EXPECT_FLOAT_EQ(world.Y(), 240);
    turn({100, 100}, -2);
    EXPECT_FLOAT_EQ(world.Y(), 240) << "the pointer is elsewhere";
    turn({960, 540}, -100);
    EXPECT_FLOAT_EQ(world.Y(), 800);
    world.View->SetVertical(false);
    turn({960, 540}, -2);
    EXPECT_FLOAT_EQ(world.Content->AnchoredPosition().X, 0) << "it may move on neither axis";
}

TEST(NestedScroll, HandsDragsAcrossItToTheOuterView) {
    struct Case {
        Vector2 Way;
        Vector2 Inner;
        Vector2 Outer;
    };
    const Case cases[] = {{{3, 12}, {0, 0}, {0, 12}}, {{-12, 3}, {-12, 0}, {0, 0}}};
    for (const Case& test : cases) {
        ScrollWorld world({400, 400}, {400, 1000});
        const Ref<ScrollView> inner = world.AddView(*world.Content, {400, 400}, {1000, 400});
        inner->SetVertical(false);
        // The inner view is 400 high and centred in a content of 1000, so 500 - 200 = 300 lifts it
        // to the top, below the pointer.
        RectOf(*inner)->SetAnchoredPosition({0, 300});  // at the top
        inner->Owner().Add<NestedScroll>();
        world.Frame();
        world.Drag({0, 0});
        world.Drag(test.Way);
        // The first move decides which view gets the drag. This step goes equally far on both axes
        // and must not change that: (3, 12) becomes (-17, 32), and the outer view follows to 32
        // while the inner one stays.
        const Vector2 later = test.Way + Vector2{-20, 20};
        world.Drag(later);
        const bool isInner = test.Inner.X != 0;
        EXPECT_TRUE(IsNear(inner->Content()->AnchoredPosition(), isInner ? Vector2{later.X, 0} : Vector2{0, 0}));
        EXPECT_TRUE(IsNear(world.Content->AnchoredPosition(), isInner ? Vector2{0, 0} : Vector2{0, later.Y}));
    }
}
