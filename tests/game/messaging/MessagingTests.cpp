/*
 * Sends messages through the bus and checks who receives them, how often and for how long.
 * Handlers and awaiters are bound either to the scene or to the whole project, and a change of
 * scene separates the two kinds. Plain structs travel by value, object messages by shared pointer.
 * Waits are built on coroutines that write their end into a log.
 */
#include "game/messaging/MessagingService.h"
#include "game/messaging/WaitUntilMessageAwaiter.h"
#include "support/TestWorld.h"

namespace game {
namespace {

struct Hit {
    int Damage = 0;
};
struct Tick {};
struct Opened : Object {
    // Raised by the handlers, which shows whether they share one object.
    int Seen = 0;
};

}  // namespace

// Stands between the two unnamed namespaces because a template can't be specialized inside one
// that doesn't enclose it. It has to come before Tick is first published.
template <>
inline constexpr bool IsGuardedMessage<Tick> = true;

namespace {

struct Listener : Object {
    // Digits are joined without a gap, so "12" means a hit of 1 and then one of 2.
    void OnHit(const Hit& hit) { Log += std::to_string(hit.Damage); }
    std::string Log;
};

class Messaging : public testing::Test {
protected:
    void ChangeScene() {
        World.Enter("Next", [](Scene&) {});
    }
    // Declared first: members are built in this order, and the two references below are resolved
    // from the container that it sets up.
    TestWorld World{[](Container& container) { container.Install<MessagingServiceInstaller>(); }};
    IMessagingService& Bus = ProjectContainer().Resolve<IMessagingService>();
    IWaitUntilMessageAwaiter& Awaiter = ProjectContainer().Resolve<IWaitUntilMessageAwaiter>();
    Ptr<Listener> A = New<Listener>(), B = New<Listener>();
};

TEST_F(Messaging, DeliversOnceToEachHandlerAndDropsSceneBoundOnesWithTheScene) {
    Bus.Subscribe<Hit>(Bind<&Listener::OnHit>(A.Get()), SubscriptionType::Disposable);
    // The same handler a second time changes nothing. A hears the first hit once and goes with the
    // scene, though this call says Permanent.
    Bus.Subscribe<Hit>(Bind<&Listener::OnHit>(A.Get()), SubscriptionType::Permanent);  // keeps its first kind
    Bus.Subscribe<Hit>(Bind<&Listener::OnHit>(B.Get()), SubscriptionType::Permanent);
    Bus.Publish(Hit{1});
    ChangeScene();
    Bus.Publish(Hit{2});
    Bus.Unsubscribe<Hit>(Bind<&Listener::OnHit>(B.Get()));
    Bus.Publish(Hit{3});
    EXPECT_EQ(A->Log, "1");
    EXPECT_EQ(B->Log, "12");
}

TEST_F(Messaging, SharesObjectMessagesAndDeliversNoEmptyOne) {
    int calls = 0;
    const auto count = [&](const Ptr<Opened>& opened) { calls += ++opened->Seen; };
    // The same lambda bound twice makes two handlers. The shared object gives 1 to the first and 2
    // to the second; copies would give 1 + 1.
    Bus.Subscribe<Ptr<Opened>>(Bind(count), SubscriptionType::Permanent);
    Bus.Subscribe<Ptr<Opened>>(Bind(count), SubscriptionType::Permanent);
    // The handler would follow a null pointer if this one were delivered.
    Bus.Publish(Ptr<Opened>());
    Bus.Publish(New<Opened>());
    EXPECT_EQ(calls, 1 + 2);
}

TEST_F(Messaging, LetsAFailureReachThePublisherExceptForTicks) {
    int later = 0;
    // Handlers run in the order of their subscription, so the broken one comes first and keeps the
    // second from its turn.
    Bus.Subscribe<Hit>(Bind([](const Hit&) { throw std::runtime_error("broken"); }), SubscriptionType::Permanent);
    Bus.Subscribe<Hit>(Bind([&] { ++later; }), SubscriptionType::Permanent);
    EXPECT_THROW(Bus.Publish(Hit{}), std::runtime_error);
    EXPECT_EQ(later, 0);
    Bus.Subscribe<Tick>(Bind([](const Tick&) { throw std::runtime_error("broken"); }), SubscriptionType::Permanent);
    Bus.Subscribe<Tick>(Bind([&] { ++later; }), SubscriptionType::Permanent);
    // Tick is guarded: the exception stays inside Publish, and the second handler is still called.
    Bus.Publish(Tick{});
    EXPECT_EQ(later, 1);
}

// Writes the bare name when the message came and the name in brackets when the wait was cut off.
// The name is a copy, since the coroutine outlives the call; the log must live until the wait
// ends.
Task<> Await(Task<> message, std::string* log, std::string name) {
    *log += co_await message.Quiet() ? name : "(" + name + ")";
}

TEST_F(Messaging, EndsWaitsInsideTheFittingMessageOrWithTheirScene) {
    std::string log;
    Await(Awaiter.WaitForMessage<Hit>(SubscriptionType::Permanent), &log, "first ").Forget();
    Await(Awaiter.WaitForMessage<Hit>(Bind([](const Hit& hit) { return hit.Damage > 5; }), SubscriptionType::Permanent),
          &log, "strong ")
        .Forget();
    Await(Awaiter.WaitForMessage<Opened>(SubscriptionType::Disposable), &log, "opened").Forget();
    // A hit of 1 ends the first wait but not the strong one, which asks for more than 5. The log
    // is read without a frame in between, so a wait ends within Publish.
    Bus.Publish(Hit{1});
    EXPECT_EQ(log, "first ");
    Bus.Publish(Hit{9});
    // A wait ends once; the second strong hit adds nothing.
    Bus.Publish(Hit{9});
    EXPECT_EQ(log, "first strong ");
    ChangeScene();
    // The log of the wait that was cut off is read one frame later.
    World.Frame();
    EXPECT_EQ(log, "first strong (opened)");
}

}  // namespace
}  // namespace game
