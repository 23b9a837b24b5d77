/*
 * Checks how cameras map points, how the main camera is chosen, and when objects hear that they
 * come into or go out of sight. The first test works with positions alone and needs no frame. The
 * visibility test changes one thing at a time, runs frames and reads a log that a component on the
 * cube keeps. Messages are sent during a frame, so a change shows nothing before the next one.
 */
#include "engine/drawing/Mesh.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Visibility.h"
#include "engine/screen/Screen.h"
#include "support/TestWorld.h"

namespace engine {

namespace {

// Writes one sign per message, so order and repeats can be read from the string.
struct SeenRecorder : Component {
    void OnBecameVisible() override { Log += "+"; }
    void OnBecameInvisible() override { Log += "-"; }
    std::string Log;
};

Ref<MeshRenderer> AddCube(TestWorld& world, Vector3 place) {
    const auto cube = world.Spawn<MeshRenderer>("Cube");
    cube->SetMesh(Mesh::Make(BuildSolids({{}})));
    cube->Owner().Transform().SetPosition(place);
    return cube;
}

}  // namespace

TEST(Camera, PointsGoToTheScreenAndBack) {
    const auto screen = New<Screen>();
    screen->SetSize({1920, 1080});
    TestWorld world;
    const auto camera = world.Spawn<Camera>("Camera");
    Transform& place = camera->Owner().Transform();
    place.SetPosition({3, 2, 1});
    place.SetEulerAngles({20, 130, 0});

    const Vector3 ahead = place.Position() + place.Forward() * 5;
    // Straight ahead is the middle of the viewport, and Z is the distance along the view: 5. On a
    // screen of 1920 by 1080 the same point lies at 960, 540.
    EXPECT_EQ(camera->WorldToViewport(ahead), Vector3(0.5f, 0.5f, 5));
    EXPECT_LT(Distance(camera->WorldToScreen(ahead), {960, 540, 5}), 0.01f);
    EXPECT_NEAR(camera->WorldToViewport(place.Position() - place.Forward() * 5).Z, -5, 1e-4f);
    // Right and up on the screen are right and up; behind the camera it is the other way round.
    const Vector3 corner = place.Right() + place.Up();
    EXPECT_GT(camera->WorldToViewport(ahead + corner).X, 0.5f);
    EXPECT_GT(camera->WorldToViewport(ahead + corner).Y, 0.5f);
    // The depth is negative here, and dividing by it mirrors the point, so what lies to the right
    // lands left of the middle.
    EXPECT_LT(camera->WorldToViewport(place.Position() - place.Forward() * 5 + corner).X, 0.5f);

    const Vector3 far = place.Position() + place.Forward() * 30 + corner * 4;
    EXPECT_LT(Distance(camera->ScreenToWorld(camera->WorldToScreen(far)), far), 1e-3f);
    // This point has depth 0, where a plain perspective division would give infinity or NaN.
    const Vector3 beside = camera->WorldToScreen(place.Position() + place.Right());
    EXPECT_TRUE(std::isfinite(beside.X) && std::isfinite(beside.Y));
    const Vector3 viewport = camera->WorldToViewport(far);
    // Half the size keeps the ratio of 16 to 9, so viewport coordinates, which run from 0 to 1,
    // don't change.
    screen->SetSize({960, 540});
    EXPECT_EQ(camera->WorldToViewport(far), viewport);
}

TEST(Camera, TheMainOneIsFoundEvenSwitchedOff) {
    TestWorld world;
    const auto other = world.Spawn<Camera>("Other");
    // A camera that isn't marked as main never stands in for one.
    EXPECT_FALSE(Camera::Main());
    const auto level = world.Spawn<Camera>("Level");
    level->SetMain(true);
    const auto map = world.Spawn<Camera>("Map");
    map->SetMain(true);
    // With two marked and both switched on, the earlier one wins.
    EXPECT_EQ(Camera::Main(), level);
    level->Owner().SetActive(false);
    EXPECT_EQ(Camera::Main(), map);
    map->SetEnabled(false);
    // Now both are off. The search prefers a camera that is on, but falls back to the first marked
    // one rather than to none.
    EXPECT_EQ(Camera::Main(), level);
    Destroy(level);
    Destroy(map);
    EXPECT_FALSE(Camera::Main());
}

TEST(Visibility, EachChangeIsToldOnce) {
    TestWorld world;
    const auto camera = world.Spawn<Camera>("Camera");
    const auto cube = AddCube(world, {0, 0, 5});
    const auto seen = cube->Owner().Add<SeenRecorder>();
    seen->SetEnabled(false);  // hears it all the same
    // Runs two frames after the change, so a message sent twice would show as "++". Taking the log
    // out also empties it for the next step.
    const auto after = [&](auto&& change) {
        change();
        world.Frame();
        world.Frame();
        return std::exchange(seen->Log, "");
    };
    // Nothing is visible before the first frame, even though the cube already stands before the
    // camera.
    EXPECT_FALSE(cube->IsVisible());
    EXPECT_EQ(after([] {}), "+");
    EXPECT_TRUE(cube->IsVisible());
    EXPECT_EQ(after([&] { cube->Owner().Transform().SetPosition({0, 0, -5}); }), "-");
    EXPECT_EQ(after([&] { cube->Owner().Transform().SetPosition({0, 0, 5}); }), "+");
    EXPECT_EQ(after([&] { cube->Owner().SetActive(false); }), "-");
    EXPECT_EQ(after([&] { cube->Owner().SetActive(true); }), "+");
    EXPECT_EQ(after([&] { cube->SetForcedOff(true); }), "-");
    EXPECT_EQ(after([&] { cube->SetForcedOff(false); }), "+");
    // The far plane now lies at 0.35, well before the cube at distance 5.
    EXPECT_EQ(after([&] { camera->SetFarClip(0.35f); }), "-");
    EXPECT_EQ(after([&] { camera->SetFarClip(100); }), "+");
    EXPECT_EQ(after([&] { camera->SetLayers(~LayerMask::Of(cube->Owner().Layer())); }), "-");
    // A second camera looks too; then it alone.
    const auto second = world.Spawn<Camera>("Second");
    EXPECT_EQ(after([] {}), "+");
    // Visibility is one state over all cameras. The cube was already seen by the second, so the
    // first seeing it again tells nothing, and neither does switching the first off.
    EXPECT_EQ(after([&] { camera->SetLayers(LayerMask::All); }), "");
    EXPECT_EQ(after([&] { camera->SetEnabled(false); }), "");
    EXPECT_EQ(after([&] { second->SetEnabled(false); }), "-");
    // Off and on between two tests: nobody noticed.
    second->SetEnabled(true);
    // The cube comes back into sight in this frame; its "+" is cleared so that only the next step
    // counts.
    world.Frame();
    seen->Log.clear();
    EXPECT_EQ(after([&] {
                  cube->SetEnabled(false);
                  cube->SetEnabled(true);
              }),
              "");
}

}  // namespace engine
