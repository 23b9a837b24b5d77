/*
 * Checks which quads images, labels, clips and effects put into the picture of their canvas, and
 * with which material. Each test sets up a component, reads the root canvas's picture, and
 * compares corners, texture coordinates, tint or clip with values worked out by hand. Corners are
 * in the canvas's units around its centre, texture coordinates run from 0 to 1. The picture
 * follows later changes to a component without a frame in between.
 */
#include "InterfaceWorld.h"
#include "engine/assets/AssetStore.h"
#include "engine/drawing/Material.h"
#include "engine/interface/graphics/Effects.h"

using namespace engine;

namespace {

Ptr<Sprite> MakeFrame() {
    const Ptr<Sprite> sprite = MakeSprite(Texture::Make({.Width = 40, .Height = 20}));
    // Each border takes a quarter of its side, 10 of 40 and 5 of 20, hence the 0.25 in the texture
    // coordinates below.
    sprite->SetBorder({.Left = 10, .Right = 10, .Top = 5, .Bottom = 5});
    return sprite;
}

/// The smallest rectangle around all that is drawn.
Rect Drawn(Canvas& canvas) {
    // Starts inside out, so that the first corner replaces both ends. Without quads the result is
    // no usable rectangle.
    Vector2 min{INFINITY, INFINITY};
    Vector2 max{-INFINITY, -INFINITY};
    for (const Quad& quad : canvas.Picture().Quads) {
        for (const Vector2 corner : quad.Corners) {
            min = {std::min(min.X, corner.X), std::min(min.Y, corner.Y)};
            max = {std::max(max.X, corner.X), std::max(max.Y, corner.Y)};
        }
    }
    return {min, max - min};
}

}  // namespace

TEST(Image, DrawsItsSpriteAsItsTypeSays) {
    // First and FirstUv describe only the first quad, the lower left one; Quads and the check for
    // gaps cover the rest.
    struct Case {
        std::string_view What;
        Vector2 Size;
        std::function<void(Image&)> Change;
        size_t Quads;
        Rect First;
        Rect FirstUv;
    };
    // Tiles keep the sprite's size of 40 x 20: an area of 100 x 40 takes two and a half across, so
    // three columns by two rows give 6 quads, the last column being cut.
    const Case cases[] = {
        {"simple", {200, 100}, [](Image&) {}, 1, {{-100, -50}, {200, 100}}, {{0, 0}, {1, 1}}},
        {"sliced",
         {200, 100},
         [](Image& i) { i.SetType(ImageType::Sliced); },
         9,
         {{-100, -50}, {10, 5}},
         {{0, 0}, {0.25f, 0.25f}}},
        {"finer borders",
         {200, 100},
         [](Image& i) {
             // Twice the pixels per unit halve the borders on screen, 10 x 5 to 5 x 2.5, while the
             // part of the texture stays the same. In the case after this one the borders need 20
             // units but the image is 10 wide. Both axes shrink by half, the middle column has no
             // width left, and 2 * 3 = 6 quads remain.
             i.SetType(ImageType::Sliced);
             i.SetPixelsPerUnitMultiplier(2);
         },
         9,
         {{-100, -50}, {5, 2.5f}},
         {{0, 0}, {0.25f, 0.25f}}},
        {"too small for its borders",
         {10, 100},
         [](Image& i) { i.SetType(ImageType::Sliced); },
         6,
         {{-5, -50}, {5, 2.5f}},
         {{0, 0}, {0.25f, 0.25f}}},
        {"tiled",
         {100, 40},
         [](Image& i) { i.SetType(ImageType::Tiled); },
         6,
         {{-50, -20}, {40, 20}},
         {{0, 0}, {1, 1}}},
        {"filled from the left",
         {200, 100},
         [](Image& i) {
             // A quarter of the width of 200 is drawn, and a quarter of the texture with it, so
             // the picture is cut and not squeezed.
             i.SetType(ImageType::Filled);
             i.SetFillAmount(0.25f);
         },
         1,
         {{-100, -50}, {50, 100}},
         {{0, 0}, {0.25f, 1}}},
        {"filled from the right",
         {200, 100},
         [](Image& i) {
             // The same quarter from the other end: it begins at 100 - 50 = 50, and in the texture
             // at 0.75.
             i.SetType(ImageType::Filled);
             i.SetFillAmount(0.25f);
             i.SetFillFromRight(true);
         },
         1,
         {{50, -50}, {50, 100}},
         {{0.75f, 0}, {0.25f, 1}}},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.What);
        // A new world for each case, so that the root's picture holds this one image alone.
        InterfaceWorld world;
        const Ref<Image> image = world.Add<Image>(*world.Root, test.Size);
        image->SetSprite(MakeFrame());
        test.Change(*image);
        const std::vector<Quad>& quads = world.Root->Picture().Quads;
        ASSERT_EQ(quads.size(), test.Quads);
        // Corners 0 and 2 lie diagonally opposite each other, the smallest and the largest, so
        // together they fix the quad.
        EXPECT_TRUE(IsNear(quads[0].Corners[0], test.First.Min));
        EXPECT_TRUE(IsNear(quads[0].Corners[2], test.First.Max()));
        EXPECT_TRUE(IsNear(quads[0].Uv.Min, test.FirstUv.Min));
        EXPECT_TRUE(IsNear(quads[0].Uv.Size, test.FirstUv.Size));
        const Rect all = Drawn(*world.Root);
        // A filled image is left out because it covers only a part of its rectangle on purpose.
        if (image->Type() != ImageType::Filled) EXPECT_TRUE(IsNear(all.Size, test.Size)) << "without gaps";
    }
}

