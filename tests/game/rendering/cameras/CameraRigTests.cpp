/*
 * Checks the cameras of a scene: flights to places and back, zoom, shake and labels that face the
 * viewer. The fixture loads the camera prefab and takes the part of the camera's states, switching
 * between the following and the observing camera. Tests start a flight with Observe, wait for
 * OnArrived, call Return and wait for OnReturned, which the fixture counts in Arrivals and Ends.
 * Watch steps through a flight frame by frame and measures how smooth it is.
 */
#include "engine/cameras/CameraBrain.h"
#include "game/config/GameConfig.h"
#include "game/core/InputEvents.h"
#include "game/entities/character/CameraConfig.h"
#include "game/entities/character/CameraEvents.h"
#include "game/messaging/IMessagingService.h"
#include "game/rendering/cameras/CameraContainer.h"
#include "game/rendering/cameras/CameraController.h"
#include "game/rendering/cameras/CameraFocuser.h"
#include "support/TestGame.h"

namespace game {
namespace {

/// The cameras of every scene, with a hero's focus point that stands at the origin.
class CameraRigs : public testing::Test {
protected:
    CameraRigs() {
        World.UseContent();
        Cameras = World.Build(R"({"prefab": "@Cameras/SceneCameras"})");
        const CameraContainer& container = World.Get<CameraContainer>();
        Following = container.FollowingCamera;
        Observing = container.TutorialObserveCamera;
        // The prefab's camera already follows this point. Moving it stands for a walking hero.
        Focus = Following->Camera()->Follow();
        Focus->SetPosition(Vector3::Zero);
        Observing->Model().OnArrived.Add(Bind([this] { ++Arrivals; }));
        Observing->Model().OnReturned.Add(Bind([this] {
            ++Ends;
            // As the camera's states do.
            Observing->SetAsDeactivate();
            Following->SetAsActivate();
        }));
        World.Frame();
        // Seen with the focus at the origin, so it is also the camera's offset: Home + place is
        // where the camera stands to show that place.
        Home = Seen();
    }
    /// As the camera's states do.
    void Observe(const std::vector<Ref<Transform>>& places, float pace = 1) {
        Following->SetAsDeactivate();
        Observing->SetAsActivate();
        Observing->Model().OnObserve(places, pace);
    }
    void Return() { Observing->Model().OnReturn(); }
    Ref<Transform> Place(Vector3 position) {
        const auto object = CreateObject("Place");
        object->Transform().SetPosition(position);
        return object->Transform();
    }
    static Vector3 Seen() { return Camera::Main()->Owner().Transform().Position(); }
    /// Runs until the condition holds, and fails if the picture ever jumps on the way: if its speed changes by more
    /// than so many m/s from one frame to the next.
    float Watch(const std::function<bool()>& isOver, float change = 5) {
        constexpr float atMost = 20;
        float seconds = 0;
        Vector3 last = Seen();
        // Starts from rest. A camera that already flies when Watch begins shows a large first
        // change and needs a wider limit.
        float lastSpeed = 0;
        while (!isOver() && seconds < atMost) {
            World.Frame();
            seconds += 1.f / 60;
            // Metres in one frame times 60 frames a second. From rest, a jump of 0.1 m makes 6 m/s
            // and is over the usual limit of 5.
            const float speed = Distance(Seen(), last) * 60;
            EXPECT_LT(std::abs(speed - lastSpeed), change) << "a jerk after " << seconds << " s";
            lastSpeed = speed;
            last = Seen();
        }
        EXPECT_TRUE(isOver());
        return seconds;
    }

