/*
 * Checks how a CameraBrain picks one of several virtual cameras and carries its position and lens
 * over to a real camera. The fixture makes one output and two virtual cameras ten units apart, so
 * a running blend shows as a number between 0 and 10 on the X axis. The tests change priorities,
 * targets or the clock, let the world run by World.Frame or World.Step, and then read the output's
 * position through Seen. Where the brain is set to manual, ManualUpdate takes the place of that
 * run.
 */
#include "engine/cameras/CameraBrain.h"
#include "support/TestWorld.h"

namespace engine {
namespace {

class VirtualCameras : public testing::Test {
protected:
    VirtualCameras() {
        Brain = World.Spawn<CameraBrain>("Output");
        Output = Brain->Owner().Add<Camera>();
        Brain->SetDefaultBlend({BlendStyle::EaseInOut, 0.5f});
        A = Spawn({0, 0, 0}, 10);
        B = Spawn({10, 0, 0}, 1);
        // A wins with 10 against 1, and this first frame makes it live, so a test begins with the
        // picture at rest at the origin.
        World.Frame();
    }
    // Solo is static, so it would carry over into the next test if it weren't cleared here.
    ~VirtualCameras() override { CameraBrain::Solo = nullptr; }

    Ref<VirtualCamera> Spawn(Vector3 position, int priority) {
        const auto camera = World.Spawn<VirtualCamera>("Virtual");
        camera->SetPriority(priority);
        camera->Owner().Transform().SetPosition(position);
        return camera;
    }
    void Swap() {
        A->SetPriority(1);
        B->SetPriority(10);
    }
    Vector3 Seen() const { return Output->Owner().Transform().Position(); }

