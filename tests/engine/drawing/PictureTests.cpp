/*
 * Draws small scenes through the real graphics path and judges the pixels. Each test owns a
 * Studio, adds cubes or other objects to it, and either asks for the colour seen at a point of the
 * world or takes whole pictures and compares them. A change is usually checked against a picture
 * or colour taken before it in the same test. Global state such as shader globals, log listeners
 * and window or render size reaches beyond a scene, so the tests that touch it put it back
 * themselves.
 */
#include "DemoScene.h"
#include "Studio.h"
#include "engine/data/Files.h"
#include "engine/drawing/DissolveQuad.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/FrameStats.h"
#include "engine/drawing/HighlightEffect.h"
#include "engine/drawing/Light.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/PostVolume.h"
#include "engine/drawing/QuadBatch.h"
#include "engine/drawing/Quality.h"
#include "engine/drawing/RenderSettings.h"
#include "engine/drawing/Shader.h"
#include "engine/drawing/ShaderGlobals.h"
#include "engine/drawing/ShaderVariants.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/screen/Screen.h"
#include "engine/screen/Window.h"

#include <cstdlib>
#include <epoxy/gl.h>

namespace engine {

namespace {

// Compares the worst of red, green and blue and leaves out alpha, so tests that care about opacity
// check it separately.
MATCHER_P2(IsNear, color, tolerance, "") {
    const float worst = std::max({std::abs(arg.R - color.R), std::abs(arg.G - color.G), std::abs(arg.B - color.B)});
    *result_listener << "which is " << arg.HexRgba() << " instead of " << color.HexRgba();
    return worst <= tolerance;
}

constexpr Color Red{1, 0, 0, 1}, Green{0, 1, 0, 1}, Blue{0, 0, 1, 1};

/// Largest difference of any channel of any pixel.
int Difference(const Ptr<Texture>& a, const Ptr<Texture>& b) {
    const std::vector<std::byte> left = a->ReadPixels();
    const std::vector<std::byte> right = b->ReadPixels();
    // Pictures of different sizes count as fully different, while the loop stays within the
    // shorter one.
    int worst = left.size() == right.size() ? 0 : 255;
    for (size_t i = 0; i < left.size() && i < right.size(); ++i) {
        worst = std::max(worst, std::abs(std::to_integer<int>(left[i]) - std::to_integer<int>(right[i])));
    }
    return worst;
}

}  // namespace

TEST(Pictures, NearThingsHideFarOnesFromTheFrontOnly) {
    Studio studio;
    studio.AddCube({0, 0, 8}, Green, 6);
    // The green cube is 6 wide and starts at z = 5, so it surrounds the red one in the picture. It
    // is added first, which shows that depth decides and not the order of adding.
    studio.AddCube({0, 0, 4}, Red);
    EXPECT_THAT(studio.At({0, 0, 4}), IsNear(Red, 0.01f));
    EXPECT_THAT(studio.At({1.2f, 0, 5}), IsNear(Green, 0.01f));
    EXPECT_THAT(studio.At({6, 0, 5}), IsNear(Color::Black, 0.01f));
    // Mirrored, it still shows its outside.
    const auto mirrored = studio.AddCube({0, 0, 3}, Blue);
    mirrored->Owner().Transform().SetLocalScale({-1, 1, 1});
    EXPECT_THAT(studio.At({0, 0, 3}), IsNear(Blue, 0.01f));
}

TEST(Pictures, AnObjectsOwnValuesChangeOnlyIt) {
    Studio studio;
    const Ptr<Material> material = Studio::MakeMaterial("Unlit");
    material->SetColor("_Color", Green);
    const auto left = studio.AddCube({-1, 0, 4}, material);
    const auto right = studio.AddCube({1, 0, 4}, material);
    PropertyBlock block;
    // The colour is kept for each object, so the two cubes may share a draw call and still differ.
    // The material itself must stay green.
    block.SetColor("_Color", Red);
    left->SetBlock(block);
    EXPECT_THAT(studio.At({-1, 0, 4}), IsNear(Red, 0.01f));
    EXPECT_THAT(studio.At({1, 0, 4}), IsNear(Green, 0.01f));
    EXPECT_EQ(material->GetColor("_Color"), Green);

    // A block with a value that isn't kept for each object: the two are no longer drawn together.
    PropertyBlock picture;
    // A single pixel with green at 128 of 255. Multiplied with the material's green it gives 0.5,
    // while the left cube must keep its red from the first block.
    picture.SetTexture("_MainTex", Texture::Make({}, {std::byte{0}, std::byte{128}, std::byte{0}, std::byte{255}}));
    right->SetBlock(picture, 0);
    EXPECT_THAT(studio.At({1, 0, 4}), IsNear(Color(0, 0.5f, 0, 1), 0.01f));
    EXPECT_THAT(studio.At({-1, 0, 4}), IsNear(Red, 0.01f));
}

TEST(Pictures, AHitFlashCoversItsShare) {
    Studio studio;
    const auto cube = studio.AddCube({0, 0, 4}, Studio::MakeMaterial("Lit"));
    PropertyBlock block;
    block.SetFloat("_LightInfluence", 0);
    block.SetColor("_BlendColor", Color::White);
    block.SetFloat("_Blend", 0.5f);
    cube->SetBlock(block);
    // The scene has no light, so the cube itself is black. Half of the white flash over it gives
    // 0.5 * 1 + 0.5 * 0.
    EXPECT_THAT(studio.At({0, 0, 4}), IsNear(Color(0.5f, 0.5f, 0.5f, 1), 0.01f));
}

TEST(Pictures, FogGrowsFromStartToEnd) {
    Studio studio;
    RenderSettings& settings = RenderSettings::Current();
    settings.Fog = true;
    settings.FogColor = Blue;
    settings.FogEnd = 300;
    settings.FogOffset = 20;
    // The offset moves the whole range away from the camera: it begins at 20 and ends at 320. At
    // 170 that gives 150 / 300 = 0.5, and at 319 it is 0.997, within the tolerance of 1.
    for (const auto& [distance, share] : {std::pair(19.0f, 0.0f), {170, 0.5f}, {319, 1}, {400, 1}}) {
        const auto wall =
            studio.AddCube({0, 0, distance + distance / 2}, Red, distance);  // its front side is that far away
        EXPECT_THAT(studio.At({0, 0, distance}), IsNear(Lerp(Red, Blue, share), 0.02f)) << distance;
        // Walls get further away from case to case, so one left standing would hide the next.
        DestroyNow(wall->Owner());
    }
}

TEST(Pictures, TheSunWarmsAndItsShadowIsSoft) {
    Studio studio;
    studio.AddCube({0, -6, 8}, Color::White, 10, "Lit");                      // the ground, up to -1
    const auto block = studio.AddCube({0, 0.5f, 6}, Color::White, 1, "Lit");  // floats above it
    const auto sun = studio.World.Spawn<Light>("Sun");
    sun->Owner().Transform().SetEulerAngles({90, 0, 0});  // straight down
    sun->SetColor({1, 0.5f, 0.25f, 1});
    studio.View->SetBackground({0.2f, 0.2f, 0.3f, 1});
    // The block covers x from -0.5 to 0.5 and the sun shines straight down, so this point is lit,
    // while the one below the block's middle lies in shadow.
    const Color lit = studio.At({2.5f, -1, 6});
    const Color shaded = studio.At({0, -1, 6});
    EXPECT_GT(lit.R, shaded.R + 0.3f);
    EXPECT_GT(lit.R, lit.B);
    // The sun has four times as much red as blue, so more blue than red in the shadow means that
    // the remaining light there isn't the sun's.
    EXPECT_GT(shaded.B, shaded.R);
    block->SetCastShadows(false);
    EXPECT_THAT(studio.At({0, -1, 6}), IsNear(lit, 0.02f));
    // Casting is switched on again first, so that the strength alone has to remove the shadow in
    // the next check.
    block->SetCastShadows(true);
    sun->SetShadowStrength(0);
    EXPECT_THAT(studio.At({0, -1, 6}), IsNear(lit, 0.02f));
}

TEST(Pictures, SpritesAreHalfSeenThroughAtHalfOpacity) {
    Studio studio;
    studio.AddCube({0, 0, 8}, Red, 4);
    const auto sprite = studio.World.Spawn<SpriteRenderer>("Sprite");
    sprite->Owner().Transform().SetPosition({0, 0, 4});
    sprite->SetSprite(MakeSprite(Texture::White()));
    sprite->Owner().Transform().SetLocalScale(Vector3::One * 100);
    sprite->SetColor(Color::White.WithAlpha(0.5f));
    // Half white over red: red stays 1, green and blue become 0.5.
    EXPECT_THAT(studio.At({0, 0, 4}), IsNear(Color(1, 0.5f, 0.5f, 1), 0.01f));
    // A second one behind it, but drawn later.
    const auto later = studio.World.Spawn<SpriteRenderer>("Later");
    later->Owner().Transform().SetPosition({0, 0, 5});
    later->SetSprite(sprite->Sprite());
    later->Owner().Transform().SetLocalScale(Vector3::One * 100);
    later->SetColor(Blue);
    // Half white over blue gives this, so the further sprite is blended first although it was
    // spawned second.
    EXPECT_THAT(studio.At({0, 0, 4}), IsNear(Color(0.5f, 0.5f, 1, 1), 0.01f));
    // A higher order puts the further sprite on top. It is opaque, so only its blue is left; the
    // depth of the nearer sprite must not hold it back.
    later->SetSortingOrder(1);
    EXPECT_THAT(studio.At({0, 0, 4}), IsNear(Blue, 0.01f));
}

TEST(Pictures, ACameraFillsItsTextureAndLeavesTheScreenAlone) {
    Studio studio;
    studio.AddCube({0, 0, 4}, Red);
    const Ptr<Texture> before = studio.Picture();
    const auto texture = RenderTexture::Make({.Width = 60, .Height = 60, .Name = "Preview"});
    const auto preview = studio.World.Spawn<Camera>("Preview");
    preview->SetTarget(texture);
    preview->SetClear(ClearMode::SolidColor);
    preview->SetBackground(Color::Clear);
    preview->SetAllowHdr(false);
    // A disabled camera takes no part in the frame, so the texture stays clear until RenderNow
    // asks for a picture.
    preview->SetEnabled(false);
    studio.World.Frame();
    EXPECT_EQ(texture->PixelAt(30, 30), Color::Clear);
    preview->RenderNow();
    EXPECT_THAT(texture->PixelAt(30, 30), IsNear(Red, 0.01f));
    EXPECT_EQ(texture->PixelAt(30, 30).A, 1);
    // Outside the cube the clear background keeps an alpha of 0, which allows the preview to be
    // laid over something else.
    EXPECT_EQ(texture->PixelAt(2, 2).A, 0);
    EXPECT_EQ(Difference(before, studio.Picture()), 0);

    const auto copy = RenderTexture::Make({.Width = 20, .Height = 20});
    const Ptr<Material> tint = Studio::MakeMaterial("Interface");
    tint->SetColor("_Color", {0.5f, 1, 1, 1});
    DrawThrough(*texture, *copy, *tint);
    // The tint halves the red, and the empty corner has to stay transparent on the way through.
    EXPECT_THAT(copy->PixelAt(10, 10), IsNear(Color(0.5f, 0, 0, 1), 0.01f));
    EXPECT_EQ(copy->PixelAt(1, 1).A, 0);

    // Releasing twice must do no harm, and the next drawing into the texture has to create it
    // again; the copy proves that it was filled.
    texture->Release();
    texture->Release();
    preview->RenderNow();
    DrawThrough(*texture, *copy, *tint);
    EXPECT_THAT(copy->PixelAt(10, 10), IsNear(Color(0.5f, 0, 0, 1), 0.01f));
}

TEST(Pictures, TheInterfaceLiesOverTheSceneInPixels) {
    Studio studio;
    studio.AddCube({0, 0, 20}, Red, 30);
    const auto corner = [](QuadBatch& batch) {
        // The clip covers x from 10 to 29 and y from 10 to 109. The quad ends at 49, so green is
        // left from 10 to 29 across and from 10 to 49 up.
        batch.SetClip(Rect{{10, 10}, {20, 100}});
        batch.Add(*Texture::White(), {{0, 0}, {50, 50}}, {{0, 0}, {1, 1}}, Green);
        // The clip has to be lifted before the second quad, which is moved to x = 100 and would
        // otherwise be cut away entirely.
        batch.SetClip({});
        batch.SetPlace(Matrix4::From({100, 0, 0}, Quaternion::Identity));
        batch.Add(*Texture::White(), {{0, 0}, {10, 10}}, {{0, 0}, {1, 1}}, Blue.WithAlpha(0.5f));
    };
    Drawing::OnDrawOverlay.Add(Bind(studio.View.Get(), corner));
    const Ptr<Texture> picture = studio.Picture();
    struct Case {
        int X, Y;
        Color Expected;
    };
    // Each pair of neighbouring points lies just inside and just outside an edge, so an error of a
    // single pixel shows.
    for (const Case& at : {Case{9, 20, Red},
                           {10, 10, Green},
                           {29, 49, Green},
                           {30, 20, Red},
                           {15, 50, Red},
                           {15, 9, Red},
                           {100, 0, {0.5f, 0, 0.5f, 1}},
                           {109, 9, {0.5f, 0, 0.5f, 1}},
                           {110, 5, Red}}) {
        EXPECT_THAT(picture->PixelAt(at.X, at.Y), IsNear(at.Expected, 0.01f)) << at.X << ", " << at.Y;
    }
}

TEST(Pictures, TheInterfaceFillsTheWindowAlsoOverACoveredScene) {
    Studio studio;
    Drawing::IsSceneCovered = true;
    studio.World.Frame();
    Drawing::DrawFrame();
    // The flag is static and would keep later tests from drawing their scenes.
    Drawing::IsSceneCovered = false;
    std::array<int, 4> area{};
    glGetIntegerv(GL_VIEWPORT, area.data());
    // Reads what the last drawing left behind: even without the scene, the viewport must span the
    // whole window.
    EXPECT_THAT(area, testing::ElementsAre(0, 0, Studio::Size.X, Studio::Size.Y));
}

TEST(Pictures, TexturesCanBeChangedInPart) {
    Studio studio;
    const Ptr<Texture> atlas =
        Texture::Make({.Width = 4, .Height = 2, .Format = TextureFormat::Coverage, .Filter = TextureFilter::Nearest});
    Drawing::OnDrawOverlay.Add(Bind(
        studio.View.Get(), [&](QuadBatch& batch) { batch.Add(*atlas, {{0, 0}, {40, 20}}, {{0, 0}, {1, 1}}, Green); }));
    // Each of the 4 by 2 pixels of the atlas is drawn 10 by 10 large, so pixel (2, 1) covers x
    // from 20 to 29 and y from 10 to 19. It starts empty.
    EXPECT_THAT(studio.Picture()->PixelAt(25, 15), IsNear(Color::Black, 0));
    atlas->Update(2, 1, 1, 1, std::array{std::byte{255}});
    // Starting at 3 with a width of 2 passes the atlas width of 4. The whole update is dropped and
    // not shortened, which the check at (35, 15) proves.
    atlas->Update(3, 1, 2, 1, std::array{std::byte{255}, std::byte{255}});  // reaches outside: refused
    const Ptr<Texture> picture = studio.Picture();
    EXPECT_THAT(picture->PixelAt(25, 15), IsNear(Green, 0.01f));
    EXPECT_THAT(picture->PixelAt(25, 5), IsNear(Color::Black, 0.01f));
    EXPECT_THAT(picture->PixelAt(35, 15), IsNear(Color::Black, 0.01f));
}

TEST(Pictures, CompiledShadersOutlastTheWindowAndUselessOnesTheDriver) {
    Studio studio;
    const std::filesystem::path cache = Files::CacheFolder() / "shaders";
    const std::string text =
        "#ifdef VERTEX\nvoid main() { Finish(ToWorld(a_Position)); }\n#endif\n"
        "#ifdef FRAGMENT\nvoid main() { o_Color = vec4(0.0, 1.0, 0.0, 1.0); }\n#endif\n";
    const auto showsGreen = [&] {
        // A new shader with the same text each time, so a second call can find the compiled result
        // in the cache. The cube goes afterwards, since it would otherwise still show green when a
        // later shader fails.
        const auto cube = studio.AddCube({0, 0, 4}, Material::Make(Shader::FromText("Green", text)));
        const Color color = studio.At({0, 0, 4});
        DestroyNow(cube->Owner());
        return color == Green;
    };
    const auto files = [&] {
        std::vector<std::filesystem::path> found;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(cache)) {
            if (entry.is_regular_file()) found.push_back(entry.path());
        }
        return found;
    };
    EXPECT_TRUE(showsGreen());
    const size_t count = files().size();
    EXPECT_GT(count, 0u);
    EXPECT_TRUE(showsGreen());  // from the cache
    // An unchanged number of files shows that the second shader didn't store a further entry.
    EXPECT_EQ(files().size(), count);
    // With all cached files ruined, the shader has to be compiled from its text again instead of
    // failing.
    for (const std::filesystem::path& file : files()) Files::Write(file, "damaged by something");
    EXPECT_TRUE(showsGreen());
}

