/*
 * Checks which elements hear of presses, drags, clicks and leaving, and in what order. A
 * RecordingWorld feeds pointer positions to the event system, and the recorders on its elements
 * append a line for each call to one shared list. Tests take that list and compare it as a whole,
 * so an extra or misplaced event fails as surely as a lacking one. Taking also empties the list,
 * and each comparison covers only what came since the last one. Places are given from the middle
 * of a 1920 by 1080 screen, where new targets stand by default.
 */
#include "PointerWorld.h"
#include "engine/interface/pointer/PointerTrigger.h"
#include "engine/time/ClockControl.h"

using namespace engine;

namespace {

using Lines = std::vector<std::string>;

/// Writes down what happens to an element.
struct Recorder : Component, IPointerDown, IPointerUp, IPointerClick, IPointerExit {
    void OnPointerDown(const PointerEvent&) override { Write("down"); }
    void OnPointerUp(const PointerEvent&) override { Write("up"); }
    void OnPointerClick(const PointerEvent&) override { Write("click"); }
    void OnPointerExit(const PointerEvent&) override { Write("exit"); }
    void Write(std::string what) {
        Events->push_back(Name.empty() ? what : Name + " " + what);
        // Called after the line is written, so a test can switch the element off in the middle of
        // an event and still find that event in the list.
        if (Then) Then(what);
    }
    // Not owned: AddTarget() points it at the world's list, which must happen before the first
    // event.
    Lines* Events = nullptr;
    std::string Name;
    std::function<void(const std::string&)> Then;
};

/// As a scroll view does it.
struct DragRecorder : Component, IBeginDrag, IDrag, IEndDrag {
    void OnBeginDrag(const PointerEvent& event) override { Write("begin", event); }
    void OnDrag(const PointerEvent& event) override {
        Write("drag", event);
        // Sums up the steps, so a test can tell whether the way before the drag began was lost.
        Moved += event.Delta;
    }
    void OnEndDrag(const PointerEvent& event) override { Write("end", event); }
    virtual void Write(const std::string& what, const PointerEvent&) { Events->push_back("list " + what); }
    Lines* Events = nullptr;
    Vector2 Moved;
};

/// As the game's buttons do it: drags are handed on.
struct PassingButton final : Recorder, IBeginDrag, IDrag, IEndDrag {
    void OnBeginDrag(const PointerEvent& event) override { Pass<IBeginDrag>("begin", event); }
    void OnDrag(const PointerEvent& event) override { Pass<IDrag>("drag", event); }
    void OnEndDrag(const PointerEvent& event) override { Pass<IEndDrag>("end", event); }
    template <class Handler>
    void Pass(const std::string& what, const PointerEvent& event) {
        // Writes its own line before passing the event on, so the button stands before the list in
        // the record.
        Write(what);
        // Looks for the next handler of the same kind above this button. Without this the list
        // would not hear of drags that begin on it.
        EventSystem::Current()->PassUp<Handler>(*this, event);
    }
};

class RecordingWorld : public PointerWorld {
public:
    template <class T = Recorder>
    Ref<T> AddTarget(const Component& parent, Vector2 size, Vector2 position = {}, std::string name = {}) {
        const Ref<T> target = Add<T>(parent, size, position);
        // The image gives the pointer something to hit; a recorder alone has no surface.
        target->Owner().template Add<Image>();
        target->Events = &Happened;
        // Only recorders have a name; a DragRecorder always signs as "list".
        if constexpr (std::is_base_of_v<Recorder, T>) target->Name = std::move(name);
        return target;
    }
    // Hands out the lines so far and leaves an empty list behind.
    Lines Take() { return std::exchange(Happened, {}); }

    Lines Happened;
};

}  // namespace

TEST(Pointer, PressesAndClicksInOrder) {
    struct Case {
        std::string_view What;
        std::vector<std::pair<float, bool>> Way;  // x and pressed, frame by frame
        Lines Expected;
    };
    // The target reaches from -50 to 50, so x = 90 lies outside. Coming back before the release
    // still earns a click, while a press that began outside gives neither down, up nor click, only
    // the exit.
    const Case cases[] = {
        {"press and release", {{0, false}, {0, true}, {0, false}}, {"down", "up", "click"}},
        {"leave and come back", {{0, true}, {90, true}, {0, true}, {0, false}}, {"down", "exit", "up", "click"}},
        {"release outside", {{0, true}, {90, true}, {90, false}}, {"down", "exit", "up"}},
        {"press outside", {{90, true}, {0, true}, {0, false}, {90, false}}, {"exit"}},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.What);
        RecordingWorld world;
        world.AddTarget(*world.Root, {100, 100});
        // Pointer events must arrive even when game time stands still.
        Clock::SetTimeScale(0);  // full-screen windows pause the game
        for (const auto& [x, isPressed] : test.Way) world.Mouse({x, 0}, isPressed);
        EXPECT_EQ(world.Take(), test.Expected);
    }
}

