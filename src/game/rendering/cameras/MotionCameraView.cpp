/*
 * Moves one virtual camera through a round: Observe takes off and flies, OnArrived is announced,
 * Return waits and flies back, Land announces OnReturned. _isAway spans the whole round and keeps
 * RideAlong from pulling the camera back under the following one. Each leg is held in _flight, the
 * wait before the way home in _stay and a tap's hurry in _speedUp, and StopFlight ends all three
 * before a new round may start.
 */
#include "game/rendering/cameras/MotionCameraView.h"

#include "engine/cameras/VirtualCamera.h"
#include "game/audio/SoundHandler.h"
#include "game/config/GameConfig.h"
#include "game/core/InputEvents.h"
#include "game/entities/character/CameraConfig.h"
#include "game/messaging/IMessagingService.h"

#include <numeric>

namespace game {

DEFINE_REFLECTION(MotionCameraView, NoBase, _camera, _followCamera)
REGISTER_TYPE(MotionCameraView);

namespace {
const TaskObserveCameraBlock& Config() { return GameConfig::Instance->Camera->TaskObserveCamera; }

/// Upright screens look higher, too, or what lies beside the middle would be cut off.
float FieldOnThisScreen(float fieldOfView) {
    constexpr float LeastAspect = 0.85f;
    const Ref<Camera> camera = Camera::Main();
    // Widens the tangent of the half angle, not the angle itself, so the picture grows in true
    // proportion. At an aspect of 0.5 the factor is 0.85 / 0.5 = 1.7, and 60 degrees become about
    // 89. From 0.85 upwards, or without a main camera, the field stays as it is.
    const float larger = camera ? std::max(1.f, LeastAspect / camera->Aspect()) : 1;
    return 2 / DegreesToRadians * std::atan(std::tan(fieldOfView / 2 * DegreesToRadians) * larger);
}
}  // namespace

void MotionCameraView::Construct(IMessagingService& messagingService, Optional<SoundHandler> soundHandler) {
    _messagingService = &messagingService;
    _soundHandler = soundHandler;
}

void MotionCameraView::OnInitializing() { RideAlong(); }

void MotionCameraView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnActivated, Bind<&MotionCameraView::RideAlong>(this));
    subscriptions.Add(Model->OnObserve, Bind<&MotionCameraView::Observe>(this));
    subscriptions.Add(Model->OnReturn, Bind<&MotionCameraView::Return>(this));
    subscriptions.Hear<InputClearPressMessage>(*_messagingService, Bind<&MotionCameraView::SpeedUp>(this));
}

void MotionCameraView::OnUnsubscribeEvents() {
    StopFlight();
    // Or whoever waits for its end would do so for ever.
    if (std::exchange(_isAway, false)) Model->OnReturned();
}

void MotionCameraView::Observe(const std::vector<Ref<Transform>>& targets, float pace) {
    // Comes before the targets are looked at, so that a call without a living target still ends
    // through FlyBack and Land, and whoever waits for OnReturned hears it. OnArrived is left out
    // then.
    TakeOff();
    _pace = pace;
    std::vector<Vector3> viewpoints;
    Picture there;
    for (const Ref<Transform>& target : targets) {
        // Targets that are gone are skipped. The picture of the last living one stays in "there",
        // which is used only when it is the sole one.
        if (target) viewpoints.push_back((there = PictureOf(*target)).Position);
    }
    if (viewpoints.empty()) return FlyBack();
    // A single target gets its full picture, with rotation and field of view. Several give
    // FlyAlong positions only.
    _flight = viewpoints.size() > 1 ? FlyAlong(viewpoints) : GlideTo([there] { return there; });
    _flight.SetTimeScale(_pace).OnComplete(Bind(this, [this] { Model->OnArrived(); }));
}

