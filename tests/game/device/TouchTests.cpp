/*
 * Passes touches and keys through a whole small game and checks the steering and swipes that come
 * out. The handler's events are written into one string, and each helper gives one input, runs a
 * frame, updates the handler and returns what was added. The first two tests compare these strings
 * for fingers and keys. The last lays a second surface over the screen and listens to its swipe
 * events directly, running frames without updating the handler itself.
 */
#include "engine/assets/AssetStore.h"
#include "engine/interface/pointer/EventSystem.h"
#include "game/device/InputHandler.h"
#include "game/device/InputSystem.h"
#include "game/device/SwipeSystem.h"
#include "support/TestGame.h"
#include "support/TestHand.h"

namespace game {
namespace {

/// A phone with 1080 x 2400 pixels, with a button at its lower edge.
struct Touch : testing::Test {
    Touch() {
        const auto config = New<InputConfig>();
        config->BlindZone = 0.1f;
        config->SensitivityLimit = 2;
        AssetStore::Current().Put("InputConfig", config);
        Game.Get<IInputConfig>().Initialize();
        Handler.OnPress.Add(Bind([this] { Heard += "press "; }));
        Handler.OnStartDrag.Add(Bind([this] { Heard += "start "; }));
        // X and Z are written because a finger going up the screen steers along Z: 108 pixels up
        // is heard as "0.0,1.0*1.00".
        Handler.OnDrag.Add(Bind(
            [this](Vector3 way, float strength) { Heard += Format("{0:F1},{1:F1}*{2:F2} ", way.X, way.Z, strength); }));
        Handler.OnUnpress.Add(Bind([this] { Heard += "unpress "; }));
        Game.Build(R"({ "components": [{ "type": "EventSystem" }] })");
        Game.Build(R"({ "rect": { "at": "Fill" },
            "components": [{ "type": "Canvas", "ReferenceSize": [1080, 2400] }, { "type": "PointerRaycaster" }],
            "children": [{ "rect": { "at": "Bottom", "size": [1080, 200] }, "components": [{ "type": "Image" }] }] })");
        Game.Frame();
    }
    /// What the handler says in the next frame.
    std::string Hear() {
        Game.Frame();
        Handler.Update();
        // The exchange empties the record, so each expectation sees just the events since the
        // previous call.
        return std::exchange(Heard, "");
    }
    std::string Press(Vector2 place) { return Hand.Press(place), Hear(); }
    std::string Move(Vector2 place) { return Hand.Move(place), Hear(); }
    std::string Release(Vector2 place) { return Hand.Release(place), Hear(); }

