/*
 * Checks how rows, columns, grids and fitters place and size their children. The tests build small
 * trees, let a layout pass run through either Frame() or RebuildNow(), and then read the resulting
 * rectangles in the space of the parent. That space has its origin at the pivot and Y pointing up,
 * so several helpers turn it into distances from the left or top edge. Items made by AddItem state
 * fixed wishes, which makes the expected places simple sums.
 */
#include "InterfaceWorld.h"
#include "engine/interface/layout/Fitters.h"
#include "engine/interface/layout/GridLayout.h"
#include "engine/interface/layout/LayoutElement.h"
#include "engine/interface/layout/LinearLayout.h"

using namespace engine;

namespace {

// The item starts at 10 by 10 and only asks for its preferred size. A result of 10 therefore shows
// that the layout left that side alone.
Ref<LayoutElement> AddItem(const Component& parent, float width, float height = 50) {
    const Ref<LayoutElement> item = InterfaceWorld::Add<LayoutElement>(parent, {10, 10});
    item->SetPreferredWidth(width);
    item->SetPreferredHeight(height);
    return item;
}

/// Left edge and width of each child, as its parent sees them.
std::vector<std::pair<float, float>> Row(const Component& parent) {
    std::vector<std::pair<float, float>> places;
    const RectTransform& rect = *RectOf(parent);
    for (const Ref<SceneObject>& child : parent.Owner().Children()) {
        // Inactive children take no place in a layout, so whatever rectangle they still have would
        // only confuse the list.
        if (!child->IsActiveSelf()) continue;
        const Rect bounds = RectOf(*child)->BoundsIn(rect);
        // Rounded to hundredths, so that thirds such as 93.333 can be compared exactly with the
        // literals in the table.
        places.emplace_back(std::round((bounds.Min.X - rect.LocalRect().Min.X) * 100) / 100,
                            std::round(bounds.Size.X * 100) / 100);
    }
    return places;
}

using Places = std::vector<std::pair<float, float>>;

}  // namespace

TEST(LinearLayout, SharesTheRoomOfARow) {
    struct Case {
        std::string_view What;
        float Width;
        std::function<void(LinearLayout&, std::vector<Ref<LayoutElement>>&)> Change;
        Places Expected;
    };
    // Three items of 100 and two gaps of 10 want 320. At 300 only 280 remain for the items, or
    // 93.33 each; if the first insists on 100, the others share 180. At 420 there are 100 to
    // spare, which stay at the right, or at the left when the row is aligned right. Expanding at
    // 350 splits the spare 30 evenly, giving 110 each.
    const Case cases[] = {
        {"too little room", 300, [](auto&, auto&) {}, {{0, 93.33f}, {103.33f, 93.33f}, {206.67f, 93.33f}}},
        {"one that won't shrink",
         300,
         [](auto&, auto& items) { items[0]->SetMinWidth(100); },
         {{0, 100}, {110, 90}, {210, 90}}},
        {"room to spare stays free", 420, [](auto&, auto&) {}, {{0, 100}, {110, 100}, {220, 100}}},
        {"aligned",
         420,
         [](auto& row, auto&) { row.SetChildAlignment(Alignment::Right); },
         {{100, 100}, {210, 100}, {320, 100}}},
        {"flexible weights",
         420,
         [](auto&, auto& items) {
             // The spare 100 are split 3 to 1: 75 go to the first item and 25 to the last, while
             // the middle one has no weight and keeps its 100.
             items[0]->SetFlexibleWidth(3);
             items[2]->SetFlexibleWidth(1);
         },
         {{0, 175}, {185, 100}, {295, 125}}},
        {"expand", 350, [](auto& row, auto&) { row.SetExpandWidth(true); }, {{0, 110}, {120, 110}, {240, 110}}},
        {"padding",
         340,
         [](auto& row, auto&) { row.SetPadding({.Left = 15, .Right = 5}); },
         {{15, 100}, {125, 100}, {235, 100}}},
        {"own sizes, spread",
         350,
         [](auto& row, auto&) {
             // The items keep their own width of 10, but the row still gives each a cell of (350 -
             // 20) / 3 = 110. Centred in its cell, the first one starts at 50 and the next 120
             // further on.
             row.SetControlWidth(false);
             row.SetExpandWidth(true);
             row.SetChildAlignment(Alignment::Center);
         },
         {{50, 10}, {170, 10}, {290, 10}}},
        {"ignored, inactive and destroyed children don't count",
         300,
         [](auto& row, auto& items) {
             // The ignored item stays 10 wide in the middle of the row, at (300 - 10) / 2 = 145.
             // Only the third item is laid out, so it starts at 0 with its full 100.
             items[0]->SetIgnoreLayout(true);
             items[1]->Owner().SetActive(false);
             Destroy(Ref<Object>(AddItem(row, 500)->Owner()));
         },
         {{145, 10}, {0, 100}}},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.What);
        InterfaceWorld world;
        const Ref<LinearLayout> row = world.Add<LinearLayout>(*world.Root, {test.Width, 100});
        row->SetSpacing(10);
        std::vector<Ref<LayoutElement>> items;
        for (int i = 0; i < 3; ++i) items.push_back(AddItem(*row, 100));
        test.Change(*row, items);
        world.Frame();
        EXPECT_EQ(Row(*row), test.Expected);
    }
}