TEST(RawImage, RepeatsOutsideOfItsPicture) {
    InterfaceWorld world;
    const Ref<RawImage> image = world.Add<RawImage>(*world.Root, {100, 100});
    EXPECT_TRUE(world.Root->Picture().Quads.empty());
    image->SetTexture(Texture::White());
    // Whole repeats have to be dropped before the corners are computed, or a float this large
    // would have no digits left for the fraction. Sideways nothing remains, and upwards -0.5
    // becomes 0.5. The picture's edge then falls in the middle of the rectangle, which splits it
    // into two quads that meet at height 0.
    image->SetUvRect({{1e7f + 1, -0.5f}, {1, 1}});  // scrolled for a long time
    const std::vector<Quad>& quads = world.Root->Picture().Quads;
    ASSERT_EQ(quads.size(), 2u);
    EXPECT_TRUE(IsNear(quads[0].Uv.Min, {0, 0.5f}));
    EXPECT_TRUE(IsNear(quads[0].Corners[1], {-50, 0}));
    EXPECT_TRUE(IsNear(quads[1].Uv.Min, {0, 0}));
}

TEST(RectClip, CutsByTheIntersectionOfAllClipsAbove) {
    InterfaceWorld world;
    const Ref<RectClip> outer = world.Add<RectClip>(*world.Root, {100, 100});
    // Moved by 50, it spans 0 to 100 sideways while the outer clip ends at 50. What they share is
    // 0 to 50, with the full height of 100.
    const Ref<RectClip> inner = world.Add<RectClip>(*outer, {100, 100}, {50, 0});
    const Ref<Image> image = world.Add<Image>(*inner, {500, 10});
    image->SetSprite(MakeFrame());
    ASSERT_EQ(world.Root->Picture().Quads.size(), 1u);
    const std::optional<Rect> clip = world.Root->Picture().Quads[0].Clip;
    ASSERT_TRUE(clip);
    EXPECT_TRUE(IsNear(clip->Min, {0, -50}));
    EXPECT_TRUE(IsNear(clip->Size, {50, 100}));
    // The image is 10 high and now lies between 195 and 205, above the clip's upper edge at 50, so
    // its quad is dropped and not merely clipped.
    RectOf(*image)->SetAnchoredPosition({0, 200});
    EXPECT_TRUE(world.Root->Picture().Quads.empty()) << "nothing of it can be seen";
}

TEST(Graphic, SharesItsMaterialUntilItWantsItsOwn) {
    InterfaceWorld world;
    const auto material = New<Material>();
    const Ref<Image> a = world.Add<Image>(*world.Root, {10, 10});
    const Ref<Image> b = world.Add<Image>(*world.Root, {10, 10});
    // Without a material there is nothing to copy, and the result is empty.
    EXPECT_FALSE(a->OwnMaterial());
    a->SetMaterial(material);
    b->SetMaterial(material);
    // The first call makes a copy and puts it in the place of the shared material, later calls
    // return the same one. The other image keeps the shared one.
    const Ptr<Material> own = a->OwnMaterial();
    EXPECT_NE(own, material);
    EXPECT_EQ(a->OwnMaterial(), own);
    EXPECT_EQ(a->Material(), own);
    EXPECT_EQ(b->Material(), material);
    // Setting a material gives up the copy, so the next call has to make a new one instead of
    // returning changes made to the old.
    a->SetMaterial(material);
    EXPECT_EQ(a->Material(), material);
    EXPECT_NE(a->OwnMaterial(), own);
}

TEST(Graphic, SharesTheCopyThatIsDrawnOverTheScene) {
    InterfaceWorld world;
    const auto material = New<Material>();
    const Ref<Label> a = world.Add<Label>(*world.Root, {10, 10});
    const Ref<Label> b = world.Add<Label>(*world.Root, {10, 10});
    a->SetFontMaterial(material);
    b->SetFontMaterial(material);
    a->IgnoreDepth();
    b->IgnoreDepth();
    // Both labels get one and the same copy, because they started from the same material. The
    // original must stay as it was, since others may draw with it in the scene.
    EXPECT_EQ(a->FontMaterial(), b->FontMaterial());
    EXPECT_TRUE(a->FontMaterial()->IgnoreDepth());
    EXPECT_FALSE(material->IgnoreDepth());
}

TEST(Effects, LieOnTheGraphicBesideThem) {
    AssetStore::Current().AddRoot("content");
    InterfaceWorld world;
    const Ref<Image> image = world.Add<Image>(*world.Root, {10, 10}, {100, 0});
    image->SetSprite(MakeFrame());
    image->SetAlpha(0.5f);
    const Ref<GraphicEffect> effect = image->Owner().Add<GraphicEffect>();
    effect->SetTone(Tone::Grey);
    ASSERT_TRUE(effect->MaterialInUse());
    // The effect hands its material to the quads of the image on the same object. Disabled, it
    // leaves the image with none, as before.
    EXPECT_EQ(world.Root->Picture().Quads[0].Material, effect->MaterialInUse());
    effect->SetEnabled(false);
    EXPECT_FALSE(world.Root->Picture().Quads[0].Material);

    const Ref<ShadowEffect> shadow = image->Owner().Add<ShadowEffect>();
    shadow->SetColor({0, 0, 0, 0.5f});
    shadow->SetOffset({3, -4});
    const std::vector<Quad>& quads = world.Root->Picture().Quads;
    // The shadow repeats the image's quad and puts it first, so the picture covers it. Its opacity
    // is multiplied by the image's: 0.5 * 0.5 = 0.25.
    ASSERT_EQ(quads.size(), 2u);
    EXPECT_EQ(quads[0].Tint, (Color{0, 0, 0, 0.25f})) << "behind the picture, and as transparent";
    EXPECT_TRUE(IsNear(quads[0].Corners[0] - quads[1].Corners[0], {3, -4}));
}