TEST(Pictures, ThePlanetHasHolesWhereCubesCutIt) {
    Studio studio;
    const Ptr<Material> bake = Studio::MakeMaterial("PlanetMask");
    // From the planet into the cube: it stands where the planet is nearest to the camera, a bit to the left.
    const Vector3 cut = Vector3{-0.5f, 0, -0.866f} * 2;
    // The matrix is inverted because the shader needs to go from the planet's space into the
    // cube's, where it can test for being inside.
    bake->SetMatrices("_CubeMatrices", {Matrix4::From(cut, Quaternion::Identity, Vector3::One * 0.8f).Inverse()});
    bake->SetInt("_CubeCount", 1);
    bake->SetFloat("_MeshRadius", 2);
    const auto mask = RenderTexture::Make({.Width = 256, .Height = 128, .Format = TextureFormat::R8});
    DrawThrough(*Texture::White(), *mask, *bake);

    const auto planet = studio.AddCube({0, 0, 6}, Green, 4, "Planet");
    planet->SetMesh(Mesh::Make(BuildSolids({{.Shape = SolidKind::Sphere, .Size = Vector3::One * 4, .Sides = 32}})));
    studio.View->SetBackground(Red);
    ShaderGlobals::SetTexture("_CutCoverage", mask);
    ShaderGlobals::SetVector("_PlanetCenterWS", {0, 0, 6, 0});
    const Vector3 hole = Vector3{0, 0, 6} + cut;
    const Vector3 beside{0.8f, 0, 4.2f};
    // Mask and centre are already set but the radius is not, so the planet is still whole. Setting
    // the radius is then the one change that opens the hole.
    const Color closed = studio.At(hole);
    const Color solid = studio.At(beside);
    ShaderGlobals::SetFloat("_PlanetRadiusWS", 2);
    EXPECT_NE(studio.At(hole), closed);
    EXPECT_EQ(studio.At(beside), solid);
    // Shader globals outlast the scene, and later pictures would otherwise see this planet's mask.
    ShaderGlobals::Values().Clear();
}

