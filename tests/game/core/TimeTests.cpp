/*
 * Checks how much time reaches the game from frames of known length. The fixture keeps the last
 * normal and late tick and the sum of the fixed steps, and the tests change pauses, focus or speed
 * between frames and read what arrived. The last test does without the fixture and looks at a
 * clock that must run on while the game is paused.
 */
#include "engine/objects/Lifecycle.h"
#include "engine/time/ClockControl.h"
#include "game/core/ITickService.h"
#include "game/core/PauseService.h"
#include "game/core/Ticks.h"
#include "game/publisher/StartupSyncedTimeProvider.h"
#include "support/TestGame.h"

namespace game {
namespace {

class GameTime : public testing::Test {
protected:
    GameTime() {
        auto& bus = Game.Get<IMessagingService>();
        bus.Subscribe<TickData>(Bind([&](const TickData& tick) { Tick = tick; }), SubscriptionType::Permanent);
        // Summed rather than kept, because one long frame is split into several fixed steps.
        bus.Subscribe<FixedTickData>(Bind([&](const FixedTickData& tick) { Steps += tick.Delta; }),
                                     SubscriptionType::Permanent);
        bus.Subscribe<LateTickData>(Bind([&](const LateTickData& tick) { LateTick = tick; }),
                                    SubscriptionType::Permanent);
    }

    // Declared before Pauses, which is fetched from it during initialisation.
    TestGame Game;
    PauseService& Pauses = Game.Get<PauseService>();
    TickData Tick;
    LateTickData LateTick;
    float Steps = 0;
};

TEST_F(GameTime, StandsStillWhileAnybodyHoldsAPause) {
    Game.Frame(0.5);
    EXPECT_FLOAT_EQ(Tick.Delta, 0.5f);
    EXPECT_NEAR(Steps, 0.5f, 1e-5f);
    Pauses.Pause(PauseID::Fullscreen);
    // The same holder counts once however often it pauses: the single Unpause below is enough to
    // release it. Offers still holds, so time stands.
    Pauses.Pause(PauseID::Fullscreen);
    Pauses.Pause(PauseID::Offers);
    // A new default speed doesn't lift a pause. It shows after the last release, when 0.5 s
    // becomes 1.
    Pauses.SetDefaultTimescale(2);
    Pauses.Unpause(PauseID::Fullscreen);
    Game.Frame(0.5);
    EXPECT_EQ(Tick.Delta, 0);
    EXPECT_EQ(LateTick.Delta, 0);
    EXPECT_FLOAT_EQ(LateTick.UnscaledDelta, 0.5f);
    Pauses.Unpause(PauseID::Offers);
    // A release too many does no harm.
    Pauses.Unpause(PauseID::Offers);
    Game.Frame(0.5);
    EXPECT_FLOAT_EQ(Tick.Delta, 1);
}

TEST_F(GameTime, StandsStillWhileThePlayerIsInAnotherWindow) {
    for (const bool isHere : {false, true}) {
        Lifecycle::TellFocus(isHere);
        Game.Frame(0.5);
        EXPECT_EQ(Tick.Delta > 0, isHere);
    }
}

TEST_F(GameTime, ReachesEveryServiceEvenIfAnotherOneFails) {
    auto& bus = Game.Get<IMessagingService>();
    const auto fail = Bind([] { throw std::runtime_error("broken"); });
    int later = 0;
    const auto count = Bind([&] { ++later; });
    // In each of the three pairs the failing listener is subscribed first, so the counter is
    // reached only if the exception is contained. One tick of each kind makes 3.
    bus.Subscribe<TickData>(fail, SubscriptionType::Permanent);
    bus.Subscribe<TickData>(count, SubscriptionType::Permanent);
    bus.Subscribe<FixedTickData>(fail, SubscriptionType::Permanent);
    bus.Subscribe<FixedTickData>(count, SubscriptionType::Permanent);
    bus.Subscribe<LateTickData>(fail, SubscriptionType::Permanent);
    bus.Subscribe<LateTickData>(count, SubscriptionType::Permanent);
    Game.Frame(0.02);
    EXPECT_EQ(later, 3);
}

TEST_F(GameTime, HasASpeedOfItsOwnForTicks) {
    auto& ticks = Game.Get<ITickService>();
    // Starts at a speed that is never told, so that the 0 of the pause can't be mistaken for
    // silence.
    float told = -1;
    ticks.OnTimeSpeedChange.Add(Bind([&](float speed) { told = speed; }));
    ticks.SetTimeSpeed(0.5f);
    EXPECT_EQ(told, 0.5f);
    Game.Frame(1);
    EXPECT_FLOAT_EQ(Tick.Delta, 0.5f);
    ticks.Pause();
    Game.Frame(1);
    EXPECT_EQ(told, 0);
    EXPECT_EQ(Tick.Delta, 0);
    EXPECT_FLOAT_EQ(Tick.UnscaledDelta, 1);
    ticks.Unpause();
    ticks.ResetTimeSpeed();
    EXPECT_EQ(told, 1);
    // Half of the first second counts and nothing of the paused one.
    EXPECT_FLOAT_EQ(ticks.Time(), 0.5f);
}

TEST(TrustedClock, IgnoresTheDevicesClockAfterTheStart) {
    TestGame game;
    engine::detail::ClockControl::SetDate(*DateTime::Parse("2031-04-05"));
    const StartupSyncedTimeProvider clock;
    engine::detail::ClockControl::SetDate(*DateTime::Parse("2035-01-01"));
    constexpr double Weeks = 3 * 7 * 86400.0;
    game.Get<PauseService>().Pause(PauseID::Fullscreen);
    // Three weeks pass in one paused frame: 5 April plus 21 days is the 26th, whatever the
    // device's date says.
    game.Frame(Weeks);
    EXPECT_EQ(clock.UtcNow().ToDateText(), "2031-04-26");
}

}  // namespace
}  // namespace game