Tween MotionCameraView::FlyAlong(const std::vector<Vector3>& viewpoints) {
    const Ref<Transform> node = _camera->Owner().Transform();
    std::vector<float> distances;
    for (size_t i = 0; i < viewpoints.size(); ++i) {
        // Entry i is the leg that ends at viewpoint i, the first one measured from where the
        // camera is now. TakeOff must therefore have placed it already.
        distances.push_back(Distance(i > 0 ? viewpoints[i - 1] : node->Position(), viewpoints[i]));
    }
    Sequence flight = NewSequence();
    if (viewpoints.size() > 3) {
        // So many that stopping at each would tire: one smooth way past all of them.
        constexpr float SlowerThanStraight = 1.35f;
        const float length = std::accumulate(distances.begin(), distances.end(), 0.f);
        // The limits of DurationOf hold here for the whole path, while below they hold for each
        // leg. A path of 40 m is timed as 54 m.
        const float seconds = DurationOf(SlowerThanStraight * length);
        if (seconds > Config().MinDurationForSound) PlayCameraMove();
        return flight.Append(Tween::Path(node, viewpoints, seconds).SetEase(Config().PathCurve));
    }
    for (size_t i = 0; i < viewpoints.size(); ++i) {
        if (i > 0) flight.AppendInterval(Config().GroupPointPause);
        const float seconds = DurationOf(distances[i]);
        // Appended to the sequence and not called here, so that the sound comes when its own leg
        // begins and not while the sequence is being built.
        if (seconds > Config().MinDurationForSound)
            flight.AppendCallback(Bind<&MotionCameraView::PlayCameraMove>(this));
        flight.Append(Tween::Move(node, viewpoints[i], seconds).SetEase(Config().ObserveCurve));
    }
    return flight;
}

void MotionCameraView::TakeOff() {
    StopFlight();
    _isAway = true;
    // Let go of the following camera, or the hero's steps would be added to the flight.
    _camera->Owner().SetParent({}, KeepWorld::Yes);
    if (const Ref<Camera> shown = Camera::Main()) {
        Show({shown->Owner().Transform().Position(), shown->Owner().Transform().Rotation(), shown->FieldOfView()});
        _camera->InvalidatePreviousState();  // or a blend into it that still runs would step back
    }
}

void MotionCameraView::Return() {
    // The wait is shortened by the pace like the flights: 2 s at pace 2 last 1 s. The handle lets
    // StopFlight cancel it if a new round begins first.
    _stay = After(Config().ObserveDuration / _pace, Bind<&MotionCameraView::FlyBack>(this));
}

void MotionCameraView::FlyBack() {
    // Home is asked again at each step, so the flight ends at the hero even if he has walked on
    // meanwhile.
    _flight = GlideTo([this] { return Home(); }).SetTimeScale(_pace).OnComplete(Bind<&MotionCameraView::Land>(this));
}

Tween MotionCameraView::GlideTo(std::function<Picture()> goal) {
    const Transform& node = _camera->Owner().Transform();
    const Picture start{node.Position(), node.Rotation(), _camera->FieldOfView()};
    constexpr float MetresPerDegree = 0.4f;  // who turns far needs as long as who flies far
    // Turning counts as way: 3 m with a turn of 90 degrees are timed as 3 + 36 = 39 m. A change of
    // the field of view alone adds nothing, and is done in no time.
    const float turn = Angle(start.Rotation, goal().Rotation) * MetresPerDegree;
    const float seconds = DurationOf(Distance(start.Position, goal().Position) + turn);
    if (seconds > Config().MinDurationForSound) PlayCameraMove();
    const auto approach = [this, start, goal](float progress) {
        const Picture end = goal();
        Show({Lerp(start.Position, end.Position, progress), Slerp(start.Rotation, end.Rotation, progress),
              Lerp(start.FieldOfView, end.FieldOfView, progress)});
    };
    return Tween::Value(0.f, 1.f, seconds, Bind(this, approach)).SetEase(Config().ObserveCurve);
}

void MotionCameraView::Land() {
    // Must come before RideAlong, which does nothing while away. OnReturned comes last, because a
    // listener may start the next round from within that call.
    _isAway = false;
    RideAlong();
    Model->OnReturned();
}