TEST(Pictures, AllShippedShadersCompile) {
    Studio studio;
    std::string errors;
    // Collects each logged line without looking at its kind, so the shaders must compile without
    // any message at all.
    const Delegate<void(const LogLine&)> listener =
        Bind(studio.View.Get(), [&](const LogLine& line) { errors += line.Text + "\n"; });
    Log::OnLine.Add(listener);
    const Ptr<ShaderVariants> variants = Assets::Load<ShaderVariants>("Shaders/Variants");
    ASSERT_TRUE(variants);
    // All the work happens in the condition: each call compiles up to ten and returns false when
    // none are left.
    while (variants->WarmUpNext(10)) {
    }
    EXPECT_EQ(errors, "");
    Log::OnLine.Remove(listener);
}

TEST(Pictures, AFaultyShaderIsToldOnceAndCantBeOverlooked) {
    Studio studio;
    int errors = 0;
    // The listener refers to the local counter, so it has to be removed before the test ends.
    const Delegate<void(const LogLine&)> listener = Bind(studio.View.Get(), [&] { ++errors; });
    Log::OnLine.Add(listener);
    studio.AddCube({0, 0, 4}, Material::Make(Shader::FromText(
                                  "Faulty",
                                  "#ifdef VERTEX\nvoid main() { Finish(ToWorld(a_Position)); }\n#endif\n"
                                  "#ifdef FRAGMENT\nvoid main() { o_Color = nonsense; }\n#endif\n")));
    // A shader that can't be compiled is replaced by magenta, which no scene here uses otherwise.
    EXPECT_THAT(studio.At({0, 0, 4}), IsNear(Color(1, 0, 1, 1), 0.01f));
    studio.World.Frame();
    // The cube was drawn for the picture and again in the extra frame, but the message must come a
    // single time.
    EXPECT_EQ(errors, 1);
    Log::OnLine.Remove(listener);
}

