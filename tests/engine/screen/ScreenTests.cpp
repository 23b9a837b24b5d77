/*
 * Sets window and render sizes on a bare screen, without a window, and counts how often it reports
 * a change. The count rises for a new window size, but not for a new render size or a repeated
 * size.
 */
#include "engine/screen/Screen.h"

namespace engine {

TEST(Screen, TheScenesSizeKeepsItsShareOfTheWindow) {
    const auto screen = New<Screen>();
    int changes = 0;
    screen->OnChanged.Add(Bind(screen.Get(), [&] { ++changes; }));
    screen->SetSize({2400, 1080});
    screen->SetRenderSize(1800, 810);
    EXPECT_EQ(screen->Size(), Vector2Int(2400, 1080));
    EXPECT_EQ(screen->RenderSize(), Vector2Int(1800, 810));
    EXPECT_EQ(changes, 1);
    // The share set above is 1800 / 2400 = 0.75, so 1200 x 540 gives 900 x 405.
    screen->SetSize({1200, 540});
    screen->SetSize({1200, 540});
    EXPECT_EQ(screen->RenderSize(), Vector2Int(900, 405));
    EXPECT_EQ(changes, 2);
    EXPECT_EQ(screen->SafeArea().Size, Vector2(1200, 540));
    EXPECT_EQ(screen->Orientation(), ScreenOrientation::Landscape);
    screen->SetSize({500, 900});
    EXPECT_EQ(screen->Orientation(), ScreenOrientation::Portrait);
}

}  // namespace engine
