/*
 * Checks that focus and pause are merged into one status, which tells its listeners when the
 * merged value changes.
 */
#include "engine/objects/Lifecycle.h"
#include "game/device/IAppStatusService.h"
#include "support/TestGame.h"

namespace game {
namespace {

TEST(AppStatus, TellsOnlyChangesOfFocusAndPauseTogether) {
    TestGame game;
    auto& status = game.Get<IAppStatusService>();
    std::string log;
    status.OnFocus.Add(Bind([&] { log += "+"; }));
    status.OnUnfocus.Add(Bind([&] { log += "-"; }));
    EXPECT_TRUE(status.IsFocus());
    Lifecycle::TellFocus(true);
    Lifecycle::TellFocus(true);
    EXPECT_EQ(log, "+");
    Lifecycle::TellPause(true);
    // The pause has already told the loss, so neither losing nor regaining focus adds anything
    // until it ends.
    Lifecycle::TellFocus(false);
    Lifecycle::TellFocus(true);
    EXPECT_EQ(log, "+-");
    game.Enter("Next", [](Scene&) {});
    Lifecycle::TellPause(false);
    EXPECT_EQ(log, "+-+");
}

}  // namespace
}  // namespace game
