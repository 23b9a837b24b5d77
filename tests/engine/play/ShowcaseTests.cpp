/*
 * Loads one scene, then draws it in a single window at three sizes and reads each picture back to
 * compare its width with the window's. The content roots are added first, because the scene is
 * looked up by its name alone. The scene is loaded once and stays while the window changes around
 * it.
 */
#include "engine/assets/AssetStore.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Texture.h"
#include "engine/input/Input.h"
#include "engine/interface/controls/Slider.h"
#include "engine/scene/LayerTable.h"
#include "engine/screen/Screen.h"
#include "engine/screen/Window.h"
#include "support/TestWorld.h"

namespace engine {

/// Every kind of widget, material, icon and script in one scene (tests/content/Scenes/Showcase.json). To look at it:
///     CINDERHOLD_PICTURES=/tmp build/debug/tests/test_engine_play --gtest_filter=Showcase*
TEST(Showcase, IsDrawnOnScreensOfEveryShape) {
    for (const char* root : {"content", "build/content", "tests/content"}) AssetStore::Current().AddRoot(root);
    LayerTable::Apply();
    const auto screen = New<Screen>();
    Window window(*screen, {.Title = "Showcase", .Size = {1920, 1080}});
    TestWorld world;
    const Ptr<SceneLoad> load = Scenes::LoadAsync("Showcase");
    load->Activate();
    world.Frame();
    ASSERT_TRUE(load->IsDone());
    // The height stays at 1080 while the width makes the shapes 16:9, 4:3 and 21:9.
    for (const Vector2Int size : {Vector2Int{1920, 1080}, Vector2Int{1440, 1080}, Vector2Int{2520, 1080}}) {
        window.SetSize(size);
        world.Frame();
        world.Frame();
        const Ptr<Texture> picture = Drawing::TakePicture();
        ASSERT_TRUE(picture);
        EXPECT_EQ(picture->Width(), size.X);
        // Pictures are saved only when the variable names a folder; the width in the name keeps
        // the three files apart.
        if (const char* folder = std::getenv("CINDERHOLD_PICTURES")) {
            const std::string name = "showcase-" + std::to_string(size.X) + ".png";
            EXPECT_TRUE(Drawing::SaveScreenshot(std::filesystem::path(folder) / name));
        }
    }
    EXPECT_FLOAT_EQ(Find<Slider>()->Value(), 0.62f);
}

}  // namespace engine