TEST(Pictures, ASmallerSceneKeepsItsPlacesOnTheScreen) {
    Studio studio;
    studio.AddCube({1, 0.5f, 4}, Red);
    // The scene is now drawn at half size and stretched to the window. The cube ends at y = 1, so
    // the two points tell whether place and height still fit.
    Screen::Current()->SetRenderSize(Studio::Size.X / 2, Studio::Size.Y / 2);
    EXPECT_THAT(studio.At({1, 0.5f, 4}), IsNear(Red, 0.01f));
    EXPECT_THAT(studio.At({1, 1.5f, 4}), IsNear(Color::Black, 0.01f));
    Screen::Current()->SetRenderSize(Studio::Size.X, Studio::Size.Y);
}

TEST(Pictures, WhatIsHiddenShowsThroughItsCoverOnce) {
    Studio studio;
    const auto hero = studio.AddCube({0, 0, 4}, Red);
    studio.AddCube({0.1f, 0, 4.6f}, Red, 0.4f)->Owner().SetParent(Ref<SceneObject>(hero->Owner()), KeepWorld::Yes);
    const auto cover = studio.AddCube({-1, 0, 2}, Green, 1.6f);  // over her left half
    const auto effect = hero->Owner().Add<HighlightEffect>();
    effect->SetGlow(0);
    effect->SetOverlay(0.5f);
    effect->SetOverlayColor(Blue);
    effect->SetVisibility(GlowVisibility::Hidden);
    effect->SetHighlighted(true);
    // One layer of half blue over green gives (0, 0.5, 0.5). Blending it twice would give (0,
    // 0.25, 0.75).
    EXPECT_THAT(studio.At({-0.4f, 0, 3.5f}), IsNear(Color(0, 0.5f, 0.5f, 1), 0.01f));
    EXPECT_THAT(studio.At({0.3f, 0, 3.5f}), IsNear(Red, 0.01f));  // her own front hides nothing

    // A quarter of her is covered, which is enough or not.
    effect->SetCoveredShare(0.8f);
    EXPECT_THAT(studio.At({-0.4f, 0, 3.5f}), IsNear(Green, 0.01f));
    effect->SetCoveredShare(0.1f);
    studio.World.Step(0.3f);  // it fades in
    EXPECT_THAT(studio.At({-0.4f, 0, 3.5f}), IsNear(Color(0, 0.5f, 0.5f, 1), 0.01f));

    // Friends stay themselves: it doesn't show through them, but through all else.
    studio.AddCube({1.5f, 0, 4}, Red)->Owner().Add<HighlightEffect>()->SetHidesOthers(true);
    EXPECT_THAT(studio.At({-0.4f, 0, 3.5f}), IsNear(Color(0, 0.5f, 0.5f, 1), 0.01f));
    // The cover now counts as one that hides others, so its plain green returns. The same setting
    // on the cube beside her changed nothing, as that one doesn't stand in front.
    cover->Owner().Add<HighlightEffect>()->SetHidesOthers(true);
    EXPECT_THAT(studio.At({-0.4f, 0, 3.5f}), IsNear(Green, 0.01f));
}

