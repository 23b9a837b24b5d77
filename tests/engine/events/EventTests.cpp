/*
 * Checks how events, queries and event holders treat their handlers: order of calls, changes
 * during a raise, removal, dead owners, exceptions and remembered payloads. Handlers append to one
 * shared log, so a string such as "AB" shows both who was called and in what order. Raise clears
 * that log first, while a test that raises an event directly adds to what is already there.
 */
namespace engine {
namespace {

struct Listener : Object {
    Listener(std::string name, std::string& log) : Name(std::move(name)), Log(log) {}
    void Hear(int) { Log += Name; }
    void HearNothing() { Log += "(" + Name + ")"; }
    std::string Name;
    std::string& Log;
};

class Events : public testing::Test {
protected:
    Delegate<void(int)> Of(const Ptr<Listener>& listener) { return Bind<&Listener::Hear>(listener.Get()); }
    std::string Raise(int value = 0) {
        Log.clear();
        Raised(value);
        return Log;
    }
    std::string Log;
    Event<int> Raised;
    Ptr<Listener> A = New<Listener>("A", Log), B = New<Listener>("B", Log), C = New<Listener>("C", Log);
};

TEST_F(Events, CallTheHandlersOfTheirBeginning) {
    // The first raise still reaches B, removed while it runs, and leaves out C, added meanwhile:
    // "AB". The second goes to A and C, and the C added during it has to wait again: "AC".
    Raised.Add(Bind(A.Get(), [&] {
        Log += "A";
        Raised.Remove(Of(B));
        Raised.Add(Of(C));
    }));
    Raised.Add(Of(B));
    EXPECT_EQ(Raise(), "AB");
    EXPECT_EQ(Raise(), "AC");
}

TEST_F(Events, RemoveByObjectAndFunction) {
    // Removing C, which was not added, changes nothing. Remove takes the latest match, so A, B, A
    // becomes A, B; after another A, RemoveFirst takes the earliest and leaves B, A.
    for (const auto& listener : {A, B, A}) Raised.Add(Of(listener));
    Raised.Remove(Of(C));
    Raised.Remove(Of(A));
    EXPECT_EQ(Raise(), "AB");
    Raised.Add(Of(A));
    Raised.RemoveFirst(Of(A));
    EXPECT_EQ(Raise(), "BA");
    EXPECT_FALSE(Raised.AddUnique(Of(A)));
    Raised.Add(Bind<&Listener::HearNothing>(A.Get()));
    EXPECT_EQ(Raise(), "BA(A)");
}

TEST_F(Events, SkipTheDeadAndSurviveTheDeathOfTheSender) {
    struct Sender : Object {
        Event<int> OnHit;
    };
    auto sender = New<Sender>();
    sender->OnHit.Add(Of(A));
    // Lets go of the sender in the middle of its own raise; C must still be called afterwards.
    sender->OnHit.Add(Bind(B.Get(), [&] { sender = nullptr; }));
    sender->OnHit.Add(Of(C));
    A = nullptr;
    sender->OnHit(1);
    EXPECT_EQ(Log, "C");
}

TEST_F(Events, EndWithTheFirstExceptionUnlessGuarded) {
    Raised.Add(Of(A));
    Raised.Add(Bind(B.Get(), [](int value) {
        if (value < 0) throw std::runtime_error("broken");
    }));
    Raised.Add(Of(C));
    EXPECT_THROW(Raised(-1), std::runtime_error);
    EXPECT_EQ(Log, "A");
    int lines = 0;
    const auto count = Bind(A.Get(), [&](const LogLine& line) { lines += line.Level == LogLevel::Exception; });
    const Delegate<void(const LogLine&)> listener = count;
    // Before "::" only types and namespaces are looked up, so this is not the fixture's string of
    // the same name.
    Log::OnLine.Add(listener);
    Log.clear();
    Raised.RaiseGuarded(-1);
    // The handler refers to a local counter, so it must be gone before the test ends.
    Log::OnLine.Remove(listener);
    EXPECT_EQ(Log, "AC");
    EXPECT_EQ(lines, 1);
}

TEST_F(Events, AskTheLatestLivingAnswerOnly) {
    // 7 is the fallback when no living handler is left to answer.
    Query<int> query(7);
    const Delegate<int()> last = Bind(B.Get(), [] { return 2; });
    query.Answer(Bind(A.Get(), [] { return 1; }));
    query.Answer(last);
    EXPECT_EQ(query(), 2);
    query.Remove(last);
    EXPECT_EQ(query(), 1);
    A = nullptr;
    EXPECT_EQ(query(), 7);
}

TEST_F(Events, HubsKeepTheLastPayloadForThoseWhoComeLater) {
    struct Opened {
        int Panel;
    };
    const auto hear = Bind(A.Get(), [&](const Opened& opened) { Log += std::to_string(opened.Panel); });
    EventHolder<Opened>::AddListener(hear, true);
    EXPECT_EQ(Log, "");
    EventHolder<Opened>::CallEvent({4});
    // The payload 4 is remembered, so adding with true calls the handler at once and the log grows
    // from "4" to "44". After the reset there is nothing to repeat.
    EventHolder<Opened>::AddListener(hear, true);
    EXPECT_EQ(Log, "44");
    ResetEventHolders();
    EventHolder<Opened>::AddListener(hear, true);
    EXPECT_EQ(Log, "44");
    ResetEventHolders();
}

}  // namespace
}  // namespace engine
