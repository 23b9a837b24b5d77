/*
 * Drives controllers, views, subscriptions, state machines and delayed work through their life
 * cycles and compares the order of what happened. A controller owns a model and hands it to the
 * views it finds below it. Views and states then subscribe to the model's events and let go again
 * when disabled or left. Nearly every hook appends a word to the shared Log string, so one
 * comparison covers both the calls and their order.
 */
#include "game/core/BaseController.h"
#include "game/core/CoroutineHandler.h"
#include "game/core/DelayedTaskManager.h"
#include "game/core/StateSwitcherView.h"
#include "support/TestWorld.h"

namespace game {
namespace {

// Shared by the tests of this file, so the fixture empties it before each one.
std::string Log;

struct DoorModel : BaseModel {
    Event<> OnOpened;
};
class DoorView : public Initiable<DoorModel> {
public:
    void OnInitializing() override { Log += "init "; }
    void OnSubscribeEvents() override {
        Log += "sub ";
        subscriptions.Add(Model->OnOpened, Bind<&DoorView::Open>(this));
    }
    // This only notes the call. The subscription made through subscriptions is ended by the base
    // class, which is why Open stays silent after Deactivate.
    void OnUnsubscribeEvents() override { Log += "unsub "; }
    void Open() { Log += "open "; }
};
class LampView : public Initiable<DoorModel> {};
class DoorController : public BaseController<DoorModel, Initiable<DoorModel>> {
public:
    void Open() { model.OnOpened(); }

protected:
    void OnInit() override { Log += "ready "; }
    void OnControllerEnable() override { subscriptions.Add(model.OnOpened, Bind<&DoorController::Ring>(this)); }

private:
    void Ring() { Log += "ring "; }
};

class Controllers : public testing::Test {
protected:
    Controllers() { Log.clear(); }
    TestWorld World;
};

TEST_F(Controllers, InitialiseTheirViewsOnceAndFollowTheModelWhileEnabled) {
    const auto object = CreateObject("Door");
    // Kept inactive so that ForceInit, and not waking, does the initialising. Becoming active
    // afterwards must not do it a second time.
    object->SetActive(false);
    const auto controller = object->Add<DoorController>();
    const auto view = object->Add<DoorView>();
    controller->ForceInit();
    // The view gets its model first, then the controller is ready, and subscribing comes last.
    EXPECT_EQ(Log, "init ready sub ");
    object->SetActive(true);
    EXPECT_EQ(Log, "init ready sub ");
    Log.clear();
    controller->Deactivate();
    // Raised while nobody follows the model, so it leaves no word. The second Open is the one that
    // is heard, by the view first and by the controller after it.
    controller->Open();
    controller->Activate();
    controller->Open();
    EXPECT_EQ(Log, "unsub sub open ring ");
    EXPECT_EQ(controller->GetView<DoorView>(), view);
    EXPECT_THROW(controller->GetView<LampView>(), std::runtime_error);
    Log.clear();
    // A shared model would wake the original view and controller as well, and "open ring" would
    // appear twice.
    Instantiate(*controller)->Open();  // with a model of its own
    EXPECT_EQ(Log, "init ready sub open ring ");
    Destroy(view);
    // The frame lets the destruction happen before the controller meets the dead view.
    World.Frame();
    controller->Deactivate();  // passes over the view that is gone
    controller->ClearNullViews();
    EXPECT_THROW(controller->GetView<DoorView>(), std::runtime_error);
}

TEST_F(Controllers, FindTheViewsBelowThemExceptForThoseOfAnother) {
    const auto add = [](const Ref<SceneObject>& parent, std::string name) {
        const auto child = CreateObject(std::move(name));
        child->SetParent(parent, KeepWorld::No);
        return child;
    };
    const auto house = CreateObject("House");
    house->SetActive(false);
    const auto outer = house->Add<DoorController>();
    const auto lamp = add(add(house, "Hall"), "Lamp")->Add<LampView>();
    // Cellar has a controller of its own, so Hatch belongs to that one. Lamp lies two levels below
    // House with no controller in between and goes to the outer one.
    const auto cellar = add(house, "Cellar");
    const auto inner = cellar->Add<DoorController>();
    const auto hatch = add(cellar, "Hatch")->Add<DoorView>();
    house->SetActive(true);
    EXPECT_EQ(outer->GetView<LampView>(), lamp);
    EXPECT_THROW(outer->GetView<DoorView>(), std::runtime_error);
    EXPECT_EQ(inner->GetView<DoorView>(), hatch);

    Log.clear();
    const auto late = add(house, "Late")->Add<DoorView>();
    // The outer controller is already enabled, so the new view is initialised and subscribed at
    // once. It joined the model's event after the controller, hence "ring" before "open". Hatch
    // stays silent because its model is another one.
    outer->AddView(late);
    outer->Open();
    EXPECT_EQ(Log, "init sub ring open ");
}

TEST_F(Controllers, EndWhatTheyFollowWhateverBecameOfTheSender) {
    struct Bell {
        Event<> OnRung;
        Query<int> Loudness{1};
    };
    auto gone = std::make_unique<Bell>();
    Bell kept;
    Subscriptions subscriptions;
    const auto note = Bind([] { Log += "rung "; });
    // Both bells get a listener and an answer, but one of them is destroyed before the
    // subscriptions are cleared. Clear must cope with a sender that no longer exists.
    for (Bell* bell : {gone.get(), &kept}) {
        subscriptions.Add(bell->OnRung, note);
        subscriptions.Answer(bell->Loudness, Bind([] { return 5; }));
    }
    // Ends everything in the middle of a raise. The first note has run by then, the one added
    // after this must not, and the second raise finds nobody.
    subscriptions.Add(kept.OnRung, Bind([&] { subscriptions.Clear(); }));
    subscriptions.Add(kept.OnRung, note);
    EXPECT_EQ(kept.Loudness(), 5);
    gone = nullptr;
    kept.OnRung();
    kept.OnRung();
    EXPECT_EQ(Log, "rung ") << "nothing comes after the end, not even in the same raise";
    // Without an answer the query gives its own default again.
    EXPECT_EQ(kept.Loudness(), 1);
    EXPECT_TRUE(kept.OnRung.IsEmpty());
}

TEST_F(Controllers, HearTheLastWordOfAHubWheneverTheyBegin) {
    struct Weather {
        std::string Name;
    };
    EventHolder<Weather>::CallEvent({"rain "});
    Subscriptions subscriptions;
    const auto look = Bind([](const Weather& weather) { Log += weather.Name; });
    for (int i = 0; i < 2; ++i) {
        subscriptions.Clear();
        // With true, the last event is replayed at once, which gives one "rain" per round. Clear
        // drops the listener of the round before, so "sun" is heard once and not twice.
        subscriptions.Hear<Weather>(look, true);
    }
    EventHolder<Weather>::CallEvent({"sun "});
    EXPECT_EQ(Log, "rain rain sun ");
}

// Missing gets no state on purpose, to see what a switch to it does.
enum class Phase { Closed, Open, Missing };
using DoorState = ModelState<DoorModel, Phase>;
struct ClosedDoorState final : DoorState {
    using DoorState::DoorState;
    void Enter() override { SwitchOn(model->OnOpened, Phase::Open); }
};
// Closes itself after one second. What Enter subscribes ends with the state, so "already" can be
// heard only while the door is open.
struct OpenDoorState final : DoorState {
    using DoorState::DoorState;
    void Enter() override {
        subscriptions.Add(model->OnOpened, Bind(this, [] { Log += "already "; }));
        DoAfter(1, Bind(this, [this] { SetState(Phase::Closed); }));
    }
    void Exit() override { Log += "shut "; }
};
class DoorStates final : public StateSwitcherView<Initiable<DoorModel>, DoorState, Phase> {
    void AddStates() override {
        AddState<ClosedDoorState>(Phase::Closed);
        AddState<OpenDoorState>(Phase::Open);
    }
};

TEST_F(Controllers, LetStatesFollowTheModelOnlyWhileTheyAreCurrent) {
    const auto door = CreateObject("Door");
    door->SetActive(false);
    const auto controller = door->Add<DoorController>();
    const auto states = door->Add<DoorStates>();
    door->SetActive(true);
    states->StateChanged.Add(Bind([](Phase phase) { Log += phase == Phase::Open ? "opened " : "closed "; }));
    Log.clear();
    controller->Open();
    controller->Open();
    // The first raise switches the state before the controller rings. The listener that the open
    // state adds meanwhile is not called in that same raise. In the second it stands behind the
    // controller, hence "ring already".
    EXPECT_EQ(Log, "opened ring ring already ");
    Log.clear();
    World.Step(1.1f);
    EXPECT_EQ(Log, "shut closed ");
    // Neither a phase without a state nor the phase that is already current does anything: no
    // Exit, no StateChanged.
    states->SetState(Phase::Missing);
    states->SetState(Phase::Closed);
    EXPECT_EQ(states->CurrentState(), Phase::Closed);
    EXPECT_EQ(Log, "shut closed ");
}

enum class Mood { Calm, Angry, Unknown };
// Logs + on entering, - on leaving and its bare name on each update. OnInput lets a test act from
// inside the frame's input step.
struct MoodState : BaseState {
    explicit MoodState(std::string name) : Name(std::move(name)) {}
    void Enter() override { Log += "+" + Name + " "; }
    void Exit() override { Log += "-" + Name + " "; }
    void HandleInput() override {
        if (OnInput) OnInput();
    }
    void LogicUpdate() override { Log += Name + " "; }
    std::string Name;
    std::function<void()> OnInput;
};
class MoodController : public StateMachineController<MoodState, Mood> {
public:
    void Init() override {
        AddState(Mood::Calm, New<MoodState>("calm"));
        AddState(Mood::Angry, New<MoodState>("angry"));
        SetState(Mood::Calm);
    }
};

TEST_F(Controllers, SwitchStatesByValueAndDriveTheCurrentOne) {
    const auto controller = World.Spawn<MoodController>("Mood");
    controller->Init();
    controller->OnStateChangedWithType.Add(
        Bind([](Mood mood) { Log += std::to_string(static_cast<int>(mood)) + " "; }));
    controller->SetState(Mood::Calm)->OnInput = [&] { controller->SetState(Mood::Angry); };
    // Init has already entered Calm, before the listener was there. Setting it again raises the
    // event, 0 for Calm, but doesn't enter the state a second time.
    EXPECT_EQ(Log, "+calm 0 ");
    EXPECT_THROW(controller->SetState(Mood::Unknown), std::out_of_range);
    // The failed switch must not have left the old state.
    EXPECT_EQ(controller->CurrentState(), Mood::Calm);
    Log.clear();
    World.Frame();
    // Input comes before the update, so the state chosen during input is the one updated in the
    // same frame.
    EXPECT_EQ(Log, "-calm +angry 1 angry ");
    Log.clear();
    Destroy(controller);
    World.Frame();
    // The state is updated once more in the frame of the destruction and then left properly.
    EXPECT_EQ(Log, "angry -angry ");
}

TEST_F(Controllers, DelayActionsUnderKeysAndOnAHandler) {
    const auto delays = New<DelayedTaskManager>();
    const auto note = [](std::string text) { return Bind([text] { Log += text; }); };
    delays->ScheduleTask("card", 1, note("first"));
    // The same key replaces the waiting task, so "first" never runs.
    delays->ScheduleTask("card", 1, note("second"));
    delays->ScheduleTask("other", 1, note("other"));
    delays->CancelTask("other");
    World.Step(1.1f);
    EXPECT_EQ(Log, "second");
    EXPECT_FALSE(delays->IsTaskPending("card"));

    Log.clear();
    const auto handler = World.Spawn<CoroutineHandler>("Handler");
    const RoutineHandle loop = handler->LoopCoroutine(0.5f, note("."));
    handler->LoopRealTimeCoroutine(0.5f, note("!"));
    // A loop waits for its first interval and doesn't start with a call.
    EXPECT_EQ(Log, "");
    // Game time stands still while real time goes on: of two loops with the same interval, only
    // the real-time one fires in these 0.6 seconds.
    Clock::SetTimeScale(0);
    World.Step(0.6f);
    EXPECT_EQ(Log, "!");
    Clock::SetTimeScale(1);
    handler->KillCoroutine(loop);
    // A real-time loop stops as well once its owner is inactive, so two more seconds add nothing.
    handler->Owner().SetActive(false);
    World.Step(2);
    EXPECT_EQ(Log, "!");
}

}  // namespace
}  // namespace game
