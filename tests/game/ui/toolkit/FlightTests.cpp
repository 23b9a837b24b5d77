/*
 * Sends icons from places in the world to counters on the interface, and back, and checks where
 * and when they land and how often callbacks run. FlightWorld supplies game, store and camera. A
 * test asks a motion player or the icon service for a flight, advances frames, and watches the
 * pool's list of flying icons, which an icon leaves when it lands. Callbacks raise local counters,
 * so a missing or doubled call shows as a wrong number.
 */
#include "FlightWorld.h"
#include "engine/animation/Tweens.h"
#include "engine/interface/Canvas.h"
#include "game/core/SceneMessages.h"
#include "game/economy/resources/ResourceCounterRegistry.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/UIEvents.h"
#include "game/ui/toolkit/flights/FlightPoint.h"
#include "game/ui/toolkit/flights/IMotionPlayers.h"
#include "game/ui/toolkit/flights/IconMotionController.h"
#include "game/ui/toolkit/flights/IconMotions.h"
#include "game/ui/toolkit/flights/MotionConfigs.h"

namespace game {
namespace {

// Ids for FlightWorld::Resource, which looks them up in the resource repository.
constexpr int Wood = 1;
constexpr int Panel = 11;

/// The hero runs at full speed while she gathers: the camera follows her, the icons their counter.
TEST(Flights, MeetTheirCounterWhileTheCameraMoves) {
    struct Case {
        Vector2Int Screen;
        float TimeScale;
    };
    // Two window shapes, 4:3 and 21:9, at normal speed, then 16:9 with game time stopped, where
    // the icons must land all the same.
    for (const Case& each : {Case{{1440, 1080}, 1}, Case{{2520, 1080}, 1}, Case{{1920, 1080}, 0}}) {
        SCOPED_TRACE(each.Screen.X);
        FlightWorld world(each.Screen);
        const Ref<SceneObject> hud = world.Game.Build(R"({ "prefab": "@UI/Hud" })");
        const Ref<SceneObject> landing = hud->FindBelow("Landing", Inactive::Include);
        // Read once before the camera moves: the counter keeps its place on the screen while the
        // world slides under it.
        const Vector2 materials = RectOf(*hud->FindBelow("Materials")->FindBelow("Landing"))->ScreenPoint();
        Clock::SetTimeScale(each.TimeScale);

        float farthest = 0;
        int landed = 0;
        auto& flick = world.Game.Get<IFlickToUIMotionPlayer>();
        for (int i = 0; i < 90; ++i) {
            // Starts an icon at frames 0, 6, up to 54, ten in all, which is why the counter must
            // read "10" at the end. The start moves 0.06 along X per frame, just as the camera
            // does.
            if (i < 60 && i % 6 == 0) {
                world.Store.AddResourceSilent(world.Resource(Wood), 1);
                flick.Play(world.Resource(Wood), Vector3{static_cast<float>(i) * 0.06f, 0.5f, 0});
            }
            // The list from before the frame is compared with the one after it: an icon that is
            // missing afterwards has landed in this frame, and its rect still tells where.
            const auto flying = world.Icons.Flying();
            world.Camera->Transform().SetPosition(world.Camera->Transform().Position() + Vector3{0.06f, 0, 0.08f});
            world.Game.Frame();
            for (const auto& icon : flying) {
                if (std::ranges::find(world.Icons.Flying(), icon) != world.Icons.Flying().end()) continue;
                // Keeps the worst distance over all landings, so one bad landing is enough to fail
                // the check below.
                farthest = std::max(farthest, Distance(icon->Rect().ScreenPoint(), materials + Vector2{20, -20}));
                ++landed;
            }
        }
        Clock::SetTimeScale(1);
        // Gives the icons started last the time to land before the pool is expected to be empty.
        world.Game.Step(1);
        // Guards the next check: with no landing seen, the distance would stay 0 and pass without
        // proving anything.
        EXPECT_GT(landed, 3);
        EXPECT_LT(farthest, 2) << "pixels beside the counter";
        EXPECT_TRUE(world.Icons.Flying().empty());
        const Ref<SceneObject> counter = hud->FindBelow("Wood");
        ASSERT_TRUE(counter);
        EXPECT_EQ(counter->FindBelow("Number")->Get<Label>()->Text(), "10");
    }
}

/// Windows have their counters on an Overlay canvas, where places in the world are pixels.
TEST(Flights, ArriveAtCountersOfEveryCanvas) {
    FlightWorld world;
    for (const char* canvas : {R"("Mode": "Overlay")", R"("Mode": "Camera", "PlaneDistance": 13.8)"}) {
        SCOPED_TRACE(canvas);
        // Braces are doubled because Format reads single ones as placeholders; {0} takes the
        // canvas settings.
        const Ref<SceneObject> window = world.Game.Build(Format(R"({{
            "rect": {{}}, "components": [{{ "type": "Canvas", {0} }}],
            "children": [{{ "name": "Keys", "rect": {{ "at": "TopRight", "position": [-300, -100] }},
                            "components": [{{ "type": "ResourceCounterMarker", "Type": "Keys" }}] }}] }})",
                                                                canvas));
        world.Game.Frame();
        world.Game.Get<ISimpleMoveToCounterMotionPlayer>().Play(world.Resource(Wood)->Icon, ResourceCounterType::Keys,
                                                                Vector3{2, 1, 1}, 1);
        Vector2 last;
        // The place is read before each frame, so the last value dates from one frame before the
        // landing. That is why 20 pixels of distance are allowed.
        for (; !world.Icons.Flying().empty(); world.Game.Frame()) {
            last = world.Icons.Flying().front()->Rect().ScreenPoint();
        }
        const RectTransform& keys = *RectOf(*window->FindBelow("Keys"));
        // Moves from the pivot to the middle of the counter. For a pivot of (1, 1) and a size of
        // 100 x 50 it subtracts (50, 25).
        EXPECT_LT(Distance(last, keys.ScreenPoint() - (keys.Pivot() - Vector2{0.5f, 0.5f}) * keys.Size()), 20);
        // Takes this window's Keys counter away before the next case builds its own.
        Destroy(*window);
        world.Game.Frame();
    }
}

