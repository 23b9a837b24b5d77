/*
 * Checks how an interface rectangle gets its size and place from its parent, anchors, pivot and
 * size delta. Most tests write one value and read others back at once, with no frame between, so
 * the getters must never give stale results. The callback for a new size is the exception: it runs
 * in a frame, which is why its test steps the world. Sizes and positions are in canvas units, with
 * Y pointing up.
 */
#include "InterfaceWorld.h"

using namespace engine;

TEST(RectTransform, FollowsItsParentAtOnce) {
    InterfaceWorld world;
    const Ref<RectTransform> parent = world.Add(*world.Root, {200, 100});
    const Ref<RectTransform> child = world.Add(*parent, {0, 0});
    child->Stretch();
    child->SetOffsetMin({10, 10});
    child->SetOffsetMax({-10, -10});
    EXPECT_TRUE(IsNear(child->Size(), {180, 80}));
    const Ref<RectTransform> grandchild = world.Add(*child, {0, 0});
    grandchild->Stretch();

    // No frame runs before the checks, so the new width must reach the grandchild through two
    // levels at once: 300 - 2 * 10 = 280.
    parent->SetSizeDelta({300, 100});
    EXPECT_TRUE(IsNear(child->Size(), {280, 80}));
    EXPECT_TRUE(IsNear(grandchild->Size(), {280, 80}));

    // The anchors still span the parent, so a width of 50 has to be stored as a difference to the
    // parent's 300. The centre stays because the pivot is in the middle.
    child->SetSize(Axis::X, 50);
    EXPECT_TRUE(IsNear(child->Size(), {50, 80}));
    EXPECT_TRUE(IsNear(child->AnchoredPosition(), {0, 0}));
}

TEST(RectTransform, TiesItsPivotToTheAnchors) {
    InterfaceWorld world;
    const Ref<RectTransform> parent = world.Add(*world.Root, {200, 100});
    const Ref<RectTransform> child = world.Add(*parent, {100, 20}, {5, 6});
    const auto worldX = [&] { return child->WorldCorners()[0].X; };

    const float before = worldX();
    // The anchored position belongs to the pivot. With the pivot at the left edge, that edge moves
    // from 5 - 50 = -45 to 5.
    child->SetPivot({0, 0.5f});
    EXPECT_TRUE(IsNear(child->AnchoredPosition(), {5, 6}));
    EXPECT_FLOAT_EQ(worldX() - before, 50);

    // The anchors now sit at the parent's top right corner, (100, 50) from its pivot, and the
    // offset (5, 6) is added to that.
    child->SetAnchors({1, 1}, {1, 1});
    EXPECT_TRUE(IsNear(child->LocalPosition().XY(), {105, 56}));
    child->SetLocalPosition(Vector3::Zero);
    EXPECT_TRUE(IsNear(child->AnchoredPosition(), {-100, -50})) << "local position 0 is the parent's pivot";
    child->SetPosition({960, 540, 0});
    EXPECT_TRUE(IsNear(child->AnchoredPosition(), {-100, -50}));
}

TEST(RectTransform, StandsAtTheCommonPlaces) {
    struct Case {
        RectPlace Place;
        Rect Expected;  // in a parent of 200 x 100, with a size delta of (20, 10)
    };
    const Case cases[] = {
        {RectPlace::TopLeft, {{-100, 40}, {20, 10}}},      {RectPlace::Center, {{-10, -5}, {20, 10}}},
        {RectPlace::BottomRight, {{80, -50}, {20, 10}}},   {RectPlace::FillTop, {{-110, 40}, {220, 10}}},
        {RectPlace::FillBottom, {{-110, -50}, {220, 10}}}, {RectPlace::FillRight, {{80, -55}, {20, 110}}},
        {RectPlace::Fill, {{-110, -55}, {220, 110}}}};
    InterfaceWorld world;
    const Ref<RectTransform> parent = world.Add(*world.Root, {200, 100});
    const Ref<RectTransform> child = world.Add(*parent, {20, 10});
    for (const Case& test : cases) {
        // One child goes through all places, so each call must replace both anchors and pivot of
        // the case before, yet leave the size delta alone. FillTop gives 200 + 20 = 220 in width
        // and keeps the height of 10.
        child->SetPlace(test.Place);
        EXPECT_TRUE(IsNear(child->BoundsIn(*parent).Min, test.Expected.Min)) << NameOf(test.Place);
        EXPECT_TRUE(IsNear(child->Size(), test.Expected.Size)) << NameOf(test.Place);
    }
}

