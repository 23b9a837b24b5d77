/*
 * Checks what a log listener receives: the unchanged text, the level, the object concerned and the
 * thread of delivery. Lines from the main thread arrive within the call, those of other threads
 * wait for the next frame. The listener logs from inside its own callback, so every test here also
 * shows that such answers are not passed on.
 */
#include "engine/tasks/Worker.h"
#include "support/TestWorld.h"

#include <thread>

namespace engine {
namespace {

using testing::ElementsAre;

class Listener : public Object {
public:
    Listener() { Log::OnLine.Add(Bind<&Listener::Add>(this)); }
    std::vector<std::string> Texts;
    std::vector<LogLine> Lines;
    std::thread::id Thread;

private:
    void Add(const LogLine& line) {
        Texts.push_back(line.Text);
        Lines.push_back(line);
        Thread = std::this_thread::get_id();
        // If this came back to the listener, it would call itself without end.
        Log::Info("an answer that must not come back");
    }
};

TEST(Log, ReportsLinesAsGivenAndNotThoseOfItsListeners) {
    Listener listener;
    Log::Warning("50 % größer {0}\n", listener);
    EXPECT_THAT(listener.Texts, ElementsAre("50 % größer {0}\n"));
    EXPECT_EQ(listener.Lines[0].Context, Ref<Object>(listener));
}

TEST(Log, MakesNoTextForALevelThatIsOff) {
    // The text is made by a function that must not run while the level is off; running it would
    // fail the test by its exception.
    Log::Debug([]() -> std::string { throw std::logic_error("not wanted"); });
    const Listener listener;
    Log::SetLowestLevel(LogLevel::Debug);
    Log::Debug([] { return std::string("wanted"); });
    // The level is shared by the whole process, so it has to go back for later tests.
    Log::SetLowestLevel(LogLevel::Info);
    EXPECT_THAT(listener.Texts, ElementsAre("wanted"));
}

TEST(Log, TellsTypeMessageAndOwnerOfExceptions) {
    struct Thrower : Component {
        void OnUpdate() override { throw std::out_of_range("no such item"); }
    };
    TestWorld world;
    const Listener listener;
    const auto thrower = world.Spawn<Thrower>("Hero");
    world.Frame();
    // A second frame shows that a component that threw is still updated.
    world.Frame();
    EXPECT_THAT(listener.Texts, ElementsAre("out_of_range: no such item", "out_of_range: no such item"));
    EXPECT_EQ(listener.Lines[0].Level, LogLevel::Exception);
    EXPECT_EQ(listener.Lines[0].Context, Ref<Object>(thrower));
}

TEST(Log, DeliversTheLinesOfAWorkerOnTheMainThreadInTheNextFrame) {
    TestWorld world;
    const Listener listener;
    std::thread([] {
        Log::Warning("first");
        // The join comes before the check, so both lines exist and are only waiting.
        Log::Error("second");
    }).join();
    EXPECT_THAT(listener.Texts, ElementsAre());
    world.Frame();
    EXPECT_THAT(listener.Texts, ElementsAre("first", "second"));
    EXPECT_EQ(listener.Thread, std::this_thread::get_id());
}

}  // namespace
}  // namespace engine
