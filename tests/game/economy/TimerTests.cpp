/*
 * Checks the timer service inside a whole EconomyGame, from starting and skipping to saving, and
 * then the texts that show a time. Timers are known by a string id, under which the service
 * replaces, removes and restores them. Restart is the path for whatever depends on the save: it
 * writes the save, ends the game and begins another at a chosen device time, after which the tests
 * look their timers up again by id. The remote settings are static, so the fixture resets them
 * before and after each test.
 */
#include "engine/time/ClockControl.h"
#include "game/economy/timers/BaseTimer.h"
#include "game/economy/timers/TimeDuration.h"
#include "game/economy/timers/TimerService.h"
#include "game/economy/timers/TimerTextConverter.h"
#include "game/publisher/PublisherTuning.h"
#include "game/save/ISaveService.h"
#include "support/EconomyGame.h"

namespace game {
namespace {

TimeSpan Seconds(double seconds) { return TimeSpan::FromSeconds(seconds); }

class Timers : public testing::Test {
protected:
    // A game is already running when this begins. Its save is emptied first, so that the restarted
    // one finds no timers.
    Timers() {
        Saves().WipeAll();
        PublisherTuning::remoteConfig = {};
        Restart(*DateTime::Parse("2031-04-05T12:00:00.7Z"));
    }
    ~Timers() override { PublisherTuning::remoteConfig = {}; }

    ITimerService& Service() { return Game->Get<ITimerService>(); }
    ISaveService& Saves() { return Game->Get<ISaveService>(); }
    Ptr<ITimer> Start(const char* id, double seconds) { return Service().StartTimer(id, Seconds(seconds)); }
    /// Ends the game, and begins it again when the device's clock shows this.
    void Restart(DateTime deviceTime) {
        // Saving needs the service of the running game, so it comes before the reset. References
        // taken from Service() or Saves() don't outlive this call.
        Saves().ForceSave();
        Game.reset();
        Game.emplace(deviceTime);
    }

