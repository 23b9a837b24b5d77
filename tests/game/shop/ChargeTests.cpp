/*
 * Compares the service that counts charges with a small model of the same rules, through many
 * random turns, and then feeds it settings that make no sense. The service lives in a game that
 * can be thrown away and started again, while the model's numbers stay in local variables, so
 * whatever a restart loses shows up as a difference.
 */
#include "engine/time/ClockControl.h"
#include "game/publisher/PublisherServerTimeService.h"
#include "game/save/ISaveService.h"
#include "game/shop/RWButtonsSaveService.h"
#include "support/TestGame.h"

namespace game {
namespace {

constexpr double Period = 8 * 3600;
constexpr int Max = 3;
const RwRemoteSettings Settings{
    .Rw = {.IsActive = true, .MaxStacks = Max, .CanRestore = true, .ResetHoursPerCharge = Period / 3600}};

/// Weeks with presses, restarts and a clock that jumps, beside the rules as one would tell them to a friend.
TEST(Charges, ComeBackOneAfterTheOther) {
    // The seed is fixed, so a failing turn can be repeated.
    Random random(5);
    std::optional<TestGame> game;
    DateTime now = *DateTime::Parse("2031-04-05");
    const auto start = [&] {
        game.reset();
        game.emplace([&](Container& container) {
            engine::detail::ClockControl::SetDate(now);
            container.Install<ServerTimeServiceProjectInstaller>();
            container.Bind<IRWButtonsSaveService>().To<RWButtonsSaveService>().Single();
        });
    };
    start();
    int left = Max;
    double waited = 0;  // for the next one, in seconds
    for (int turn = 0; turn < 1500; ++turn) {
        // Short waits test the progress within one period, and long ones reach past three periods
        // of 28800 seconds, enough to fill an empty purse.
        const double seconds = random.Range(0, 2) == 0 ? random.Range(1, 600) : random.Range(600, 100'000);
        const double jump = random.Range(0, 30) == 0 ? random.Range(1, 700'000) : 0;  // back
        now = now + TimeSpan::FromSeconds(seconds - jump);
        engine::detail::ClockControl::SetDate(now);
        // Starting with 0 left and 2400 waited, a turn of 60000 seconds makes 62400, which is 2
        // charges and a rest of 4800. A jump back can eat up the progress, but takes no charge.
        waited = left < Max ? std::max(0.0, waited + seconds - jump) : 0;
        left = std::min(Max, left + static_cast<int>(waited / Period));
        waited = left < Max ? std::fmod(waited, Period) : 0;

        // Fetched anew each turn, because a restart destroys the game it belongs to.
        auto& charges = game->Get<IRWButtonsSaveService>();
        const RwCharges found = charges.Left("purse", Settings);
        ASSERT_EQ(found.Rw, left) << "turn " << turn;
        ASSERT_NEAR(found.NextIn.TotalSeconds(), left < Max ? Period - waited : 0, 1) << "turn " << turn;
        if (random.Range(0, 3) == 0) {
            charges.Spend("purse", Settings);
            left = std::max(0, left - 1);
        }
        if (random.Range(0, 50) == 0) {
            game->Get<ISaveService>().ForceSave();
            start();
        }
    }
}

TEST(Charges, GoForNothingFirstAndSurviveBrokenTuning) {
    TestGame game([&](Container& container) {
        container.Install<ServerTimeServiceProjectInstaller>();
        container.Bind<IRWButtonsSaveService>().To<RWButtonsSaveService>().Single();
    });
    auto& charges = game.Get<IRWButtonsSaveService>();
    RwRemoteSettings settings = Settings;
    settings.Free = {.IsActive = true, .MaxStacks = 1, .CanRestore = true, .RestoreEveryDay = true};
    charges.Spend("box", settings);
    EXPECT_EQ(charges.Left("box", settings).Free, 0);
    EXPECT_EQ(charges.Left("box", settings).Rw, Max);
    engine::detail::ClockControl::SetDate(DateTime::UtcNow() + TimeSpan::FromDays(1));
    EXPECT_EQ(charges.Left("box", settings).Free, 1);

    for (const float hours : {0.f, -3.f, 1e-30f, NAN, 1e30f}) {
        const std::string key = "broken " + std::to_string(hours);
        settings.Rw.ResetHoursPerCharge = hours;
        // The first Spend takes the free charge, so it needs a second one to reach the broken
        // settings of Rw.
        charges.Spend(key, settings);
        charges.Spend(key, settings);
        const RwCharges left = charges.Left(key, settings);
        EXPECT_TRUE(left.Rw >= 0 && left.Rw <= Max) << key;
    }
    settings.Rw.MaxStacks = -4;
    charges.Spend("negative", settings);
    charges.Spend("negative", settings);
    EXPECT_EQ(charges.Left("negative", settings).Rw, 0);
}

}  // namespace
}  // namespace game
