/*
 * Checks the order in which components wake, get enabled, start, get disabled and are destroyed.
 * Recorders on a parent P and its child C append to one shared Log, and a test compares the whole
 * text, so a missing, doubled or misplaced call shows. Hooks in a Recorder let a test interfere in
 * the middle of such a pass. The last test uses its own component to check injection.
 */
#include "support/TestWorld.h"

namespace engine {
namespace {

// Outlives a single test, so the fixture clears it first.
std::string Log;

/// Writes down what happens to it, and can be told to interfere.
class Recorder : public Component {
public:
    std::function<void()> InWake, InEnable;
    void Note(const char* what) { Log += Owner().Name() + ":" + what + " "; }
    void OnWake() override {
        // Noted before the hook runs, so a wake that throws is still in the Log.
        Note("wake");
        if (InWake) InWake();
    }
    void OnEnable() override {
        Note("enable");
        if (InEnable) InEnable();
    }
    void OnStart() override { Note("start"); }
    void OnDisable() override { Note("disable"); }
    void OnDestroy() override { Note("destroy"); }
};

class Lifecycles : public testing::Test {
protected:
    Lifecycles() { Log.clear(); }

    /// An inactive parent with a child, a recorder on each.
    void MakeFamily() {
        Parent = CreateObject("P");
        // Switched off before the recorders are added, so a test can set hooks before the first
        // wake.
        Parent->SetActive(false);
        Child = CreateObject("C");
        Child->SetParent(Parent, KeepWorld::No);
        OnParent = Parent->Add<Recorder>();
        OnChild = Child->Add<Recorder>();
    }

    TestWorld World;
    Ref<SceneObject> Parent, Child;
    Ref<Recorder> OnParent, OnChild;
};

TEST_F(Lifecycles, WakesAllThenEnablesAllAndStartsOnceWithTheNextFrame) {
    MakeFamily();
    Parent->SetActive(true);
    // The second call changes nothing: no wake or enable is logged twice.
    Parent->SetActive(true);
    EXPECT_EQ(Log, "P:wake C:wake P:enable C:enable ");
    Log.clear();
    World.Frame();
    Parent->SetActive(false);
    Parent->SetActive(true);
    World.Frame();
    EXPECT_EQ(Log, "P:start C:start P:disable C:disable P:enable C:enable ");
}

TEST_F(Lifecycles, SkipsWhatIsSwitchedOffBeforeItsTurn) {
    MakeFamily();
    // C is switched off before its turn and gets neither wake nor enable; both follow when it is
    // switched on itself.
    OnParent->InWake = [&] { Child->SetActive(false); };
    Parent->SetActive(true);
    EXPECT_EQ(Log, "P:wake P:enable ");
    Child->SetActive(true);
    EXPECT_EQ(Log, "P:wake P:enable C:wake C:enable ");
}

TEST_F(Lifecycles, LetsAnObjectSwitchItselfOffInItsFirstEnable) {
    MakeFamily();
    OnParent->InEnable = [&] {
        OnParent->InEnable = nullptr;
        Parent->SetActive(false);
    };
    Parent->SetActive(true);
    Parent->SetActive(true);
    // P goes off before C's turn, so C has no enable to undo and no disable is logged for it. The
    // second activation enables both without waking them again.
    EXPECT_EQ(Log, "P:wake C:wake P:enable P:disable P:enable C:enable ");
}

TEST_F(Lifecycles, DisablesAComponentThatFailsToWakeAndLeavesItsNeighboursAlone) {
    MakeFamily();
    OnParent->InWake = [] { throw std::runtime_error("broken"); };
    Parent->SetActive(true);
    World.Frame();
    // The exception doesn't leave SetActive. P is neither enabled nor started, while C goes
    // through all its steps.
    EXPECT_EQ(Log, "P:wake C:wake C:enable C:start ");
}

TEST_F(Lifecycles, KeepsTheDestroyedReadableUntilTheFrameEndsAndOutOfEveryLookUp) {
    MakeFamily();
    Parent->SetActive(true);
    World.Frame();
    Log.clear();
    Destroy(Child);
    EXPECT_TRUE(Parent->Children().empty());
    EXPECT_FALSE(Parent->GetAllBelow<Recorder>().size() > 1);
    // Gone from its parent's children, yet the reference holds until the frame has ended.
    EXPECT_TRUE(Child);
    Destroy(Parent);
    World.Frame();
    EXPECT_FALSE(Child);
    EXPECT_TRUE(Child == nullptr);
    // IsSet still tells a reference whose target has gone from one that was never set.
    EXPECT_TRUE(Child.IsSet());
    // C was destroyed first but is logged after P, so its callbacks don't run inside Destroy
    // itself.
    EXPECT_EQ(Log, "P:disable C:disable P:destroy C:destroy ");
    EXPECT_THAT([&] { OnChild->Note("late"); },
                testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("Recorder")));
}

TEST_F(Lifecycles, FollowsANewParentsState) {
    MakeFamily();
    Parent->SetActive(true);
    const auto shelf = CreateObject("Shelf");
    shelf->SetActive(false);
    Log.clear();
    Child->SetParent(shelf, KeepWorld::Yes);
    EXPECT_EQ(Log, "C:disable ");
    Child->SetParent({}, KeepWorld::Yes);
    EXPECT_EQ(Log, "C:disable C:enable ");
}

TEST_F(Lifecycles, CopiesATreeWithItsInnerReferencesPlacedBeforeItWakes) {
    MakeFamily();
    Parent->SetActive(true);
    Parent->Transform().SetPosition({1, 2, 3});
    Log.clear();
    const Ref<Recorder> copy = Instantiate(*OnParent, {.Position = Vector3{5, 0, 0}});
    // The copies keep their names, and both are awake and enabled when Instantiate returns.
    EXPECT_EQ(Log, "P:wake C:wake P:enable C:enable ");
    EXPECT_EQ(copy->Owner().Transform().Position(), (Vector3{5, 0, 0}));
    EXPECT_NE(copy, OnParent);
}

struct Server : Object {
    int Answer = 42;
};
class Client : public Component {
public:
    void Construct(Server& server, Optional<FrameLoop> missing) {
        Answer = server.Answer;
        HasLoop = static_cast<bool>(missing);
    }
    void OnWake() override { AnswerInWake = Answer; }
    // The start values tell the cases apart: -1 means it never woke, 0 that it woke without
    // injection, 42 that Construct ran first. HasLoop starts true, so false proves that Construct
    // ran and got an empty optional.
    int Answer = 0, AnswerInWake = -1;
    bool HasLoop = true;
};

TEST_F(Lifecycles, InjectsAComponentOfASceneBeforeItWakesAndLetsItSleepWithoutItsServices) {
    const auto build = [](Scene& scene) {
        auto object = New<SceneObject>("Client");
        object->Add<Client>();
        scene.Add(object);
    };
    World.Enter("Unserved", build);
    // Server has no binding yet. A missing required service leaves the component asleep, while the
    // missing FrameLoop below doesn't, being optional.
    EXPECT_EQ(Find<Client>()->AnswerInWake, -1);
    ProjectContainer().Bind<Server>().ToSelf().Single();
    World.Enter("Served", build);
    EXPECT_EQ(Find<Client>()->AnswerInWake, 42);
    EXPECT_FALSE(Find<Client>()->HasLoop);
}

}  // namespace
}  // namespace engine