void MotionCameraView::RideAlong() {
    // The rig can be activated in the middle of a round, and the flight must not be torn from its
    // course then.
    if (_isAway) return;
    _camera->Owner().SetParent(Ref<SceneObject>(_followCamera->Owner()), KeepWorld::No);
    _camera->Owner().Transform().SetLocalPosition(Vector3::Zero);
    _camera->Owner().Transform().SetLocalRotation(Quaternion::Identity);
    _camera->SetLens(_followCamera->Lens());
}

void MotionCameraView::StopFlight() {
    // Each of the three would disturb what comes next: the timer would start a way home, and the
    // hurry would change the time scale of a new flight.
    _stay.Cancel();
    _speedUp.Kill();
    _flight.Kill();
}

void MotionCameraView::SpeedUp() {
    if (!_flight.IsPlaying()) return;
    // Relative to the pace: at pace 1 the scale rises to 2.2 in 0.15 s, holds for 0.3 s and falls
    // back to 1 in 0.15 s. A further tap starts from the scale reached so far, so nothing jumps.
    const float faster = 2.2f * _pace;
    const auto change = [this](float from, float to) {
        return Tween::Value(from, to, 0.15f, Bind(this, [this](float scale) { _flight.SetTimeScale(scale); }))
            .SetEase(Ease::InOutSine);
    };
    _speedUp.Kill();
    _speedUp =
        NewSequence().Append(change(_flight.TimeScale(), faster)).AppendInterval(0.3f).Append(change(faster, _pace));
}

void MotionCameraView::PlayCameraMove() {
    if (_soundHandler) _soundHandler->PlayCameraMove();
}

Vector3 MotionCameraView::ViewpointOf(const Transform& target) const {
    const Ref<CameraFollowBody> body = _followCamera->Owner().Get<CameraFollowBody>();
    return target.Position() + (body ? body->Offset() : Vector3::Zero);
}

MotionCameraView::Picture MotionCameraView::PictureOf(const Transform& target) const {
    if (const Ref<VirtualCamera> own = target.Owner().Get<VirtualCamera>()) {
        return {target.Position(), target.Rotation(), FieldOnThisScreen(own->FieldOfView())};
    }
    return {ViewpointOf(target), _followCamera->Owner().Transform().Rotation(), _followCamera->FieldOfView()};
}

MotionCameraView::Picture MotionCameraView::Home() const {
    const Transform& follow = _followCamera->Owner().Transform();
    const Ref<Transform>& target = _followCamera->Follow();
    // Without a target to follow, the following camera's own position is the goal.
    return {target ? ViewpointOf(*target) : follow.Position(), follow.Rotation(), _followCamera->FieldOfView()};
}

void MotionCameraView::Show(const Picture& picture) {
    _camera->Owner().Transform().SetPosition(picture.Position);
    _camera->Owner().Transform().SetRotation(picture.Rotation);
    _camera->SetFieldOfView(picture.FieldOfView);
}

float MotionCameraView::DurationOf(float distance) const {
    constexpr float ObserveAutoCompleteDistance = 0.01f;
    // Checked before the clamp, which would stretch even no distance to the lower limit. With 0.1
    // s per metre and limits of 0.5 and 2, 3 m take 0.5 s, 10 m take 1 s and 30 m take 2 s.
    if (distance <= ObserveAutoCompleteDistance) return 0;
    const Vector2 limits = Config().ObserveDurationLimits;
    return Clamp(Config().ObserveDurationPerDistance * distance, limits.X, limits.Y);
}

bool MotionCameraView::IsPositionThreshold(Vector3 targetPosition) const {
    const Ref<Transform> target = _followCamera->LookAt() ? _followCamera->LookAt() : _followCamera->Follow();
    return target && HorizontalDistance(target->Position(), targetPosition) < Config().MoveDistanceThreshold;
}

}  // namespace game