    TestGame World;
    Ref<SceneObject> Cameras;
    Ref<CameraController> Following, Observing;
    Ref<Transform> Focus;
    Vector3 Home;
    int Arrivals = 0;
    int Ends = 0;
};

TEST_F(CameraRigs, FlyToAPlaceAndBackToTheWalkingHeroWithoutAJerk) {
    const Vector3 place{30, 0, 10};
    Observe({Place(place)});
    const TaskObserveCameraBlock& config = GameConfig::Instance->Camera->TaskObserveCamera;
    const float there = Watch([&] { return Arrivals == 1; });
    // The time grows with the distance, as the config sets it per metre.
    EXPECT_NEAR(there, config.ObserveDurationPerDistance * place.Length(), 0.05f);
    World.Step(5);
    EXPECT_EQ(Seen(), Home + place) << "until it is asked back";
    Return();
    Watch([&] {
        // The hero walks 0.05 m a frame, 3 m/s, so the way back has to chase a moving goal.
        Focus->SetPosition(Focus->Position() + Vector3{0.05f, 0, 0});
        return Ends == 1;
    });
    // A small lag is allowed at the moment of return; two seconds later the camera must stand
    // exactly.
    EXPECT_NEAR(Distance(Seen(), Home + Focus->Position()), 0, 0.15f);
    World.Step(2);
    EXPECT_EQ(Seen(), Home + Focus->Position());
    EXPECT_EQ(Ends, 1);
    EXPECT_EQ(Arrivals, 1);

    Observe({Place({10, 0, 0})});
    World.Step(5);
    Observing->SetAsDeactivate();  // a fight begins
    // The camera is no longer active, but whoever waits for the return must still hear of it.
    Return();
    World.Step(5);
    EXPECT_EQ(Ends, 2);
}

// A place with a camera of its own is seen from exactly there, with its rotation and field of
// view, and not from the usual offset.
TEST_F(CameraRigs, LookThroughTheCameraOfAPlaceThatHasOne) {
    const auto view = World.Build(R"({ "position": [6, 1, 4], "rotation": [-30, 20, 0],
        "components": [{ "type": "VirtualCamera", "enabled": false, "Lens": { "FieldOfView": 50 } }] })");
    Observe({view->Transform()});
    Watch([&] { return Arrivals == 1; });
    EXPECT_EQ(Seen(), Vector3(6, 1, 4));
    EXPECT_LT(Angle(Camera::Main()->Owner().Transform().Rotation(), view->Transform().Rotation()), 0.1f);
    EXPECT_FLOAT_EQ(Camera::Main()->FieldOfView(), 50);
    Return();
    Watch([&] { return Ends == 1; });
    EXPECT_EQ(Seen(), Home);
}

TEST_F(CameraRigs, ShowSeveralPlacesOneByOneOrManyInOneFlight) {
    const TaskObserveCameraBlock& config = GameConfig::Instance->Camera->TaskObserveCamera;
    const Ref<Transform> gone = Place({0, 0, 99});
    Destroy(Ref<Object>(&gone->Owner()));
    World.Frame();
    Observe({Place({20, 0, 0}), gone, Place({20, 0, 20}), Place({0, 0, 20})});
    const float seconds = Watch([&] { return Arrivals == 1; });
    // Three ways of 20 m with two pauses between them. The destroyed place costs neither way nor
    // pause.
    EXPECT_NEAR(seconds, 3 * 20 * config.ObserveDurationPerDistance + 2 * config.GroupPointPause, 0.1f);
    EXPECT_EQ(Seen(), Home + Vector3(0, 0, 20));

    Observe({Place({0, 0, 15}), Place({5, 0, 10}), Place({5, 0, 5}), Place({0, 0, 0})});
    World.StepUntil([&] { return Arrivals == 2; });
    // With four places the flight ends at the last one, here the origin, so the camera stands at
    // Home.
    EXPECT_EQ(Seen(), Home);
    Return();
    Watch([&] { return Ends == 1; });

    Observe({Place({30, 0, 0})}, 2);
    constexpr float TwiceAsFast = 20;
    // Pace 2 halves the time for 30 m. The speed then changes faster too, so the limit for jerks
    // is wider.
    EXPECT_NEAR(Watch([&] { return Arrivals == 3; }, TwiceAsFast), 30 * config.ObserveDurationPerDistance / 2, 0.05f);
}

TEST_F(CameraRigs, HurryWhenThePlayerTaps) {
    Observe({Place({60, 0, 0})});
    // 60 m is far enough for the flight to take the longest time the config allows.
    const float longest = GameConfig::Instance->Camera->TaskObserveCamera.ObserveDurationLimits.Y;
    World.Step(0.1f);
    World.Get<IMessagingService>().Publish(InputClearPressMessage{});
    const float rest = Watch([&] { return Arrivals == 1; }, 18);
    // 0.3 s at 2.2 times the speed, and as long to get there and back
    EXPECT_NEAR(rest, longest - 0.1f - (0.3f + 0.15f) * 1.2f, 0.05f);
    World.Get<IMessagingService>().Publish(InputClearPressMessage{});  // nothing to hurry
    World.Step(1);
    EXPECT_EQ(Arrivals, 1);
}

// Whoever asked for a flight waits for OnReturned, so it must come exactly once, also when no
// place is left or the camera is switched off.
TEST_F(CameraRigs, AlwaysEndWhatOthersWaitFor) {
    const Ref<Transform> gone = Place({5, 0, 0});
    Destroy(Ref<Object>(&gone->Owner()));
    World.Frame();
    // One place is destroyed and one is null. There is nothing to show, so the end comes within a
    // frame.
    Observe({gone, nullptr});
    World.Frame();
    EXPECT_EQ(Ends, 1);

    // On its way it is sent elsewhere, and that has gone: back without a jump.
    Observe({Place({20, 0, 0})});
    World.Step(0.5f);
    Observe({gone});
    Watch([&] { return Ends == 2; }, 25);  // it was fast, and begins anew

    Observe({Place({20, 0, 0})});
    World.Step(0.5f);
    Observing->SetEnabled(false);
    // Switching off in mid-flight reports the end at once, without a frame in between.
    EXPECT_EQ(Ends, 3);
    Observing->SetEnabled(true);
    // No flight is running this time, so no further end may be reported.
    Observing->SetEnabled(false);
    World.Step(5);
    EXPECT_EQ(Ends, 3);
}

TEST_F(CameraRigs, ZoomForAWhileAndBack) {
    const float usual = Camera::Main()->FieldOfView();
    const float transition = GameConfig::Instance->Camera->General.FOVTransitionDuration;
    Following->FOVIn(20, true, 2);
    // The 2 s count from the end of the transition, so 0.1 s of them are left here.
    World.Step(transition + 1.9f);
    EXPECT_EQ(Camera::Main()->FieldOfView(), 20);
    // Both steps make two transitions and 2.1 s: in, 2 s of waiting, out, and 0.1 s to spare.
    World.Step(transition + 0.2f);
    EXPECT_EQ(Camera::Main()->FieldOfView(), usual);
    Following->FOVIn(20, true, 1);
    World.Step(transition + 0.5f);
    Following->FOVIn(30, false, 0);  // takes the place of the way back
    World.Step(5);
    // The first zoom would have ended long ago; its way back mustn't undo the second, which stays
    // until FOVOut.
    EXPECT_EQ(Camera::Main()->FieldOfView(), 30);
    Following->FOVOut();
    World.Step(1);
    EXPECT_EQ(Camera::Main()->FieldOfView(), usual);
}

TEST_F(CameraRigs, ShakeOnceForAVolley) {
    const auto noise = Following->Camera()->Owner().Get<CameraNoise>();
    const auto shake = [](ShakeType type) { EventHolder<CameraEvents::OnShakeAsked>::CallEvent({type}); };
    const auto intensity = [](ShakeType type) {
        return GameConfig::Instance->Camera->ShakeInfo.GetShakeByType(type)->Intensity;
    };
    World.Step(1);
    shake(ShakeType::Hit);
    EXPECT_EQ(noise->AmplitudeGain(), intensity(ShakeType::Hit));
    World.Step(0.1f);
    // Comes 0.1 s after the first and is passed over: the first goes on fading. The next, 0.25 s
    // after the first, is taken.
    shake(ShakeType::ExtremeShake);
    EXPECT_LT(noise->AmplitudeGain(), intensity(ShakeType::Hit));
    World.Step(0.15f);
    shake(ShakeType::ExtremeShake);
    EXPECT_EQ(noise->AmplitudeGain(), intensity(ShakeType::ExtremeShake));
    World.Frame();
    EXPECT_NE(Seen(), Home);
    World.Step(2);
    // The shake must leave no offset behind.
    EXPECT_EQ(Seen(), Home);
}

TEST_F(CameraRigs, LabelsInTheWorldFaceTheCameraOfTheSameFrame) {
    const auto label = World.Build(R"({"components": [{"type": "CameraFocuser"}], "children": [{"name": "Text"}]})");
    const Transform& text = label->FindBelow("Text")->Transform();
    const auto isFacing = [&] { return Angle(text.Forward(), -Camera::Main()->Owner().Transform().Forward()) < 0.1f; };
    World.Frame();
    EXPECT_TRUE(isFacing());
    Following->Camera()->Owner().Transform().SetEulerAngles({20, 70, 0});
    // One frame after the camera turned, the label must have turned as well. If it were updated
    // before the camera, it would lag a frame behind.
    World.Frame();
    EXPECT_TRUE(isFacing());
    label->Get<CameraFocuser>()->SetEnabled(false);
    Following->Camera()->Owner().Transform().SetEulerAngles({50, 0, 0});
    World.Frame();
    // Switched off, it keeps its old direction, so it is this component that turns the text.
    EXPECT_FALSE(isFacing());
}

}  // namespace
}  // namespace game