TEST(Pointer, ScrollsAListWithoutPressingWhatLiesInIt) {
    RecordingWorld world;
    const Ref<DragRecorder> list = world.AddTarget<DragRecorder>(*world.Root, {400, 400});
    world.AddTarget(*list, {100, 100}, {-100, 0}, "plain");
    world.AddTarget<PassingButton>(*list, {100, 100}, {100, 0}, "game");

    // The press is at -100 and a drag needs more than 10 pixels: -90 is exactly 10 away, -89 is
    // 11.
    world.Mouse({-100, 0}, true);
    world.Mouse({-90, 0}, true);
    EXPECT_EQ(world.Take(), (Lines{"plain down"})) << "10 pixels are no drag yet";
    world.Mouse({-89, 0}, true);
    // The plain element has no drag handlers, so the list above it takes the drag. The press is
    // ended with an up, and no click follows on release.
    EXPECT_EQ(world.Take(), (Lines{"plain up", "list begin", "list drag"}));
    EXPECT_TRUE(IsNear(list->Moved, {11, 0})) << "the way to its beginning included";
    // A frame without movement must add no drag; the 9 pixels after it bring the sum to 20.
    world.Mouse({-89, 0}, true);
    world.Mouse({-80, 0}, true);
    world.Mouse({-80, 0}, false);
    EXPECT_EQ(world.Take(), (Lines{"list drag", "list end"}));
    EXPECT_TRUE(IsNear(list->Moved, {20, 0}));

    world.Mouse({100, 0}, false);
    // Drops what moving over to the other button has caused, such as leaving the first one.
    world.Take();
    world.Mouse({100, 0}, true);
    world.Mouse({100, 11}, true);
    world.Mouse({100, 11}, false);
    // This button handles the drag itself, so it keeps its press and still gets its click. Each
    // step shows the button first and the list after it.
    EXPECT_EQ(world.Take(), (Lines{"game down", "game begin", "list begin", "game drag", "list drag", "game up",
                                   "game click", "game end", "list end"}));
}

TEST(Pointer, LetsAHandSlipAsFarOnAFineScreen) {
    RecordingWorld world;
    world.Window->SetSize({3840, 2160});
    world.AddTarget<PassingButton>(*world.Root, {200, 200});
    // Mouse() adds half of 1920 by 1080, so this reaches pixel (1920, 1080), the middle of the
    // larger screen.
    const Vector2 middle{960, 540};  // as this mouse counts
    world.Mouse(middle, true);
    // Twice the pixels on each side double the allowance from 10 to 20; 21 is the first distance
    // that drags.
    world.Mouse(middle + Vector2{20, 0}, true);
    EXPECT_EQ(world.Take(), (Lines{"down"}));
    world.Mouse(middle + Vector2{21, 0}, true);
    EXPECT_EQ(world.Take(), (Lines{"begin", "drag"}));
}

TEST(Pointer, TellsNothingMoreToWhoeverWasSwitchedOff) {
    RecordingWorld world;
    const Ref<Recorder> button = world.AddTarget(*world.Root, {100, 100});
    world.Mouse({0, 0}, true);
    button->Owner().SetActive(false);
    // A frame with the button off, in which the press is forgotten. Being active again before the
    // release doesn't bring it back.
    world.Mouse({0, 0}, true);
    button->Owner().SetActive(true);
    world.Mouse({0, 0}, false);
    EXPECT_EQ(world.Take(), (Lines{"down"}));
    world.Mouse({0, 0}, true);
    world.Mouse({0, 0}, false);
    EXPECT_EQ(world.Take(), (Lines{"down", "up", "click"}));

    world.Mouse({0, 0}, true);
    Destroy(Ref<Object>(button->Owner()));
    // Lets the destruction take effect before the release, which then finds nobody to tell.
    world.Frame();
    world.Mouse({0, 0}, false);
    EXPECT_EQ(world.Take(), (Lines{"down"}));
}