TEST(GridLayout, FillsRowAfterRow) {
    InterfaceWorld world;
    const Ref<GridLayout> grid = world.Add<GridLayout>(*world.Root, {500, 500});
    grid->SetSpacing({10, 10});
    grid->SetPadding({5, 5, 5, 5});
    grid->SetConstraint(GridConstraint::FixedColumns);
    grid->SetCount(4);
    // Turns the bounds, which count from the middle of the 500 by 500 grid with Y up, into a
    // distance from its top left corner.
    const auto placeOf = [&](int cell) {
        const Rect bounds = RectOf(*grid->Owner().Children()[cell])->BoundsIn(*RectOf(*grid));
        return Vector2{bounds.Min.X + 250, 250 - bounds.Max().Y};  // from the top left
    };

    // Cells come a few a frame, each time with a rebuild: the layout pass must find nothing to change.
    std::vector<Vector2> places;
    for (int cells = 3; cells <= 24; cells += 3) {
        for (int i = 0; i < 3; ++i) world.Add(*grid, {7, 7});
        // Places the new cells at once; the frame below then runs the regular pass over the same
        // grid, and both must agree.
        RebuildNow(*RectOf(*grid));
        places.clear();
        for (int i = 0; i < cells; ++i) places.push_back(placeOf(i));
        world.Frame();
        for (int i = 0; i < cells; ++i) EXPECT_TRUE(IsNear(placeOf(i), places[i])) << i;
    }
    EXPECT_TRUE(IsNear(places[0], {5, 5}));
    // The fifth cell opens the second row, one cell of 100 and one gap of 10 below the padding of
    // 5.
    EXPECT_TRUE(IsNear(places[4], {5, 115}));
    // Cell 23 is in column 3 of row 5: 5 + 3 * 110 = 335 and 5 + 5 * 110 = 555. Rows go on past
    // the grid's height of 500.
    EXPECT_TRUE(IsNear(places[23], {335, 555}));

    grid->SetConstraint(GridConstraint::Flexible);
    // The padding leaves 340. Three cells with their gaps need 320 and four would need 430, so the
    // fourth starts a new row at -175 + 5 = -170.
    RectOf(*grid)->SetSize(Axis::X, 350);
    world.Frame();
    const Rect fourth = RectOf(*grid->Owner().Children()[3])->BoundsIn(*RectOf(*grid));
    EXPECT_FLOAT_EQ(fourth.Min.X, -170) << "three columns fit";
}

TEST(Layout, FillsAndMeasuresAPanelBeforeItIsShown) {
    InterfaceWorld world;
    const Ref<RectTransform> panel = world.Add(*world.Root, {1000, 1000});
    const Ref<LinearLayout> column = world.Add<LinearLayout>(*panel, {200, 0});
    column->SetDirection(Axis::Y);
    column->Owner().Add<SizeFitter>()->SetHeight(Fit::Preferred);
    // From here on no frame runs: the inactive panel is measured by RebuildNow() alone.
    panel->Owner().SetActive(false);

    for (int i = 0; i < 10; ++i) AddItem(*column, 100, 30);
    RebuildNow(*panel);
    EXPECT_FLOAT_EQ(RectOf(*column)->Size().Y, 300);
    // Cleared and filled anew in one call.
    DestroyChildren(column->Owner());
    // The ten old rows must no longer count, although no frame has passed since they were
    // destroyed; otherwise the height would not be 90.
    for (int i = 0; i < 3; ++i) AddItem(*column, 100, 30);
    RebuildNow(*panel);
    EXPECT_FLOAT_EQ(RectOf(*column)->Size().Y, 90);
    const Rect first = RectOf(*column->Owner().Children()[0])->BoundsIn(*RectOf(*column));
    // The column is 90 high around its middle, so its top edge is at 45.
    EXPECT_FLOAT_EQ(first.Max().Y, 45) << "from the first place on";
}