TEST(Pictures, HighlightsShowOnlyWithAStrength) {
    Studio studio;
    const auto cube = studio.AddCube({0, 0, 4}, Red);
    const Ptr<Texture> plain = studio.Picture();
    const auto effect = cube->Owner().Add<HighlightEffect>();
    effect->SetGlowColor(Green);
    effect->SetGlowWidth(8);
    // Colour and width alone must leave the picture untouched to the last bit until the effect is
    // highlighted.
    EXPECT_EQ(Difference(plain, studio.Picture()), 0);
    effect->SetHighlighted(true);
    // A point just right of the cube, whose front ends at x = 0.5, so the green there can come
    // from the glow alone.
    const Color beside = studio.At({0.56f, 0, 3.5f});
    EXPECT_GT(beside.G, 0.3f);
    EXPECT_THAT(studio.At({0, 0, 4}), IsNear(Red, 0.01f));

    effect->SetOverlay(0.5f);
    effect->SetOverlayColor(Blue);
    EXPECT_THAT(studio.At({0, 0, 4}), IsNear(Color(0.5f, 0, 0.5f, 1), 0.01f));
    effect->SetOverlay(0);
    effect->SetGlow(0);
    EXPECT_EQ(Difference(plain, studio.Picture()), 0);

    // A part below that goes leaves the rest alone.
    const auto below = studio.AddCube({0, 0.2f, 4}, Red, 0.3f);
    below->Owner().SetParent(Ref<SceneObject>(cube->Owner()), KeepWorld::Yes);
    // The part was added after the effect, so the effect has to take it in before the test can
    // destroy it under its hands.
    effect->Refresh();
    studio.World.Frame();
    DestroyNow(below->Owner());
    effect->SetGlow(1);
    // The glow must be exactly as before the part came and went, so the destroyed one may neither
    // be drawn nor disturb the rest.
    EXPECT_EQ(studio.At({0.56f, 0, 3.5f}), beside);

    // Behind a wall only what glows through objects is seen.
    studio.AddCube({0, 0, 1.5f}, Color::Black, 1.8f);
    EXPECT_LT(studio.At({0.56f, 0, 3.5f}).G, 0.05f);
    effect->SetVisibility(GlowVisibility::ThroughObjects);
    EXPECT_GT(studio.At({0.56f, 0, 3.5f}).G, 0.3f);
}

