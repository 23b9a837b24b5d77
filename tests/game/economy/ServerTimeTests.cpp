/*
 * Checks a clock that follows the server's time and the countdowns that rely on it. A fake
 * publisher answers after a short delay and can be made silent, broken or shifted by a correction.
 * The service asks it when initialised, on focus and after a while, and counts on by itself
 * between the answers. The tests step the game's time and compare the result with
 * Publisher->Now(). Begin() has to run before a test relies on the server's time; Countdowns does
 * that in its constructor.
 */
#include "engine/time/ClockControl.h"
#include "game/device/IAppStatusService.h"
#include "game/economy/timers/ServerTimeTimer.h"
#include "game/publisher/IServerTimeSource.h"
#include "game/publisher/PublisherServerTimeService.h"
#include "game/publisher/PublisherTuning.h"
#include "support/TestGame.h"

namespace game {
namespace {

const DateTime ServerStart = *DateTime::Parse("2031-04-05T10:00:00Z");
// Two hours ahead of the server, so that taking one clock for the other shows at once.
const DateTime DeviceStart = *DateTime::Parse("2031-04-05T12:00:00Z");

/// Answers after 0.1 s.
struct Server final : Object, IServerTimeSource {
    Task<std::optional<DateTime>> GetServerTimeAsync() override {
        ++Requests;
        co_await Seconds(0.1, ClockKind::Unscaled);
        // Waits for something that never happens, so no answer comes. It is looked at before
        // IsBroken, so silence wins when both are set.
        if (IsSilent) co_await Until([] { return false; });
        if (IsBroken) co_return std::nullopt;
        co_return Now();
    }
    DateTime Now() const { return ServerStart + TimeSpan::FromSeconds(Clock::UnscaledTime()) + Correction; }

    int Requests = 0;
    bool IsSilent = false;
    bool IsBroken = false;
    TimeSpan Correction;
};

class ServerTime : public testing::Test {
protected:
    ServerTime() {
        engine::detail::ClockControl::SetDate(DeviceStart);
        // The config is static and would carry over from test to test, so it is cleared here and
        // again in the destructor.
        PublisherTuning::remoteConfig = {};
    }
    ~ServerTime() override { PublisherTuning::remoteConfig = {}; }

    // Initialises twice on purpose: the second call must not lead to a second request. A failed
    // ASSERT_TRUE leaves only this function, not the test that called it.
    void Begin() {
        Service().Initialize();
        Service().Initialize();
        ASSERT_TRUE(Game.StepUntil([&] { return Service().IsInitialized().CurrentValue(); }, 60));
    }
    IServerTimeService& Service() { return Game.Get<IServerTimeService>(); }
    bool IsValid() { return Service().IsTimerValid().CurrentValue(); }
    double SecondsOff(DateTime time) { return (Service().CurrentInterpolatedServerTime() - time).TotalSeconds(); }