TEST(Flights, BeginBelowThePictureBehindTheCamera) {
    FlightWorld world;
    const Ref<SceneObject> screen = world.Game.Build(R"({ "rect": {}, "components": [{ "type": "Canvas" }] })");
    world.Game.Frame();
    const RectTransform& canvas = *RectOf(*screen);
    // The camera stands at (0, 10, -10) and looks down at 45 degrees, so the ground lies behind
    // its plane from z = -20 on. The points at -12 and -15 are in front of that plane but below
    // the picture; the one at -30 is behind, where a plain projection would flip both axes.
    for (const float south : {12.f, 15.f, 30.f}) {
        const Vector2 from = FlightPoint(Vector3{4, 0, -south}).On(canvas);
        EXPECT_GT(from.X, 0) << south;
        // Places on the canvas are measured from its middle, so minus half the height is the lower
        // edge. The start must lie below it, by less than another half height.
        EXPECT_LT(from.Y, -0.5f * canvas.Size().Y) << south;
        EXPECT_GT(from.Y, -canvas.Size().Y) << south;
    }
}

/// What each player promises: how many icons, when the first and the last land, one call at the end.
TEST(Flights, TakeAsLongAsTheirSettingsSay) {
    FlightWorld world;
    world.Game.Build(R"({ "prefab": "@UI/Hud" })");
    world.Game.Frame();
    const Ptr<ResourceData> panel = world.Resource(Panel);
    const Vector3 press{2, 1, 1};
    int calls = 0;
    const Callback count = Bind([&calls] { ++calls; });

    struct Case {
        const char* Name;
        std::function<void(int amount)> Play;
        int Icons;  // of 25
        float Seconds;
    };
    auto& burst = world.Game.Get<IPurchaseExploseMotionPlayer>();
    auto& arc = world.Game.Get<ISimpleMoveToCounterMotionPlayer>();
    auto& pay = world.Game.Get<ICounterToWorldMotionPlayer>();
    auto& spend = world.Game.Get<IRadiusToWorldMotionPlayer>();
    auto& crafted = world.Game.Get<IConvertedPickupMotionPlayer>();
    using enum ResourceCounterType;
    const std::vector<Case> cases{
        {"burst", [&](int n) { burst.Play(panel->Icon, Gems, press, n, count); }, 10, 1.05f},
        {"arc", [&](int n) { arc.Play(panel->Icon, Resource, press, n, count); }, 10, 0.71f},
        {"pay", [&](int n) { pay.Play(panel, Resource, press, n, count); }, 10, 0.86f},
        {"spend", [&](int n) { spend.Play(panel, press, n, count); }, 10, 2.4f},
        {"crafted", [&](int n) { crafted.Play(panel, press, Resource, n, count); }, 10, 1.12f},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.Name);
        calls = 0;
        // An amount of 0 must call back before Play returns, as no icon will ever land to do it.
        each.Play(0);
        EXPECT_EQ(calls, 1) << "there is nothing to wait for";
        calls = 0;
        each.Play(25);
        EXPECT_EQ(world.Icons.Flying().size(), each.Icons);
        // Brackets the duration to a tenth of a second either way. For "burst" with 1.05 there is
        // no call at 0.95 s and exactly one by 1.15 s.
        world.Game.Step(each.Seconds - 0.1f);
        EXPECT_EQ(calls, 0);
        world.Game.Step(0.2f);
        EXPECT_EQ(calls, 1);
        EXPECT_TRUE(world.Icons.Flying().empty());
    }
    // The last case left calls at 1, so 2 means that this flight was answered at once.
    burst.Play(panel->Icon, SquadCard, press, 3, count);
    EXPECT_EQ(calls, 2) << "without a counter nothing flies";
    EXPECT_TRUE(world.Icons.Flying().empty());
}