    // Declared first and so destroyed last, after the references below have gone.
    TestWorld World;
    Ref<CameraBrain> Brain;
    Ref<Camera> Output;
    Ref<VirtualCamera> A;
    Ref<VirtualCamera> B;
};

TEST_F(VirtualCameras, BlendWithoutAJumpAlsoWhenInterrupted) {
    EXPECT_EQ(Seen(), Vector3::Zero);
    Swap();
    World.Frame();
    // An even blend would already be at 10 / 30 = 0.33 after one of its 30 frames. The slow
    // beginning keeps it below 0.1.
    EXPECT_LT(Seen().X, 0.1f);
    EXPECT_EQ(Brain->Live(), B);
    // Together with the frame above this makes 0.25 s, half of the blend, where an ease that is
    // the same at both ends stands in the middle.
    World.Step(0.25f - 1.f / 60);
    EXPECT_NEAR(Seen().X, 5, 0.01f);

    // The way back begins where the picture is.
    A->SetPriority(20);
    float last = Seen().X;
    float longest = 0;
    for (int i = 0; i < 30; ++i) {
        World.Frame();
        longest = std::max(longest, std::abs(Seen().X - last));
        last = Seen().X;
    }
    EXPECT_NEAR(last, 0, 0.01f);
    // Going from 5 to 0 in 30 frames takes 5 / 30 a frame on average, and an ease in and out is
    // about 1.5 times as fast in its middle. Starting from B's place instead would show as one
    // step of 5.
    EXPECT_LT(longest, 1.5f * 5 / 30 + 0.01f);

    // The outgoing one goes on moving while it fades.
    Swap();
    World.Step(0.25f);
    A->Owner().Transform().SetPosition({0, 8, 0});
    World.Frame();
    // Halfway through the fade A still has nearly half the weight, so its 8 counts for almost 4.
    // An outgoing picture frozen at the start would leave Y at 0.
    EXPECT_GT(Seen().Y, 3);
}

TEST_F(VirtualCameras, TheHighestIsLiveAndAmongEqualsTheOneRaisedLast) {
    B->SetPriority(10);
    World.Frame();
    EXPECT_EQ(Brain->Live(), B);
    B->SetPriority(1);
    // A is set last, but downwards, and B stays live: lowering a priority doesn't count as
    // raising.
    A->SetPriority(1);
    World.Frame();
    EXPECT_EQ(Brain->Live(), B);
    // Switching a camera off and on does count, and puts it before its equals.
    A->SetEnabled(false);
    A->SetEnabled(true);
    World.Frame();
    EXPECT_EQ(Brain->Live(), A);

    // On another channel even priority 100 doesn't reach this brain, and no brain is found for the
    // camera.
    const auto map = Spawn({0, 50, 0}, 100);
    map->SetChannel(1);
    World.Frame();
    EXPECT_EQ(Brain->Live(), A);
    EXPECT_FALSE(CameraBrain::For(*map));
    EXPECT_EQ(CameraBrain::For(*A), Brain);

    B->SetPriority(0);
    // Solo beats A's higher priority, and it cuts: one frame shows B's exact place although the
    // default blend lasts 0.5 s.
    CameraBrain::Solo = B;
    World.Frame();
    EXPECT_EQ(Seen(), Vector3(10, 0, 0));
    CameraBrain::Solo = nullptr;
    World.Frame();
    EXPECT_EQ(Brain->Live(), A);
}

TEST_F(VirtualCameras, CutsShowInTheSameFrameAndUnscaledBlendsInAPause) {
    Brain->SetDefaultBlend({BlendStyle::Cut});
    Swap();
    World.Frame();
    EXPECT_EQ(Seen(), Vector3(10, 0, 0));

    Brain->SetDefaultBlend({BlendStyle::EaseInOut, 0.28f});
    Clock::SetTimeScale(0);
    A->SetPriority(20);
    // 0.3 s would be enough for a blend of 0.28 s, but with a time scale of 0 the blend gets no
    // time until it is set to unscaled.
    World.Step(0.3f);
    EXPECT_EQ(Seen(), Vector3(10, 0, 0));
    Brain->SetUnscaled(true);
    World.Step(0.3f);
    EXPECT_EQ(Seen(), Vector3::Zero);
}

TEST_F(VirtualCameras, FollowTheirTargetsWithDamping) {
    const Ref<SceneObject> hero = CreateObject("Hero");
    A->SetFollow(Ref<Transform>(hero->Transform()));
    A->SetLookAt(Ref<Transform>(hero->Transform()));
    const auto body = A->Owner().Add<CameraFollowBody>();
    body->SetOffset({0, 10, -10});
    // Only X is damped: after 1 s it has gone 99 % of the way, while Y and Z follow at once.
    body->SetDamping({1, 0, 0});
    const Ref<SceneObject> observe = CreateObject("Observe");
    observe->SetParent(Ref<SceneObject>(A->Owner()), KeepWorld::No);
    observe->Transform().SetLocalPosition({0, 0, -2});
    observe->Add<VirtualCamera>()->SetPriority(0);
    // B is live from here on, so A has to follow its target without being the one shown.
    B->SetPriority(20);

    World.Step(2);
    hero->Transform().SetPosition({100, 0, 5});
    World.Step(1);
    const Vector3 place = A->Owner().Transform().Position();
    EXPECT_NEAR(place.X, 99, 0.01f);  // 99 % of the way
    EXPECT_EQ(Vector3(0, place.Y, place.Z), Vector3(0, 10, -5));
    EXPECT_LT(Angle(A->Owner().Transform().Forward(), hero->Transform().Position() - place), 0.1f);
    // The child camera hangs 2 behind A and must move along with it, neither lagging nor being
    // moved twice.
    EXPECT_NEAR(Distance(observe->Transform().Position(), place), 2, 1e-3f);

    // The hero was placed somewhere else: the next picture is there, whatever blends and damps.
    B->SetPriority(1);
    World.Frame();
    hero->Transform().SetPosition({-300, 0, 0});
    // Without this call the picture would still be blending from B, and X would be damped over the
    // 400 units of the jump.
    A->InvalidatePreviousState();
    World.Frame();
    EXPECT_EQ(Seen(), Vector3(-300, 10, -10));

    DestroyNow(*hero);
    World.Step(0.1f);
    // With its target gone the camera stays where it was last.
    EXPECT_EQ(Seen(), Vector3(-300, 10, -10));
}

TEST_F(VirtualCameras, LeaveALensAloneThatOthersChanged) {
    Output->SetFarClip(0.35f);
    for (int i = 0; i < 10; ++i) {
        CameraLens lens = A->Lens();
        lens.FieldOfView = 60 - static_cast<float>(i);
        A->SetLens(lens);
        World.Frame();
        EXPECT_EQ(Output->FieldOfView(), lens.FieldOfView);
        // The brain passes on a new field of view in each round without writing its own far clip
        // over the one set on the output.
        EXPECT_EQ(Output->FarClip(), 0.35f);
    }
}

TEST_F(VirtualCameras, MoveTheCameraOnlyWhenTheirMethodSays) {
    Brain->SetDefaultBlend({BlendStyle::Cut});
    Brain->SetUpdateMethod(CameraUpdate::Manual);
    Brain->SetBlendUpdateMethod(CameraUpdate::Manual);
    Swap();
    for (int i = 0; i < 10; ++i) World.Frame();
    EXPECT_EQ(Seen(), Vector3::Zero);
    Brain->ManualUpdate();
    // The cut waits through ten frames and then shows within the call itself, with no frame after
    // it.
    EXPECT_EQ(Seen(), Vector3(10, 0, 0));

    Brain->SetBlendUpdateMethod(CameraUpdate::Step);
    Clock::SetTimeScale(0);
    A->SetPriority(20);
    World.Step(0.1f);
    // No step takes place while the time scale is 0, so the change to A waits until time runs
    // again.
    EXPECT_EQ(Seen(), Vector3(10, 0, 0));
    Clock::SetTimeScale(1);
    World.Step(0.1f);
    EXPECT_EQ(Seen(), Vector3::Zero);
}

TEST_F(VirtualCameras, SwayWithoutMovingTheirNodeAndStandStillInAPause) {
    const auto noise = A->Owner().Add<CameraNoise>();
    // Gives the greatest distance from where the picture stands at the call, not from A's node. In
    // a pause 0 therefore means that the sway is frozen where it is, not that it has gone back.
    const auto farthest = [&] {
        const Vector3 begin = Seen();
        float way = 0;
        for (int i = 0; i < 60; ++i) {
            World.Frame();
            way = std::max(way, Distance(Seen(), begin));
        }
        return way;
    };
    EXPECT_GT(farthest(), 0.005f);
    EXPECT_EQ(A->Owner().Transform().Position(), Vector3::Zero);
    Clock::SetTimeScale(0);
    EXPECT_EQ(farthest(), 0);
    Clock::SetTimeScale(1);
    noise->SetAmplitudeGain(0);
    // This frame takes the last sway out of the picture. Otherwise farthest would begin at the
    // swayed place and measure the way back.
    World.Frame();
    EXPECT_EQ(farthest(), 0);
}

}  // namespace
}  // namespace engine
