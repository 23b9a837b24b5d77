/*
 * Drives coroutines by hand, without a world: the helper below moves the clock and then runs the
 * frame's points, and each test reads the letters its coroutine left in a shared log. The
 * coroutines belong to an object, whose death ends them.
 */
#include "engine/time/ClockControl.h"

namespace engine {
namespace {

/// The frame loop's part that waits depend on.
void Frame(double seconds = 0.1) {
    // The clock moves first, so that waits resumed at the points below already see the new time.
    detail::ClockControl::BeginFrame(seconds);
    detail::FramePoints::BeginFrame();
    for (const FramePoint point :
         {FramePoint::Update, FramePoint::AfterLate, FramePoint::BeforeDrawing, FramePoint::End})
        detail::FramePoints::RunPoint(point);
}

class Tasks : public testing::Test {
protected:
    // Coroutines, frame points and time scale outlive a test, so they are put back here. The body
    // runs before the members are destroyed, so a clean-up may still write to the log.
    ~Tasks() override {
        detail::AbandonAllCoroutines();
        detail::FramePoints::Reset();
        Clock::SetTimeScale(1);
    }
    std::string Log;
};

struct Walker : Object {
    explicit Walker(std::string& log) : Log(log) {}
    Task<> Walk() {
        // Runs when the coroutine's frame goes, whether it reached its end or was dropped at a
        // wait.
        const Finally cleanup([this] { Log += "f"; });
        Log += "a";
        co_await NextFrame();
        Log += "b";
        co_await Seconds(10).Quiet();
        Log += "c";
    }
    Task<> WaitQuietly(CancelToken token) {
        // A quiet wait returns false on cancellation, so the line after it still runs.
        const bool ended = co_await Seconds(10).With(token).Quiet();
        Log += ended ? "ended" : "stopped";
    }
    Task<int> Answer() {
        co_await NextFrame();
        co_return 42;
    }
    Task<> Ask() {
        // The same task is awaited twice: the first await has to wait a frame, the second finds
        // the result ready.
        const Task<int> answer = Answer();
        Log += std::to_string(co_await answer);
        Log += std::to_string(co_await answer);
    }
    std::string& Log;
};

TEST_F(Tasks, RunsAtOnceUpToItsFirstWaitAndOnOneFrameLater) {
    const auto walker = New<Walker>(Log);
    walker->Walk().Forget();
    EXPECT_EQ(Log, "a");
    Frame();
    EXPECT_EQ(Log, "ab");
}

TEST_F(Tasks, EndsInsideTheDeathOfItsOwnerWithItsCleanUpAndNothingElse) {
    auto walker = New<Walker>(Log);
    walker->Walk().Forget();
    Frame();
    // This was the last reference. The log gains "f" but no "c", so the ten-second wait is dropped
    // and not resumed, quiet though it is.
    walker = nullptr;
    EXPECT_EQ(Log, "abf");
}

TEST_F(Tasks, CancelEndsAQuietWaitInsideTheCall) {
    const auto walker = New<Walker>(Log);
    CancelSource source;
    walker->WaitQuietly(source.Token()).Forget();
    source.Cancel();
    EXPECT_EQ(Log, "stopped");
}

TEST_F(Tasks, GivesItsResultToEverybodyAlsoAfterItsEnd) {
    const auto walker = New<Walker>(Log);
    walker->Ask().Forget();
    Frame();
    EXPECT_EQ(Log, "4242");
}

}  // namespace
}  // namespace engine
