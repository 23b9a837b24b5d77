/*
 * Checks the blurred picture of the game behind full-screen panels: when it appears and goes, how
 * large its texture is and which part of it shows. Both tests build the real camera and background
 * prefabs and steer them with the enter and exit events.
 */
#include "engine/drawing/Material.h"
#include "engine/drawing/RenderTexture.h"
#include "engine/screen/Screen.h"
#include "game/ui/UIEvents.h"
#include "game/ui/toolkit/FullscreenBackgroundHelper.h"
#include "support/TestGame.h"

namespace game {
namespace {

TEST(FullscreenBackground, IsASmallPictureOfTheGameThatBlursInAPause) {
    const Ptr<Screen> screen = New<Screen>();
    screen->SetSize({1080, 2400});
    TestGame world;
    world.UseContent();
    const Ref<SceneObject> cameras = world.Build(R"({"prefab": "@Cameras/SceneCameras"})");
    const auto background =
        world.Build(R"({"prefab": "@Interface/Backgrounds/Fullscreen"})")->Get<FullscreenBackgroundHelper>();
    const auto image = background->Owner().GetBelow<RawImage>(Inactive::Include);

    // The blur has to grow although game time stands still.
    Clock::SetTimeScale(0);
    EventHolder<UIEvents::FullscreenStateEnter>::CallEvent({});
    EXPECT_TRUE(image->Owner().IsActive());
    // The capture is scaled by 0.3125: 1080 x 2400 gives 337.5 x 750, rounded to 338 x 750. The
    // 1920 wide window below gives 600.
    EXPECT_EQ(image->Texture()->Width(), 338);
    EXPECT_EQ(image->Texture()->Height(), 750);
    // Taking the picture must not leave the main camera drawing into a texture.
    EXPECT_FALSE(Camera::Main()->Target());
    world.Step(0.5f);
    EXPECT_EQ(image->Material()->GetFloat("_BlurSize"), 3);
    screen->SetSize({1920, 1080});
    EXPECT_EQ(background->CaptureScreenshotTexture()->Width(), 600);
    EventHolder<UIEvents::FullscreenStateExit>::CallEvent({});
    // Leaving clears the blur at once, before any step; the image itself goes inactive later.
    EXPECT_EQ(image->Material()->GetFloat("_BlurSize"), 0);
    world.Step(1);
    EXPECT_FALSE(image->Owner().IsActive());

    // With no camera there is nothing to capture, so the event must leave the image inactive.
    Destroy(cameras);
    world.Frame();
    EventHolder<UIEvents::FullscreenStateEnter>::CallEvent({});
    EXPECT_FALSE(image->Owner().IsActive());
}

TEST(FullscreenBackground, ShowsItsMiddleOnceTheWindowHasAnotherShape) {
    const Ptr<Screen> screen = New<Screen>();
    screen->SetSize({1600, 800});
    TestGame world;
    world.UseContent();
    world.Build(R"({"prefab": "@Cameras/SceneCameras"})");
    const Ref<SceneObject> background = world.Build(R"({"prefab": "@Interface/Backgrounds/Fullscreen"})");
    const auto image = background->GetBelow<RawImage>(Inactive::Include);
    const auto show = [&](Vector2 size) {
        background->Get<RectTransform>()->SetSizeDelta(size);
        world.Frame();
        return image->UvRect();
    };
    show({1600, 800});
    EventHolder<UIEvents::FullscreenStateEnter>::CallEvent({});
    EXPECT_EQ(image->UvRect().Size, Vector2::One);
    // The picture was taken at 2:1. A 1:2 area shows a quarter of its width, 0.5 / 2, and a 4:1
    // area half of its height, 2 / 4, so nothing is stretched.
    EXPECT_EQ(show({400, 800}).Size, (Vector2{0.25f, 1}));
    EXPECT_EQ(show({1600, 400}).Size, (Vector2{1, 0.5f}));
}

}  // namespace
}  // namespace game