    // Must stay above Game, whose installer binds it by reference.
    Ptr<Server> Publisher = New<Server>();
    TestGame Game{[this](Container& container) {
        container.Bind<IServerTimeSource>().Instance(*Publisher);
        container.Install<ServerTimeServiceProjectInstaller>();
    }};
};

TEST_F(ServerTime, CountsOnFromTheServersLastAnswer) {
    // Before the first answer the service gives the device's time and says that it isn't valid.
    EXPECT_EQ(SecondsOff(DateTime::UtcNow()), 0);
    EXPECT_FALSE(IsValid());
    Begin();
    EXPECT_TRUE(IsValid());
    Game.Step(30);
    EXPECT_NEAR(SecondsOff(Publisher->Now()), 0, 0.01);
    EXPECT_EQ(Publisher->Requests, 1);

    // This one is a real request. The next call comes 0.3 s later and is done at once without
    // asking, so the count stays at 2.
    Service().UpdateServerTime().Forget();
    Game.Step(0.3f);
    EXPECT_TRUE(Service().UpdateServerTime().IsDone());  // asked a moment ago
    EXPECT_EQ(Publisher->Requests, 2);
    engine::detail::ClockControl::SetDate(*DateTime::Parse("2040-01-01"));  // seen by the next frame
    Game.Step(1);
    EXPECT_NEAR(SecondsOff(Publisher->Now()), 0, 0.01);

    Service().AddOneDay();
    Service().AddOneHour();
    Service().AddOneMinute();
    // A day, an hour and a minute are 86400 + 3600 + 60 = 90060 s. The shift is kept when the
    // service switches to the device's clock.
    EXPECT_NEAR(SecondsOff(Publisher->Now()), 90060, 0.01);
    Service().SwitchToLocal();
    EXPECT_NEAR(SecondsOff(DateTime::UtcNow()), 90060, 0.01);
}

TEST_F(ServerTime, IsAskedAgainWithFocusAndAfterAWhile) {
    Begin();
    auto& app = Game.Get<IAppStatusService>();
    app.OnUnfocus();
    app.OnFocus();
    app.OnFocus();  // the first request still runs
    EXPECT_EQ(Publisher->Requests, 2);
    // The next request comes by itself somewhere between 14 and 16 minutes after the last one.
    Game.Step(14 * 60);
    EXPECT_EQ(Publisher->Requests, 2);
    Game.Step(2 * 60);
    EXPECT_EQ(Publisher->Requests, 3);
}

TEST_F(ServerTime, TakesNoMovedDeviceClockForTheServersWhileItAsks) {
    Begin();
    Game.Step(1);
    // The clock jumps and the focus returns with no frame in between, so the request starts before
    // a frame has seen the jump. UpdateServerTime() joins that request, which is why the count
    // stays at 2.
    engine::detail::ClockControl::SetDate(*DateTime::Parse("2040-01-01"));
    Game.Get<IAppStatusService>().OnFocus();
    const Task<DateTime> asked = Service().UpdateServerTime();
    ASSERT_TRUE(Game.StepUntil([&] { return asked.IsDone(); }));
    EXPECT_NEAR(SecondsOff(Publisher->Now()), 0, 0.01);
    EXPECT_EQ(Publisher->Requests, 2);
}

TEST_F(ServerTime, DistrustsAServerThatDoesNotAnswer) {
    Begin();
    int updates = 0;
    Service().OnServerTimeUpdated().Subscribe(Bind([&](const DateTime&) { ++updates; }));
    Game.Step(1);
    // In both rounds the service gives up after five requests: in about 3 s when the answers are
    // empty, in about 50 s when none come. IsBroken stays set in the second round, which does no
    // harm, as the server looks at IsSilent first.
    for (bool* fault : {&Publisher->IsBroken, &Publisher->IsSilent}) {
        *fault = true;
        Publisher->Requests = 0;
        const double start = Clock::Now(ClockKind::Unscaled);
        const Task<DateTime> update = Service().UpdateServerTime();
        ASSERT_TRUE(Game.StepUntil([&] { return update.IsDone(); }, 60));
        EXPECT_NEAR(Clock::Now(ClockKind::Unscaled) - start, fault == &Publisher->IsSilent ? 50 : 3, 0.5);
        EXPECT_EQ(Publisher->Requests, 5);
        EXPECT_FALSE(IsValid());
        EXPECT_EQ(updates, 0);
        EXPECT_NEAR(SecondsOff(Publisher->Now()), 0, 0.01);  // the last answer still counts
    }
}

TEST_F(ServerTime, FollowsTheTestersSwitches) {
    // Has to be set before Begin(), since the choice of the clock is made while initialising. With
    // local time the publisher is never asked.
    PublisherTuning::remoteConfig.QAServerTimeSetting = R"({"QA_UseLocalTime": true})";
    Begin();
    EXPECT_EQ(Publisher->Requests, 0);
    EXPECT_EQ(SecondsOff(DateTime::UtcNow()), 0);
}

TEST_F(ServerTime, EndsAllWaitsWithTheService) {
    // Built by hand without a time source and never initialised, so the update can only wait.
    // Destroying the service must end that wait instead of leaving the task open for ever.
    auto service = New<PublisherServerTimeService>(Game.Get<IAppStatusService>(), Optional<IServerTimeSource>());
    const Task<DateTime> early = service->UpdateServerTime();  // waits for the initialisation
    service = nullptr;
    EXPECT_TRUE(early.IsDone());
    early.Forget();
}

class Countdowns : public ServerTime {
protected:
    Countdowns() {
        Begin();
        Game.Step(1);
    }
    void Aim(double seconds) {
        Timer->SetupNewTargetTime(Service().CurrentInterpolatedServerTime() + TimeSpan::FromSeconds(seconds));
    }
    bool IsCompleted() { return Timer->OnCompleted().CurrentValue(); }