TEST(Pointer, LeavesInnerObjectsFirst) {
    RecordingWorld world;
    const Ref<Recorder> outer = world.AddTarget(*world.Root, {200, 200}, {}, "outer");
    world.AddTarget(*outer, {50, 50}, {}, "inner");
    world.Mouse({0, 0}, false);
    // The inner target ends at 25 and the outer one at 100, so 60 leaves only the inner one.
    world.Mouse({60, 0}, false);
    EXPECT_EQ(world.Take(), (Lines{"inner exit"})) << "still on the outer one";
    world.Mouse({0, 0}, false);
    world.Mouse({500, 0}, false);
    EXPECT_EQ(world.Take(), (Lines{"inner exit", "outer exit"}));

    // A finger leaves when it is lifted.
    PointerState finger{.Id = 3, .Position = {960, 540}, .IsPressed = true};
    world.Events->Process({&finger, 1});
    // An empty list means the finger is gone, although it was last seen pressed. That ends the
    // press with an up and leaves both objects, the inner one first.
    world.Events->Process({});
    EXPECT_EQ(world.Take(), (Lines{"inner down", "inner up", "inner exit", "outer exit"})) << "taken away: no click";
}

TEST(Pointer, HitsWhatIsInFront) {
    RecordingWorld world;
    world.AddTarget(*world.Root, {200, 200}, {}, "behind");
    const Ref<Recorder> front = world.AddTarget(*world.Root, {200, 200}, {}, "front");
    const Ref<Image> image = front->Owner().Get<Image>();
    const Ref<CanvasGroup> group = front->Owner().Add<CanvasGroup>();
    // Presses in the middle and gives the name of whoever heard the down: "front down" becomes
    // "front".
    const auto pressed = [&] {
        detail::ClockControl::BeginFrame(1);  // no double tap
        world.Mouse({0, 0}, true);
        world.Mouse({0, 0}, false);
        const Lines log = world.Take();
        for (const std::string& line : log) {
            if (line.ends_with("down")) return line.substr(0, line.find(' '));
        }
        return std::string("nobody");
    };
    EXPECT_EQ(pressed(), "front") << "without a picture it still stands in the way";
    group->SetAlpha(0);
    EXPECT_EQ(pressed(), "front") << "an invisible one too";
    // Such a group still stops the pointer but keeps the press from its elements, so "behind"
    // doesn't get it either.
    group->SetInteractable(false);
    EXPECT_EQ(pressed(), "nobody") << "dropped, not handed on";
    // Now the group lets the pointer through, and what lies behind can be hit.
    group->SetBlocksRaycasts(false);
    EXPECT_EQ(pressed(), "behind");
    // A disabled group has no say: both settings above lose their effect though they are still
    // set.
    group->SetEnabled(false);
    EXPECT_EQ(pressed(), "front");
    image->SetRaycastTarget(false);
    EXPECT_EQ(pressed(), "behind");
    image->SetRaycastTarget(true);
    image->SetEnabled(false);
    EXPECT_EQ(pressed(), "behind");
    image->SetEnabled(true);

    const Ref<Canvas> own = front->Owner().Add<Canvas>();
    EXPECT_EQ(pressed(), "behind") << "a canvas needs a raycaster of its own";
    const Ref<PointerRaycaster> raycaster = front->Owner().Add<PointerRaycaster>();
    EXPECT_EQ(pressed(), "front");
    // No frame runs after these two calls, so the very next press must already do without both.
    Destroy(Ref<Object>(raycaster));
    Destroy(Ref<Object>(own));
    EXPECT_EQ(pressed(), "front") << "gone for the next look-up";

    const Ref<RectClip> clip = world.Add<RectClip>(*world.Root, {100, 100}, {-100, 0});
    // The clip spans -150 to -50. The target keeps its place around 0, so a press in the middle
    // now falls on a part that is cut off.
    front->Owner().SetParent(Ref<SceneObject>(clip->Owner()), KeepWorld::Yes);
    EXPECT_EQ(pressed(), "behind") << "only the visible half is hit";
}

TEST(Pointer, ReachesTheSceneBehindTheWholeStack) {
    RecordingWorld world;
    const Ref<Camera> camera = world.Spawn<Camera>("Camera");
    camera->SetMain(true);
    // Turned to look along the X axis, on which the signs stand 5 and 10 away, facing the same
    // way.
    camera->Owner().Transform().SetEulerAngles({0, 90, 0});
    const auto addSign = [&](std::string name, float distance) {
        const Ref<Canvas> sign = world.AddCanvas(name, CanvasMode::World);
        sign->Owner().Add<PointerRaycaster>();
        sign->Owner().Transform().SetPosition({distance, 0, 0});
        sign->Owner().Transform().SetEulerAngles({0, 90, 0});
        world.AddTarget(*sign, {2, 2}, {}, std::move(name));
        return sign;
    };
    const Ref<Canvas> near = addSign("near", 5);
    addSign("far", 10);
    const Ref<Recorder> button = world.AddTarget(*world.Root, {10, 10}, {}, "button");
    const auto pressed = [&] {
        detail::ClockControl::BeginFrame(1);  // no double tap
        world.Mouse({0, 0}, false);
        // Moving first and dropping those lines removes the exits caused by the last change, so
        // the first line left is the down.
        world.Take();
        world.Mouse({0, 0}, true);
        world.Mouse({0, 0}, false);
        // Needs at least one line, so each call must find something to hit.
        return world.Take().front();
    };
    EXPECT_EQ(pressed(), "button down");
    // With the flat button out of the way the pointer reaches the scene, where the nearer sign
    // wins over the farther one.
    button->Owner().SetActive(false);
    EXPECT_EQ(pressed(), "near down");
    near->SetEnabled(false);
    EXPECT_EQ(pressed(), "far down");
}

