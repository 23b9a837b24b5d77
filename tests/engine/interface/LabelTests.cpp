/*
 * Checks the quads that a text label adds to the picture of the world's root: which characters
 * show, how they are tinted and moved, where they stand and how finely they are drawn. Each test
 * builds a TestLabel, changes its label through setters and reads the quads again without running
 * a frame. Most expectations compare the quads before and after a change, so they hardly depend on
 * the measures of the font.
 */
#include "InterfaceWorld.h"

using namespace engine;

namespace {

struct TestLabel {
    explicit TestLabel(std::string_view text) : It(World.Add<Label>(*World.Root, {600, 200})) {
        It->SetFont(New<Font>());
        It->SetText(text);
    }
    // Hands out a copy, so that a test can hold an earlier state against a later one.
    std::vector<Quad> Quads() {
        const std::vector<Quad>& quads = World.Root->Picture().Quads;
        return {quads.begin(), quads.end()};
    }
    // Has to stand before It: members are built in the order of their declaration, and It is made
    // by adding a label to World.
    InterfaceWorld World;
    Ref<Label> It;
};

}  // namespace

TEST(Label, HidesCharactersWithoutMovingTheOthers) {
    // The second text is Arabic, whose letters join and run from right to left; hiding some must
    // not reshape the rest.
    for (const std::string_view text : {"Wick says hi", "\u0645\u0631\u062D\u0628\u0627 \u0628\u0643"}) {
        TestLabel label(text);
        const std::vector<Quad> whole = label.Quads();
        size_t shown = 0;
        for (int count = 0; count <= label.It->CharacterCount(); ++count) {
            label.It->SetMaxVisibleCharacters(count);
            const std::vector<Quad> part = label.Quads();
            // The number may stand still, as for a character that draws nothing, but it must not
            // fall.
            EXPECT_GE(part.size(), shown);
            shown = part.size();
            if (count == 0) EXPECT_EQ(shown, 0u);
            for (const Quad& quad : part) {
                EXPECT_TRUE(std::ranges::any_of(whole, [&](const Quad& other) {
                    return other.Corners == quad.Corners && other.Uv.Min == quad.Uv.Min;
                }));
            }
        }
        EXPECT_EQ(shown, whole.size());
    }
}

TEST(Label, ChangesSingleCharacters) {
    TestLabel label("<color=#FF0000>a</color>bc");
    label.It->SetAlpha(0.5f);
    const std::vector<Quad> before = label.Quads();
    // Tags make no quads: only a, b and c are left.
    ASSERT_EQ(before.size(), 3u);
    EXPECT_EQ(before[0].Tint, (Color{1, 0, 0, 0.5f})) << "fades with its label";
    EXPECT_EQ(before[1].Tint, (Color{1, 1, 1, 0.5f}));

    label.It->SetLook(0, {.Color = Color{0, 1, 0, 1}, .Offset = {0, 10}});
    label.It->SetLook(5, {.Offset = {0, 10}});  // waits for a longer text
    const std::vector<Quad> after = label.Quads();
    EXPECT_TRUE(IsNear(after[0].Corners[0] - before[0].Corners[0], {0, 10}));
    EXPECT_EQ(after[0].Tint, (Color{0, 1, 0, 0.5f}));
    EXPECT_EQ(after[1].Corners, before[1].Corners);

    label.It->SetLook(0, {.Scale = {0, 0}});
    // Corners 0 and 2 lie opposite each other, so they meet at scale 0.
    EXPECT_TRUE(IsNear(label.Quads()[0].Corners[0], label.Quads()[0].Corners[2]));
    label.It->ResetLooks();
    EXPECT_EQ(label.Quads()[0].Corners, before[0].Corners);
}

TEST(Label, StandsWhereItsAlignmentSays) {
    TestLabel label("Hold");
    const Vector2 text{label.It->PreferredWidth(), label.It->PreferredHeight()};
    const auto left = [&] { return label.Quads()[0].Corners[0].X; };
    label.It->SetAlignment(Alignment::TopLeft);
    const float start = left();
    const float top = label.Quads()[0].Corners[1].Y;
    // The label is 600 wide around its middle, so its left edge is at -300. The tolerance leaves
    // room for the blank beside the first glyph.
    EXPECT_NEAR(start, -300, 6);
    label.It->SetAlignment(Alignment::BottomRight);
    // Between opposite corners a text moves by the room it leaves free, which is the label's size
    // less its own.
    EXPECT_NEAR(left() - start, 600 - text.X, 0.01f);
    EXPECT_NEAR(top - label.Quads()[0].Corners[1].Y, 200 - text.Y, 0.01f);
}

TEST(Label, DrawsGlyphsOnceAndAsFineAsTheScreenNeeds) {
    TestLabel label("aba");
    const std::vector<Quad> quads = label.Quads();
    ASSERT_EQ(quads.size(), 3u);
    EXPECT_TRUE(quads[0].Uv.Min == quads[2].Uv.Min);
    ASSERT_TRUE(quads[0].Texture);
    const Vector2 middle = quads[1].Uv.Center() * static_cast<float>(quads[1].Texture->Width());
    float ink = 0;
    for (int x = -8; x <= 8; ++x) {
        ink += quads[1].Texture->PixelAt(static_cast<int>(middle.X) + x, static_cast<int>(middle.Y)).A;
    }
    EXPECT_GT(ink, 1) << "the b has two stems here";
    label.World.Window->SetSize({3840, 2160});
    // The glyph takes more of the texture on the larger screen, while its place in the layout
    // stays within 2 units.
    EXPECT_GT(label.Quads()[0].Uv.Size.X, 1.5f * quads[0].Uv.Size.X);
    EXPECT_TRUE(IsNear(label.Quads()[0].Corners[0], quads[0].Corners[0], 2));
}

TEST(Label, DrawsNothingWithoutAFontAndGoesOnWithAnUnloadedOne) {
    TestLabel label("text");
    EXPECT_FALSE(label.Quads().empty());  // the label alone holds its font
    label.It->SetFont({});
    EXPECT_TRUE(label.Quads().empty());
    EXPECT_FLOAT_EQ(label.It->PreferredWidth(), 0);
}