    // Made before the constructor's body calls Begin(), so the timer must accept a service that
    // isn't initialised yet. It is destroyed before Game, which holds that service.
    Ptr<ServerTimeTimerWithUpdate> Timer = New<ServerTimeTimerWithUpdate>(Service());
};

TEST_F(Countdowns, EndWhenTheServerConfirmsTheMoment) {
    Aim(10);
    Timer->Start();
    Game.Step(9.5f);
    EXPECT_FALSE(IsCompleted());
    // By the service's own count the 10 s are over after the next step, at 10.5 s. The server then
    // says that it is only about 5.5 s in, so the countdown goes on and ends 5 s later.
    Publisher->Correction = TimeSpan::FromSeconds(-5);
    Game.Step(1);
    EXPECT_FALSE(IsCompleted());  // it is earlier than it seemed
    Game.Step(5);
    EXPECT_TRUE(IsCompleted());
    EXPECT_FALSE(Timer->IsStarted());
}

TEST_F(Countdowns, EndWithoutCompletionWhenTheyAreStopped) {
    // The target has already passed, so without the Stop() the first answer would complete the
    // countdown.
    Aim(-1);
    Timer->Start();
    Timer->Stop();  // while the server is asked for the first time
    Game.Step(2);
    EXPECT_FALSE(IsCompleted());
    Aim(3);
    Timer->Start();
    Game.Step(1);
    Timer->Stop();
    // Starting again keeps the target, a fixed moment: after 2 s it still runs, and after 4 s the
    // 3 s are over.
    Timer->Start();
    Game.Step(1);
    EXPECT_TRUE(Timer->IsStarted());
    Game.Step(2);
    EXPECT_TRUE(IsCompleted());
}

TEST_F(Countdowns, TellWhatIsLeftOnceASecond) {
    Aim(100);
    std::vector<double> told;
    bool isTrusted = false;
    Timer->Start();
    // A second Start() must not double the updates. Subscribing half a second later keeps the
    // checks away from the full seconds, and three updates fall into the next 3 s.
    Timer->Start();
    Game.Step(0.5f);
    Timer->OnLeftTimeChanged().Subscribe(Bind([&](const ServerTimeTimerWithUpdate::LeftTime& time) {
        told.push_back(time.Left.TotalSeconds());
        isTrusted = time.IsValid;
    }));
    Game.Step(3);
    EXPECT_THAT(told, testing::ElementsAre(testing::DoubleNear(99, 0.1), testing::DoubleNear(98, 0.1),
                                           testing::DoubleNear(97, 0.1)));
    EXPECT_TRUE(isTrusted);
    Timer->PauseUpdate();
    Game.Step(5);
    EXPECT_EQ(told.size(), 3u);
    // Resuming tells the time left within 0.1 s, not a full second later.
    Timer->ResumeUpdate();
    Game.Step(0.1f);
    EXPECT_EQ(told.size(), 4u);

    Publisher->IsBroken = true;
    Timer->Stop();
    Aim(-5);
    Timer->Start();
    // Long enough for the five failed requests, which take about 3 s. The countdown then completes
    // all the same, but its updates are marked as not valid.
    Game.Step(4);
    EXPECT_TRUE(IsCompleted());  // by the last known time
    EXPECT_FALSE(isTrusted);
    EXPECT_LT(told.back(), 0);
}

}  // namespace
}  // namespace game