    std::string Heard;
    // The order of these members matters. The hand is made from the window, the game binds both,
    // and the handler comes out of the game. They are destroyed in reverse, so the game goes while
    // the window, the hand and the record still exist.
    Ptr<Screen> Window = [] {
        const auto screen = New<Screen>();
        screen->SetSize({1080, 2400});
        return screen;
    }();
    TestHand Hand{*Window};
    TestGame Game{[this](Container& container) {
        container.Bind<Screen>().Instance(*Window);
        container.Bind<Input>().Instance(*Hand.Sees);
        container.Install<InputSystemProjectInstaller>();
        container.Install<InputSystemSceneInstaller>();
    }};
    InputHandler& Handler = Game.Get<InputHandler>();
};

TEST_F(Touch, SteersByTheWayFromWhereTheFingerWentDown) {
    const Vector2 start{500, 1000};
    EXPECT_EQ(Press(start), "press ");
    EXPECT_EQ(Move(start + Vector2{21, 0}), "") << "in the blind zone";
    EXPECT_EQ(Move(start + Vector2{0, 108}), "start 0.0,1.0*1.00 ");
    EXPECT_EQ(Move(start + Vector2{432, 0}), "1.0,0.0*2.00 ") << "no stronger beyond the largest drag";
    // Once a drag has started, the blind zone no longer silences it: the centre is reported as a
    // zero way with zero strength.
    EXPECT_EQ(Move(start), "0.0,0.0*0.00 ") << "back at the centre";
    EXPECT_EQ(Move({500, 100}), "0.0,-1.0*2.00 ") << "over the button";
    EXPECT_EQ(Release({500, 100}), "unpress ");
    EXPECT_EQ(Hear(), "");

    // What counts is where the finger went down. This press stays silent even after it leaves the
    // button, yet its release is still told, while the drag above kept steering over the same
    // spot.
    EXPECT_EQ(Press({500, 100}), "") << "on the button";
    EXPECT_EQ(Move({500, 1000}), "");
    EXPECT_EQ(Release({500, 1000}), "unpress ");

    EXPECT_EQ(Press({0, 2400}), "press ") << "in a corner";
    EXPECT_EQ(Move({108, 2400}), "start 1.0,0.0*1.00 ");
    Window->SetSize({500, 1000});
    EXPECT_EQ(Handler.DragRadius(), 100) << "the window was made smaller";
}

TEST_F(Touch, SteersByKeysWhileNoFingerDoes) {
    Hand.PressKey(SDLK_d);
    EXPECT_EQ(Hear(), "press start 1.0,0.0*2.00 ");
    EXPECT_EQ(Press({500, 100}) + Release({500, 100}), "1.0,0.0*2.00 1.0,0.0*2.00 ") << "a button beside her way";
    // Two keys make a diagonal of length 1, so each part is 1/√2, about 0.7, and the strength
    // stays at 2.
    Hand.PressKey(SDLK_UP);
    EXPECT_EQ(Hear(), "0.7,0.7*2.00 ");
    EXPECT_EQ(Press({500, 1000}), "press ") << "the finger takes over";
    // One update holds both halves of the change: the finger ends, and the keys still held begin a
    // new press and drag.
    EXPECT_EQ(Release({500, 1000}), "unpress press start 0.7,0.7*2.00 ");
    Hand.ReleaseKey(SDLK_d);
    Hand.ReleaseKey(SDLK_UP);
    EXPECT_EQ(Hear(), "unpress ");
    EXPECT_EQ(Hear(), "");
}

TEST_F(Touch, TellsWhichWayASwipeWent) {
    const auto tree = Game.Build(R"({ "rect": { "at": "Fill" },
        "components": [{ "type": "Canvas", "SortingOrder": 1 }, { "type": "PointerRaycaster" }],
        "children": [{ "id": "surface", "rect": { "at": "Fill" },
                       "components": [{ "type": "Image" }, { "type": "InputSystem", "MultiTouchEnabled": false },
                                      { "type": "SwipeSystem", "InputSystem": "#surface" }] }] })");
    const Ref<SceneObject> surface = tree->Children().front();
    const Ref<SwipeSystem> swipes = surface->Get<SwipeSystem>();
    std::string heard;
    swipes->OnFourSwipe.Add(Bind([&](const SwipeData& swipe) { heard += Format("four:{0} ", swipe.Direction); }));
    swipes->OnEightSwipe.Add(Bind([&](const SwipeData& swipe) { heard += Format("eight:{0} ", swipe.Direction); }));
    Vector2 dragged;
    surface->Get<InputSystem>()->OnDragAction.Add(Bind([&](Vector2 way) { dragged = dragged + way; }));
    const auto swipe = [&](float degrees, float length) {
        heard.clear();
        const Vector2 start{540, 1200};
        const float angle = degrees * DegreesToRadians;
        const Vector2 end = start + Vector2{std::cos(angle), std::sin(angle)} * length;
        Hand.Press(start), Game.Frame();
        Hand.Move(end), Game.Frame();
        Hand.Release(end), Game.Frame();
        return heard;
    };
    EXPECT_EQ(swipe(0, 300), "") << "without a main camera";
    Game.Build(R"({ "tag": "MainCamera", "components": [{ "type": "Camera", "IsMain": true }] })");
    EXPECT_FALSE(Hand.Sees->MultiTouch());

    // The cases lie on both sides of the sector borders. With four ways a sector reaches 45
    // degrees to each side of its axis, with eight 22.5, so 20 is Right in both, while 30 is still
    // Right of four but already UpRight of eight.
    const struct {
        float Degrees;
        const char* Four;
        const char* Eight;
    } cases[] = {{20, "Right", "Right"}, {30, "Right", "UpRight"},  {80, "Up", "Up"},      {130, "Up", "UpLeft"},
                 {180, "Left", "Left"},  {215, "Left", "DownLeft"}, {-90, "Down", "Down"}, {-40, "Right", "DownRight"}};
    for (const auto& [degrees, four, eight] : cases) {
        EXPECT_EQ(swipe(degrees, 300), Format("eight:{0} four:{1} ", eight, four)) << degrees;
    }
    EXPECT_EQ(swipe(0, 0), "eight:None four:None ");
    // The swipes above have added to the sum, so it starts again from zero. 270 of 1080 pixels
    // make 0.25, so the way is told in parts of the screen's width.
    dragged = {};
    swipe(0, 270);
    EXPECT_NEAR(dragged.X, 0.25f, 1e-4f);
}

}  // namespace
}  // namespace game