TEST(Layout, FollowsEveryChangeInTheSameFrame) {
    InterfaceWorld world;
    const Ref<LinearLayout> column = world.Add<LinearLayout>(*world.Root, {200, 400});
    column->SetDirection(Axis::Y);
    const Ref<LinearLayout> row = world.Add<LinearLayout>(*column, {0, 0});
    const Ref<LayoutElement> collapsing = AddItem(*row, 100, 80);
    const Ref<LayoutElement> below = AddItem(*column, 100, 30);
    // Distance from the top of the column, which is 400 high, to the top of the lower item. It
    // equals the height of whatever stands above plus any padding.
    const auto top = [&] { return 200 - RectOf(*below)->BoundsIn(*RectOf(*column)).Max().Y; };
    world.Frame();
    EXPECT_FLOAT_EQ(top(), 80);

    for (const float height : {60.f, 20.f, 0.f}) {
        // The item is two layouts deep, so its new height has to pass through the row to the
        // column within one frame.
        collapsing->SetPreferredHeight(height);
        world.Frame();
        EXPECT_FLOAT_EQ(top(), height);
    }
    // This change is made just before the row is switched off, and must still count when it comes
    // back: 50 and a padding of 7 give 57.
    collapsing->SetPreferredHeight(50);
    row->Owner().SetActive(false);
    world.Frame();
    EXPECT_FLOAT_EQ(top(), 0);
    row->Owner().SetActive(true);
    column->SetPadding({.Top = 7});
    world.Frame();
    EXPECT_FLOAT_EQ(top(), 57);
    below->Owner().SetFirst();
    world.Frame();
    EXPECT_FLOAT_EQ(top(), 7);
    // Destroys only the layout component. The row object and its item live on, but nothing passes
    // the item's wish of 50 on to the column.
    Destroy(Ref<Object>(row));
    world.Frame();
    below->Owner().SetLast();
    world.Frame();
    EXPECT_FLOAT_EQ(top(), 7) << "without its group the row asks for nothing";
}

TEST(Layout, OpensARowToItsNaturalWidth) {
    InterfaceWorld world;
    const auto font = New<Font>();
    const Ref<LinearLayout> row = world.Add<LinearLayout>(*world.Root, {800, 100});
    const Ref<Label> label = world.Add<Label>(*row, {0, 0});
    label->SetFont(font);
    label->SetText("Repaired");
    // Nothing is set on this element yet, so the label's own width still decides.
    const Ref<LayoutElement> element = label->Owner().Add<LayoutElement>();
    RebuildNow(*RectOf(*row));
    const float natural = RectOf(*label)->Size().X;
    EXPECT_FLOAT_EQ(natural, label->PreferredWidth());
    EXPECT_GT(natural, 50);
    // A 0 that was set differs from no value at all: it overrides the width of the text.
    element->SetPreferredWidth(0);
    world.Frame();
    EXPECT_FLOAT_EQ(RectOf(*label)->Size().X, 0);
}

TEST(Layout, GrowsWithTheLinesOfAText) {
    InterfaceWorld world;
    const Ref<LinearLayout> column = world.Add<LinearLayout>(*world.Root, {1000, 500});
    column->SetDirection(Axis::Y);
    const Ref<Label> label = world.Add<Label>(*column, {0, 0});
    label->SetFont(New<Font>());
    label->SetText("a few words");
    world.Frame();
    const float line = RectOf(*label)->Size().Y;
    // Five units less than the text needs on one line, so it must wrap onto a second.
    RectOf(*column)->SetSize(Axis::X, label->PreferredWidth() - 5);
    world.Frame();
    EXPECT_NEAR(RectOf(*label)->Size().Y, 2 * line, 0.1f);
    label->SetText("a");
    world.Frame();
    EXPECT_NEAR(RectOf(*label)->Size().Y, line, 0.1f);
}

TEST(AspectFitter, TakesTheLargestSizeInsideItsParent) {
    InterfaceWorld world;
    const Ref<RectTransform> parent = world.Add(*world.Root, {400, 100});
    const Ref<AspectFitter> picture = world.Add<AspectFitter>(*parent, {1, 1});
    picture->SetRatio(2);
    // With the pivot in a corner, the picture is centred only if the fitter allows for the pivot
    // when placing it.
    RectOf(*picture)->SetPivot({0, 0});
    world.Frame();
    // The parent's height is the limit here: 100 high makes 200 wide. In the tall parent below it
    // is the width, and 100 wide makes 50 high.
    EXPECT_TRUE(IsNear(RectOf(*picture)->Size(), {200, 100}));
    parent->SetSize({100, 400});
    world.Frame();
    EXPECT_TRUE(IsNear(RectOf(*picture)->Size(), {100, 50}));
    EXPECT_TRUE(IsNear(RectOf(*picture)->BoundsIn(*parent).Center(), {0, 0}));
}
