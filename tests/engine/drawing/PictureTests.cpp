#include "DemoScene.h"
#include "engine/assets/AssetStore.h"
#include "engine/drawing/Drawing.h"
#include "engine/screen/Screen.h"
#include "engine/screen/Window.h"
#include "support/TestWorld.h"

#include <gtest/gtest.h>

namespace engine {

TEST(Pictures, Demo) {
    AssetStore::Current().AddRoot("content");
    Screen screen;
    Window window(screen, {.Title = "Test"});
    TestWorld world;
    DemoScene scene;
    world.Frame();
    EXPECT_TRUE(Drawing::SaveScreenshot("/tmp/demo.png"));
}

}  // namespace engine