TEST(Flights, LandUnseenWhileASceneIsTold) {
    FlightWorld world;
    const Ref<SceneObject> hud = world.Game.Build(R"({ "prefab": "@UI/Hud" })");
    world.Game.Get<IFlickToUIMotionPlayer>().Play(world.Resource(Wood), Vector3::Zero);
    // Switches off the canvas of the icons, not their flights: they still land and leave the
    // pool's list while nothing is drawn.
    EventHolder<UIEvents::OnCutsceneUIActivate>::CallEvent({});
    EXPECT_FALSE(world.Icons.Canvas()->IsActiveAndEnabled());
    world.Game.Step(3);
    EXPECT_TRUE(world.Icons.Flying().empty());
    EventHolder<UIEvents::OnCutsceneUIDeactivate>::CallEvent({});
    EXPECT_TRUE(world.Icons.Canvas()->IsActiveAndEnabled());
}

/// Callbacks may start new flights, also while a change of scene cuts all short.
TEST(Flights, EndWithTheSceneAndShareNoIcon) {
    FlightWorld world;
    auto& service = world.Game.Get<IUIIconMotionService>();
    const Ptr<Sprite> sprite = world.Resource(Wood)->Icon;
    const CanvasRadiusMotion motion(Vector3{0, 0, 0}, Vector3{3, 0, 0}, 0, {});
    int landed = 0;
    int tweens = 0;
    int batches = 0;
    for (int i = 0; i < 20; ++i) {
        service
            .Play(sprite, motion, Bind([&] {
                      // Only the first 20 landings start another flight. The follow-ups merely
                      // count, so the chain ends at 40.
                      if (++landed <= 20) service.Play(sprite, motion, Bind([&] { ++landed; }));
                  }))
            .AddOnComplete(Bind([&] { ++tweens; }));
    }
    std::vector<std::unique_ptr<IIconMotion>> batch;
    for (int i = 0; i < 3; ++i) batch.push_back(std::make_unique<CanvasRadiusMotion>(motion));
    service.PlayBatch(sprite, batch, Bind([&] { ++batches; }));
    // An empty batch is answered at once, while the batch of three above is still in the air;
    // hence a count of 1 on the next line.
    service.PlayBatch(sprite, {}, Bind([&] { ++batches; }));
    EXPECT_EQ(batches, 1);
    world.Game.Step(0.1f);

    // Ends the 20 single flights and the batch, callbacks included. The 20 flights those callbacks
    // start are left flying, so the message works on what was in the air when it came.
    world.Game.Get<IMessagingService>().Publish(SceneUnloadingMessage{});
    EXPECT_EQ(landed, 20);
    EXPECT_EQ(tweens, 20);
    EXPECT_EQ(batches, 2);
    EXPECT_EQ(world.Icons.Flying().size(), 20);
    KillAll();  // as the change of scene goes on
    EXPECT_EQ(landed, 40);
    EXPECT_TRUE(world.Icons.Flying().empty());
    // 20 single icons plus 3 of the batch. The follow-up flights added none, so an icon must be
    // back in the pool before its callback asks for the next.
    EXPECT_EQ(world.Icons.IdleCount(), 23);
}

TEST(Flights, ChaseWhatRunsAwayAndLandWhenItIsGone) {
    FlightWorld world;
    const Ref<SceneObject> prey = CreateObject("Prey");
    int landed = 0;
    const auto chase = [&] {
        world.Game.Get<IUIIconMotionService>().Play(
            {}, UIToWorldTargetMotion(Vector3{-2, 0, 0}, Ref<Transform>(prey->Transform()), {}),
            Bind([&] { ++landed; }));
    };
    chase();
    // Moves the target 0.05 per frame, up to x = 2.95, so the flight has to read its position anew
    // as it goes.
    for (int i = 0; i < 60; ++i) {
        prey->Transform().SetPosition({static_cast<float>(i) * 0.05f, 0, 0});
        world.Game.Frame();
    }
    world.Game.Step(0.5f);
    EXPECT_EQ(landed, 1);
    chase();
    world.Game.Step(0.1f);
    // The target goes 0.1 s into the second flight. The motion holds just a Ref to it and must
    // still finish and call back.
    Destroy(*prey);
    world.Game.Step(0.5f);
    EXPECT_EQ(landed, 2);
}

}  // namespace
}  // namespace game