TEST(RectTransform, KeepsWhatReparentingAsksFor) {
    InterfaceWorld world;
    const Ref<RectTransform> a = world.Add(*world.Root, {200, 100}, {300, 0});
    const Ref<RectTransform> b = world.Add(*world.Root, {400, 400}, {-300, 50});
    b->SetLocalScale({2, 2, 1});
    const Ref<RectTransform> child = world.Add(*a, {40, 30}, {7, 8});

    child->Owner().SetParent(Ref<SceneObject>(b->Owner()), KeepWorld::No);
    EXPECT_TRUE(IsNear(child->AnchoredPosition(), {7, 8}));
    const Vector3 place = child->Position();
    // The doubled scale of the old parent has to go somewhere: it moves into the child's local
    // scale, not into its size delta.
    child->Owner().SetParent(Ref<SceneObject>(a->Owner()), KeepWorld::Yes);
    EXPECT_EQ(child->Position(), place);
    EXPECT_TRUE(IsNear(child->SizeDelta(), {40, 30}));
    EXPECT_TRUE(IsNear(child->LocalScale().XY(), {2, 2}));
}

namespace {

/// As the inventory does it: whole columns only.
struct WholeColumns : Component {
    // Writes its own size from inside the callback. 350 becomes 300, which causes a second call;
    // that one writes 300 again, which is no change, and so the chain ends.
    void OnRectChanged() override {
        ++Calls;
        RectTransform& rect = *RectOf(*this);
        rect.SetSize(Axis::X, std::floor(rect.Size().X / 100) * 100);
    }
    int Calls = 0;
};

struct NeverContent : Component {
    // Each call makes the next one necessary, so only the limit of 8 rounds in a frame ends it.
    void OnRectChanged() override {
        ++Calls;
        RectOf(*this)->SetSize(Axis::X, RectOf(*this)->Size().X + 1);
    }
    int Calls = 0;
};

}  // namespace

TEST(RectTransform, TellsOfANewSizeUntilAllIsAtRest) {
    InterfaceWorld world;
    const Ref<WholeColumns> grid = world.Add<WholeColumns>(*world.Root, {350, 100});
    EXPECT_EQ(grid->Calls, 0) << "never from inside the write";
    world.Frame();
    EXPECT_EQ(grid->Calls, 2) << "for the size and for its own write";
    EXPECT_FLOAT_EQ(RectOf(*grid)->Size().X, 300);
    world.Frame();
    // A move without a new size must not call back.
    RectOf(*grid)->SetAnchoredPosition({5, 5});
    world.Frame();
    EXPECT_EQ(grid->Calls, 2);

    const Ref<NeverContent> restless = world.Add<NeverContent>(*world.Root, {1, 1});
    world.Frame();
    EXPECT_EQ(restless->Calls, 8);
    world.Frame();
    EXPECT_EQ(restless->Calls, 16) << "it goes on in the next frame";
}

TEST(RectTransform, RefusesWhatIsNotFinite) {
    InterfaceWorld world;
    const Ref<RectTransform> rect = world.Add(*world.Root, {10, 10});
    // One bad component refuses the whole write: the height stays 10 although 5 is finite.
    rect->SetSizeDelta({NAN, 5});
    rect->SetAnchoredPosition({INFINITY, 0});
    EXPECT_TRUE(IsNear(rect->Size(), {10, 10}));
    EXPECT_TRUE(IsNear(rect->AnchoredPosition(), {0, 0}));
}