TEST(Pictures, ADissolveQuadCutsWhatItNames) {
    Studio studio;
    const auto cut = studio.AddCube({0, 0, 4}, Green, 2, "Lit");
    // Full blending towards green makes the lit cube plain green, although the scene has no light.
    cut->SharedMaterials()[0]->SetColor("_BlendColor", Green);
    cut->SharedMaterials()[0]->SetFloat("_Blend", 1);
    const auto quad = studio.World.Spawn<DissolveQuad>("Quad");
    quad->Owner().Transform().SetPosition({0.2f, 0, 4});
    quad->Owner().Transform().SetEulerAngles({0, 90, 0});  // faces right
    EXPECT_THAT(studio.At({0.5f, 0, 3}), IsNear(Green, 0.01f));
    // The quad already stood in the cube without effect; naming the renderer starts the cut. It
    // faces right from x = 0.2, so what lies on that side vanishes, such as 0.5, and -0.5 stays.
    quad->SetRenderers({cut});
    EXPECT_THAT(studio.At({0.5f, 0, 3}), IsNear(Color::Black, 0.01f));
    EXPECT_THAT(studio.At({-0.5f, 0, 3}), IsNear(Green, 0.01f));
}

TEST(Pictures, EffectsAreReadWhenTheCameraDraws) {
    Studio studio;
    studio.View->SetDepthTexture(true);
    studio.View->SetBackground({0.5f, 0.5f, 0.5f, 1});
    studio.AddCube({0, -6, 8}, Color::White, 10, "Lit");
    studio.AddCube({0, -0.5f, 5}, Color{2, 2, 2, 1}, 1);  // brighter than white
    const Ptr<Texture> plain = studio.Picture();
    const auto layer = studio.View->Owner().Add<PostLayer>();
    const auto volume = studio.World.Spawn<PostVolume>("Effects");
    const auto occlusion = New<AmbientOcclusion>();
    const auto bloom = New<Bloom>();
    const auto vignette = New<Vignette>();
    // All three start inactive, so layer and volume alone must not change the picture. The later
    // checks then switch on one at a time.
    for (const Ptr<PostEffect>& effect : std::initializer_list<Ptr<PostEffect>>{occlusion, bloom, vignette}) {
        effect->SetActive(false);
        volume->Add(effect);
    }
    EXPECT_EQ(Difference(plain, studio.Picture()), 0);
    // Checks an effect both ways: it must change the picture by more than rounding would, and
    // switching off the layer must bring back the plain picture exactly. Layer and effect are
    // reset for the next call.
    const auto showsAlone = [&](PostEffect& effect) {
        effect.SetActive(true);
        const bool isDifferent = Difference(plain, studio.Picture()) > 2;
        layer->SetEnabled(false);
        const bool isOff = Difference(plain, studio.Picture()) == 0;
        layer->SetEnabled(true);
        effect.SetActive(false);
        return isDifferent && isOff;
    };
    EXPECT_TRUE(showsAlone(*occlusion));
    EXPECT_TRUE(showsAlone(*bloom));
    EXPECT_TRUE(showsAlone(*vignette));
    // Each needs something of the camera.
    studio.View->SetAllowHdr(false);
    studio.View->SetDepthTexture(false);
    // A new reference is needed, because these camera settings may change the picture by
    // themselves. Bloom then lacks the brightness above white and occlusion the depth, so both
    // must do nothing.
    const Ptr<Texture> narrow = studio.Picture();
    occlusion->SetActive(true);
    bloom->SetActive(true);
    EXPECT_EQ(Difference(narrow, studio.Picture()), 0);
}

