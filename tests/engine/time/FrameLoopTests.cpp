/*
 * Runs whole frames of a test world and checks what happens in them and in which order: component
 * callbacks, waiting coroutines, fixed steps, timers, routines and results from the worker thread.
 * Most checks compare a text to which each participant adds its word as it runs. Frame makes one
 * frame of the given length, while Step lets a stretch of time pass.
 */
#include "engine/tasks/Worker.h"
#include "support/TestWorld.h"

namespace engine {
namespace {

// Shared by every Recorder; the fixture clears it before each test.
std::string Log;

class Recorder : public Component {
public:
    void OnStart() override { Log += "start "; }
    void OnFixedStep() override { Log += "step "; }
    void OnUpdate() override { Log += "update "; }
    void OnLateUpdate() override { Log += "late "; }
    Task<> WaitFor(FramePoint point, std::string name) {
        co_await At(point);
        Log += name + " ";
    }
    // Counts before it waits, so the count is 1 as soon as the routine starts and grows once a
    // second after that.
    Routine Count() {
        while (true) {
            ++Counted;
            co_await Seconds(1);
        }
    }
    int Counted = 0;
};

class FrameLoops : public testing::Test {
protected:
    FrameLoops() { Log.clear(); }
    TestWorld World;
};

TEST_F(FrameLoops, KeepsOneOrder) {
    const auto recorder = World.Spawn<Recorder>("Recorder");
    // The waits begin in the reverse of the expected order, so the result can't come from the
    // order of registration.
    recorder->WaitFor(FramePoint::End, "end").Forget();
    recorder->WaitFor(FramePoint::BeforeDrawing, "drawing").Forget();
    recorder->WaitFor(FramePoint::AfterLate, "afterLate").Forget();
    recorder->WaitFor(FramePoint::Update, "waits").Forget();
    recorder->WaitFor(FramePoint::Step, "stepWaits").Forget();
    // 0.02 s is exactly one fixed step, so "step" appears once.
    World.Frame(0.02);
    EXPECT_EQ(Log, "start step stepWaits update waits late afterLate drawing end ");
}

TEST_F(FrameLoops, MakesUpForEveryWholeStep) {
    struct Steps : Component {
        void OnFixedStep() override {
            ++Count;
            // Inside a fixed step the clock gives the step's length, not the 0.05 s of the frame
            // around it.
            EXPECT_FLOAT_EQ(Clock::Delta(), 0.02f);
        }
        int Count = 0;
    };
    const auto steps = World.Spawn<Steps>("Steps");
    World.Frame(0.05);
    // 0.05 s holds two steps of 0.02 and leaves 0.01; with the next 0.05 that makes 0.06, so three
    // more.
    EXPECT_EQ(steps->Count, 2);
    World.Frame(0.05);
    EXPECT_EQ(steps->Count, 5);
    // A thousand frames of one step each must give a thousand steps: rounding errors may not add
    // up to one more or less.
    for (int i = 0; i < 1000; ++i) World.Frame(0.02);
    EXPECT_EQ(steps->Count, 1005);
}

TEST_F(FrameLoops, StandsStillInAPauseButForWhatIsUnscaled) {
    std::string fired;
    After(1, Bind([&] { fired += "game "; }));
    After(1, Bind([&] { fired += "unscaled "; }), ClockKind::Unscaled);
    const float time = Clock::Time();
    Clock::SetTimeScale(0);
    World.Step(2);
    EXPECT_EQ(fired, "unscaled ");
    EXPECT_FLOAT_EQ(Clock::Time(), time);
    Clock::SetTimeScale(1);
    World.Step(2);
    EXPECT_EQ(fired, "unscaled game ");
}

TEST_F(FrameLoops, FiresTimersByTheirDueTimeThenInTheOrderBegun) {
    std::string fired;
    const auto note = [&](std::string name) { return Bind([&fired, name] { fired += name; }); };
    After(0.3, note("c"));
    After(0.1, note("a"));
    After(0.1, note("b"));
    const TimerHandle canceled = After(0.2, note("x"));
    canceled.IsPending();
    // A copy of the handle cancels the same timer, so "x" never fires.
    TimerHandle(canceled).Cancel();
    // One long frame makes all the timers due at once, so only their due times and, for the two at
    // 0.1, their order of creation can sort them.
    World.Frame(1);
    EXPECT_EQ(fired, "abc");
    fired.clear();
    EveryFrames(3, 4, note("."));
    for (int i = 0; i < 20; ++i) World.Frame();
    EXPECT_EQ(fired, "....");
}

TEST_F(FrameLoops, DropsRoutinesWithTheActivityOfTheirHost) {
    const auto recorder = World.Spawn<Recorder>("Host");
    const RoutineHandle routine = recorder->StartRoutine(recorder->Count());
    EXPECT_EQ(recorder->Counted, 1);
    // Disabling the component leaves its routine running, so the count still reaches 2.
    // Deactivating the owner drops the routine for good: activating it again doesn't bring it
    // back.
    recorder->SetEnabled(false);
    World.Step(1.1f);
    EXPECT_EQ(recorder->Counted, 2);
    recorder->Owner().SetActive(false);
    recorder->Owner().SetActive(true);
    World.Step(3);
    EXPECT_EQ(recorder->Counted, 2);
    EXPECT_FALSE(routine.IsRunning());
}

// Waits for two jobs in turn; the exception thrown on the worker thread is thrown again at the
// await, where an ordinary catch gets it.
struct Saver : Object {
    Task<> Save(std::string* log) {
        const int written = co_await Worker::Run([] { return 5; });
        *log += std::to_string(written);
        try {
            co_await Worker::Run([]() -> int { throw std::runtime_error("disk full"); });
        } catch (const std::exception& exception) {
            *log += exception.what();
        }
    }
};

TEST_F(FrameLoops, BringsResultsOfTheWorkerBackToTheMainThread) {
    const auto saver = New<Saver>();
    std::string log;
    saver->Save(&log).Forget();
    // The job is done after this, but its result waits for the next frame, so the log is still
    // empty. That frame resumes the coroutine, which starts the second job and needs another drain
    // and frame.
    Worker::Drain();
    EXPECT_EQ(log, "");
    World.Frame();
    Worker::Drain();
    World.Frame();
    EXPECT_EQ(log, "5disk full");
}

}  // namespace
}  // namespace engine