    std::optional<EconomyGame> Game{std::in_place};
};

TEST_F(Timers, TellTheirTimeSkipsIncluded) {
    const auto timer = Start("craft", 10);
    TimerSkipData skip;
    timer->OnTimeSkip.Add(Bind([&](const TimerSkipData& data) { skip = data; }));
    Game->Frame(2);
    Service().SkipTime(timer, Seconds(4));
    EXPECT_EQ(skip.TimeBeforeSkip, Seconds(8));
    EXPECT_EQ(skip.TimeAfterSkip, Seconds(4));
    EXPECT_EQ(skip.SkipTime, Seconds(4));
    EXPECT_EQ(timer->TotalDurationInSeconds(), 10);
    EXPECT_EQ(timer->TimeInSeconds(), 4);
    EXPECT_FLOAT_EQ(timer->Progress(), 0.6f);
    // A negative skip gives time back: 4 + 20 = 24 seconds are left of 10, so the progress is held
    // at 0 instead of going below.
    Service().SkipTime(timer, Seconds(-20));
    EXPECT_EQ(timer->Progress(), 0);
    EXPECT_EQ(timer->TimeInSeconds(), 24);
    EXPECT_EQ(Start("nothing", 0)->Progress(), 1);
    EXPECT_EQ(Start("less", -5)->TimeInSeconds(), 0);
}

TEST_F(Timers, TickAndCompleteInAPauseToo) {
    std::vector<double> ticks;
    int ends = 0;
    const auto timer = Start("craft", 0.5);
    timer->OnTick.Add(Bind([&](TimeSpan left) { ticks.push_back(left.TotalSeconds()); }));
    timer->AddCallback(Bind([&] { ++ends; }));
    // Timers must run on while the game's time stands still. Both ticks tell 0.25, so a tick also
    // comes when no time has passed.
    Clock::SetTimeScale(0);
    Game->Frame(0.25);
    Game->Frame(0);  // what the long frame left over
    Game->Frame(0);
    EXPECT_THAT(ticks, testing::ElementsAre(0.25, 0.25));
    // Skipping past the end only uses up the time: the callbacks wait for the next step, and the
    // last tick tells 0, not a negative rest.
    Service().SkipTime(timer, Seconds(30));
    EXPECT_EQ(ends, 0);
    Game->Step(1);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(ticks.back(), 0);
    // On a completed timer a callback runs at once, so a late listener doesn't miss the end.
    timer->AddCallback(Bind([&] { ++ends; }));
    EXPECT_EQ(ends, 2);
}

TEST_F(Timers, CallBackOnceWhateverTheCallbackDoes) {
    const auto timer = Start("craft", 100);
    std::string calls;
    const Delegate<void()> unwanted = Bind([&] { calls += "unwanted "; });
    timer->AddCallback(unwanted);
    // Completing the timer from its own callback must not start the round again, and the exception
    // of the next one must not keep the last from being called.
    timer->AddCallback(Bind([&] {
        calls += "again ";
        Service().CompleteTimer(timer);
    }));
    timer->AddCallback(Bind([&] {
        calls += "fails ";
        throw std::runtime_error("a broken station");
    }));
    timer->AddCallback(Bind([&] { calls += "last"; }));
    timer->RemoveCallback(unwanted);
    Service().CompleteTimer(timer);
    Game->Step(1);
    EXPECT_EQ(calls, "again fails last");
    EXPECT_TRUE(Service().TryGetTimer("craft"));
}

TEST_F(Timers, AreSilentOnceTheyAreReplacedOrRemoved) {
    int calls = 0;
    const auto listen = [&](const Ptr<ITimer>& timer) {
        timer->OnTick.Add(Bind([&](TimeSpan) { ++calls; }));
        timer->AddCallback(Bind([&] { ++calls; }));
    };
    const auto first = Start("craft", 0.2);
    listen(first);
    const auto second = Start("craft", 0.3);
    EXPECT_EQ(Service().TryGetTimer("craft"), second);
    listen(second);
    Service().RemoveTimer(first);  // by its name
    EXPECT_FALSE(Service().TryGetTimer("craft"));
    Game->Step(1);
    EXPECT_EQ(calls, 0);
    // A removed timer still runs out, but tells nobody. The service takes removed timers and null
    // without throwing, while a blank id is refused.
    EXPECT_TRUE(second->IsCompleted());
    Service().SkipTime(second, Seconds(1));
    Service().CompleteTimer(second);
    Service().CompleteTimer(nullptr);
    Service().RemoveTimer(nullptr);
    EXPECT_THROW(Start(" ", 1), std::invalid_argument);
}

TEST_F(Timers, GoOnWhileTheGameIsClosedAndIgnoreTheDevicesClockWhileItRuns) {
    Start("short", 10);
    Start("long", 3600);
    Service().SkipTime(Start("skipped", 3600), Seconds(600));
    detail::ClockControl::SetDate(*DateTime::Parse("2035-01-01"));
    EXPECT_EQ(Service().TryGetTimer("long")->TimeInSeconds(), 3600);
    Game->Frame(1);

    // Half an hour passes while the game is closed: 3600 - 1800 = 1800, and with the skip 3600 -
    // 600 - 1800 = 1200. The date set above leaves no trace in the save.
    Restart(*DateTime::Parse("2031-04-05T12:30:00Z"));
    int ends = 0;
    Service().TryGetTimer("short")->AddCallback(Bind([&] { ++ends; }));
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(Service().TryGetTimer("long")->TimeInSeconds(), 1800);  // from whole seconds
    EXPECT_EQ(Service().TryGetTimer("skipped")->TimeInSeconds(), 1200);
    EXPECT_EQ(Service().TryGetTimer("skipped")->TotalDurationInSeconds(), 3600);
}

TEST_F(Timers, NeverWaitLongerThanTheirWholeDurationWhenTheClockWentBack) {
    Start("craft", 3600);
    Service().SkipTime(Start("skipped", 3600), Seconds(600));
    Service().CompleteTimer(Start("bought", 3600));
    // The clock now stands days before the start, which would add those days to the wait. What is
    // left is therefore held to the whole duration less the skipped part: 3600 and 3600 - 600 =
    // 3000.
    Restart(*DateTime::Parse("2031-03-31T12:00:00Z"));
    EXPECT_EQ(Service().TryGetTimer("craft")->TimeInSeconds(), 3600);
    EXPECT_EQ(Service().TryGetTimer("craft")->TotalDurationInSeconds(), 3600);
    EXPECT_EQ(Service().TryGetTimer("skipped")->TimeInSeconds(), 3000);
    EXPECT_TRUE(Service().TryGetTimer("bought")->IsCompleted());

    // The earlier clock has become the new basis: 20 minutes later 3600 - 1200 = 2400 are left.
    Restart(*DateTime::Parse("2031-03-31T12:20:00Z"));
    EXPECT_EQ(Service().TryGetTimer("craft")->TimeInSeconds(), 2400) << "it goes on from there";
}

TEST_F(Timers, SurviveBrokenNeighboursInTheSave) {
    TimersSaveData data;
    constexpr int64_t now = 1933156800;
    // An entry that can't be used must not stop those after it: "never" is left out, "repair" is
    // loaded. Of two entries with the same id the later wins, 70 rather than 50.
    data.Timers = {{"", now, now, now},
                   {"craft", now, now + 50, now + 50},
                   {"never", now, now, std::numeric_limits<int64_t>::max()},
                   {"repair", now, now + 60, now + 60},
                   {"craft", now, now + 70, now + 70}};
    Saves().Save("TimersData", data);
    Service().Load();
    EXPECT_EQ(Service().TryGetTimer("craft")->TotalDurationInSeconds(), 70);
    EXPECT_EQ(Service().TryGetTimer("repair")->TotalDurationInSeconds(), 60);
    EXPECT_FALSE(Service().TryGetTimer("never"));
    data.Timers.clear();
    Saves().Save("TimersData", data);
    Service().Load();  // nothing to restore: those in memory stay
    EXPECT_TRUE(Service().TryGetTimer("repair"));
}

TEST_F(Timers, TakeTheirDurationsFromTheRemoteConfiguration) {
    auto& remote = PublisherTuning::remoteConfig;
    remote.DefaultConfig.Config->TimersMultiplier = 0.5f;
    remote.DefaultConfig.Config->OverrideTimers = {{"x", 30}, {"x", 40}};
    // Runs once the settings are filled. Of two overrides for an id the first counts, unlike in
    // the save.
    Service().InitializeDurationOverrides();
    const auto duration = [&](const char* id, bool isMultiplied, bool skipsOverride) {
        return Service().StartTimer(id, Seconds(600), isMultiplied, skipsOverride)->TotalDurationInSeconds();
    };
    // An override isn't multiplied: 30, not 30 * 0.5 = 15. Skipping it leaves the multiplier aside
    // as well, or "x" would get 300 like "y".
    EXPECT_EQ(duration("x", true, false), 30);
    EXPECT_EQ(duration("x", true, true), 600);
    EXPECT_EQ(duration("y", true, false), 300);
    EXPECT_EQ(duration("y", false, false), 600);
    EXPECT_EQ(Service().TryGetDurationOverride("x"), Seconds(30));
    EXPECT_EQ(Service().TryGetDurationOverride("y"), std::nullopt);

    constexpr float infinity = std::numeric_limits<float>::infinity();
    // The multiplier takes effect without another initialization. Infinite, negative and NaN
    // values leave the duration as it is.
    for (const float unusable : {infinity, -infinity, -1.f, std::nanf("")}) {
        remote.DefaultConfig.Config->TimersMultiplier = unusable;
        EXPECT_EQ(duration("y", true, false), 600) << unusable;
    }
    remote.DefaultConfig.Config->TimersMultiplier = 1e30f;
    EXPECT_GT(duration("y", true, false), 600);
}

TEST(TimeTexts, ShowTheTwoLargestUnitsOrAsTheyWereAskedFor) {
    constexpr double Day = 86400;
    struct Case {
        double Seconds;
        const char *Adaptive, *Total, *Colons;
    };
    // Adaptive and Total round up, except for a small rest: 0.15 is 0, but 0.25 is already 1.
    // Rounding comes before the split into units, so 59.5 turns into "1m 0s". Colons cut the
    // fraction off and let the hours run past 24: 93784.9 gives 26:03:04, while Total gives 93785.
    for (const Case& each : std::initializer_list<Case>{
             {-5, "0s", "0s", "0:00:00"},
             {0.15, "0s", "0s", "0:00:00"},
             {0.25, "1s", "1s", "0:00:00"},
             {42.3, "43s", "43s", "0:00:42"},
             {59.5, "1m 0s", "60s", "0:00:59"},
             {60, "1m 0s", "60s", "0:01:00"},
             {125.4, "2m 6s", "126s", "0:02:05"},
             {3599, "59m 59s", "3599s", "0:59:59"},
             {3600, "1h 0m", "3600s", "1:00:00"},
             {Day, "1d 0h", "86400s", "24:00:00"},
             {Day + 7384.9, "1d 2h", "93785s", "26:03:04"},
             {360000, "4d 4h", "360000s", "100:00:00"},
         }) {
        const auto text = [&](TimerFormat format) {
            return TimerTextConverter(format).GetFormatedText(Seconds(each.Seconds));
        };
        EXPECT_EQ(text(TimerFormat::Adaptive), each.Adaptive);
        EXPECT_EQ(text(TimerFormat::TotalSeconds), each.Total);
        EXPECT_EQ(text(TimerFormat::ColonSeparated), each.Colons);
    }
    EXPECT_EQ(TimerTextConverter(TimerFormat::None).GetFormatedText(Seconds(2 * Day + 5 * 3600)), "2 5");
    TimerTextConverter custom(TimerFormat::ColonSeparated);
    // Four placeholders but two numbers in the result: the others leave no gap, and surplus spaces
    // are dropped.
    custom.SetFormat(TimerFormat::Adaptive, "in {3}  {0} {1} {2}");
    EXPECT_EQ(custom.GetFormatedText(Seconds(2 * Day)), "in 2 0");
    // A broken format falls back to the usual text of its kind.
    EXPECT_EQ(TimerTextConverter(TimerFormat::Adaptive, "{3").GetFormatedText(Seconds(61)), "1m 1s");
}

TEST(TimeTexts, KeepDurationsAsDesignersWriteThem) {
    const TimeDuration duration(90061);
    EXPECT_THAT((std::vector{duration.Day, duration.Hours, duration.Minutes, duration.Seconds}), testing::Each(1));
    TimeDuration minutes;
    minutes.Minutes = 90;
    EXPECT_EQ(TimeSpan(minutes), Seconds(5400));
    // Negative durations are cut toward zero: -61 is -1 minute, not -2.
    EXPECT_EQ(TimeDuration(-61).Minutes, -1);
    const SerializableTimeSpan span(Seconds(93784.5));
    EXPECT_EQ(span.ToString(), "1d 02:03:04");
    EXPECT_EQ(span.ToTimeSpan(), Seconds(93784));
}

}  // namespace
}  // namespace game