TEST(Pointer, TapsTwiceOnTheSameThingOrOnce) {
    RecordingWorld world;
    world.AddTarget(*world.Root, {200, 200}, {}, "behind");
    const Ref<Recorder> window = world.AddTarget(*world.Root, {200, 200}, {}, "window");
    const auto tapTwice = [&] {
        // Moves the clock on once before the pair, so the first tap has nothing to do with an
        // earlier one while both taps belong together.
        detail::ClockControl::BeginFrame(1);
        for (const bool isPressed : {true, false, true, false}) world.Mouse({0, 0}, isPressed);
        return std::ranges::count_if(world.Take(), [](const auto& line) { return line.ends_with("click"); });
    };
    EXPECT_EQ(tapTwice(), 2);
    window->Then = [&](const std::string& what) {
        // The window closes on the first click, so the second tap lands on "behind", which must
        // not take it.
        if (what == "click") window->Owner().SetActive(false);
    };
    EXPECT_EQ(tapTwice(), 1) << "the other half was meant for the window";
    // The window is still off, so both taps begin on "behind" and count.
    EXPECT_EQ(tapTwice(), 2);
}

TEST(Pointer, LetsWhoMissedAButtonPressAgainAtOnce) {
    RecordingWorld world;
    world.AddTarget(*world.Root, {200, 200}, {}, "panel");
    world.AddTarget(*world.Root, {20, 20}, {}, "button");
    detail::ClockControl::BeginFrame(1);
    // The button reaches only to 10: the tap at 14 hits the panel, the one at 4 the button. Coming
    // at once after a miss must not cost the second tap its click.
    for (const Vector2 place : {Vector2{14, 0}, Vector2{4, 0}}) {
        world.Mouse(place, true);
        world.Mouse(place, false);
    }
    EXPECT_EQ(std::ranges::count(world.Take(), "button click"), 1);
}

TEST(Pointer, RemembersWhatWasUnderItBeforeTheEvents) {
    RecordingWorld world;
    const Ref<Recorder> window = world.AddTarget(*world.Root, {100, 100});
    window->Then = [&](const std::string& what) {
        if (what != "down") return;
        window->Owner().SetActive(false);
        // Asked from within the event, after the window has gone. The answer must still come from
        // what lay there when the press arrived.
        EXPECT_TRUE(world.Events->IsPointerOver(-1)) << "the same press doesn't start the joystick behind";
    };
    world.Mouse({0, 0}, true);
    // Pointer -1 is the mouse. Its answer lasts until the next frame of input, which finds the
    // window gone; no pointer 0 was ever reported.
    EXPECT_TRUE(world.Events->IsPointerOver(-1));
    EXPECT_FALSE(world.Events->IsPointerOver(0));
    world.Mouse({0, 0}, true);
    EXPECT_FALSE(world.Events->IsPointerOver(-1));
    Destroy(Ref<Object>(world.Events));
    world.Frame();
    // Without its event system the world must leave none behind as the current one.
    EXPECT_FALSE(EventSystem::Current());
}

TEST(PointerTrigger, TakesOnlyWhatItHasEntriesFor) {
    RecordingWorld world;
    const Ref<Recorder> outer = world.AddTarget(*world.Root, {200, 200}, {}, "outer");
    const Ref<PointerTrigger> trigger = world.Add<PointerTrigger>(*outer, {100, 100});
    trigger->Owner().Add<Image>();
    // Add() returns the number by which the entry is removed further down.
    const int entry = trigger->Add(PointerKind::Down, Bind([&] { world.Happened.push_back("trigger down"); }));
    world.Mouse({0, 0}, true);
    world.Mouse({0, 0}, false);
    // The trigger takes the press but has no entry for clicks, so the click goes on to the outer
    // target. That one hears no down or up, because the press was not its own.
    EXPECT_EQ(world.Take(), (Lines{"trigger down", "outer click"}));
    trigger->Remove(entry);
    detail::ClockControl::BeginFrame(1);
    world.Mouse({0, 0}, true);
    // With its only entry gone the trigger no longer takes the press, although its image is still
    // in front.
    EXPECT_EQ(world.Take(), (Lines{"outer down"}));
}