TEST(Pictures, StatisticsCountWhatIsDrawn) {
    Studio studio;
    studio.World.Frame();
    // Whatever an empty frame already draws is measured first, so the checks count just what the
    // test adds.
    const FrameStats empty = FrameStats::Last();
    const auto quad = studio.AddCube({0, 0, 4}, Red);
    quad->SetMesh(
        Mesh::Make({.Positions = {{0, 0, 0}, {0, 1, 0}, {1, 1, 0}, {1, 0, 0}}, .Indices = {0, 1, 2, 0, 2, 3}}));
    studio.World.Frame();
    EXPECT_EQ(FrameStats::Last().DrawCalls, empty.DrawCalls + 1);
    EXPECT_EQ(FrameStats::Last().Triangles, empty.Triangles + 2);
    EXPECT_GT(FrameStats::Last().CpuMs, 0);
    for (int i = 0; i < 20; ++i) {
        const auto other = studio.AddCube({0, 0, 5}, quad->SharedMaterials()[0]);
        other->SetMesh(quad->Mesh());
    }
    studio.World.Frame();
    EXPECT_EQ(FrameStats::Last().DrawCalls, empty.DrawCalls + 1);
    // The 20 further quads share mesh and material and fit into the same call, but their triangles
    // count: 21 * 2 = 42.
    EXPECT_EQ(FrameStats::Last().Triangles, empty.Triangles + 42);
}

/// Set CINDERHOLD_PICTURES to a folder to look at the demo scene there, in full size.
TEST(Pictures, Demo) {
    const char* folder = std::getenv("CINDERHOLD_PICTURES");
    Studio studio;
    // The demo scene brings its own main camera, so the studio's must not draw as well.
    studio.View->SetEnabled(false);
    if (folder) Window::Current()->SetSize({1920, 1080});
    const Quality quality({{.Name = "High", .Msaa = folder ? 4 : 0}});
    const DemoScene demo;
    const Ptr<Texture> picture = studio.Picture();
    if (folder) EXPECT_TRUE(Drawing::SaveScreenshot(std::filesystem::path(folder) / "demo.png"));
    // The 46 + 16 + 130 scattered props, four placed ones, the ground and six parts of the figure
    // make 203. This is checked without a folder too, so a loss of batching shows in ordinary
    // runs.
    EXPECT_LT(FrameStats::Last().DrawCalls, 40);  // of more than 200 things
    Window::Current()->SetSize(Studio::Size);
}

}  // namespace engine
