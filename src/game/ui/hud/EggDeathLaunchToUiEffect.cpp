/*
 * Sends pooled objects from a burst egg to the camera and ends each flight with a splash and a
 * shake. A message leads to PlayLaunch, which drops the flights under way and lets LaunchAsync
 * start new ones at intervals. OnUpdate moves them through Advance, which keeps a straight path
 * and lays the arc of OffsetOf on top. The component is enabled only while something flies, so
 * StartFlight has to switch it on.
 */
#include "game/ui/hud/EggDeathLaunchToUiEffect.h"

#include "engine/animation/Tweens.h"
#include "engine/cameras/CameraBrain.h"
#include "engine/objects/Pool.h"
#include "game/entities/character/CameraEvents.h"
#include "game/entities/enemies/EggSpawnerEvents.h"
#include "game/messaging/IMessagingService.h"

namespace game {

DEFINE_REFLECTION(EggDeathLaunchToUiEffect, NoBase, _flyingObjectPrefab, _flightAnimation, _arrivalCameraDepth,
                  _splashes, _objectsPerLaunch, _launchDelaySeconds, _arrivalShakeType)
REGISTER_TYPE(EggDeathLaunchToUiEffect);

namespace {

constexpr float Near = 0.02f;  // it has arrived

// The part of the direction at right angles to the way, at length 1. If the two are almost
// parallel, too little is left to normalize and the fallback is taken.
Vector3 AcrossTo(Vector3 direction, Vector3 way, Vector3 otherwise) {
    const Vector3 across = ProjectOnPlane(direction, way);
    return across.SqrLength() > Near * Near ? across.Normalized() : otherwise;
}

}  // namespace

// With the defaults, 5.5 m are flown at 10 m/s, which takes the full 0.55 seconds; from 9.9 m on
// the top speed of 18 holds. The floor keeps a flight from standing still.
float EggDeathFlightAnimationSet::SpeedFor(float distance) const {
    constexpr float Least = 0.01f;
    const float top = std::max(FlightSpeed, Least);
    return MinFlightDuration > 0 ? std::max(std::min(top, distance / MinFlightDuration), Least) : top;
}

void EggDeathLaunchToUiEffect::Construct(IMessagingService& messagingService, CameraContainer cameraContainer) {
    _messagingService = &messagingService;
    _cameraContainer = std::move(cameraContainer);
}

void EggDeathLaunchToUiEffect::OnStart() {
    _heard.Hear<EggSpawnerEvents::OnEggKilled>(
        *_messagingService, Bind(this, [this](const EggSpawnerEvents::OnEggKilled& egg) { PlayLaunch(egg.Position); }));
    SetEnabled(false);
}

void EggDeathLaunchToUiEffect::PlayLaunch(Vector3 source) {
    if (!_flyingObjectPrefab) return;
    KillFlights();
    // Nothing flies at 0, but the shake still comes, as an empty flight has no splash. A negative
    // count goes on and is raised to 1.
    if (_objectsPerLaunch == 0) return Arrive({});
    LaunchAsync(source, _launch).Forget();
}

void EggDeathLaunchToUiEffect::KillFlights() {
    // The new number makes a LaunchAsync that is still waiting stop at its next check, so no late
    // pieces join the next launch. Flights returned here neither splash nor shake.
    ++_launch;
    for (const FlightState& flight : std::exchange(_activeFlights, {})) Pool::Return(flight.Instance);
}

Task<> EggDeathLaunchToUiEffect::LaunchAsync(Vector3 source, int launch) {
    const size_t count = static_cast<size_t>(std::max(_objectsPerLaunch, 1));
    for (size_t i = 0; i < count; ++i) {
        if (i > 0 && _launchDelaySeconds > 0) co_await Seconds(_launchDelaySeconds);
        if (launch != _launch) co_return;
        StartFlight(source, i);
    }
}

void EggDeathLaunchToUiEffect::StartFlight(Vector3 source, size_t index) {
    const Ref<Camera> camera = _cameraContainer.CameraBrain->OutputCamera();
    if (!camera) return;
    // Turns with every piece and carries on across launches, so neighbours swing to opposite
    // sides.
    _flightLateralSign = -_flightLateralSign;
    FlightState flight{.StartPosition = source, .BasePosition = source, .LateralSign = _flightLateralSign};
    // Four pieces and three splashes give 0, 1, 2 and 0 again.
    if (!_splashes.empty()) flight.Splash = _splashes[index % _splashes.size()];
    flight.InitialDistance = Distance(source, DestinationOf(*camera, flight.Splash));
    flight.EffectiveSpeed = _flightAnimation.SpeedFor(flight.InitialDistance);
    flight.Instance = Pool::Take(*_flyingObjectPrefab, source);
    _activeFlights.push_back(std::move(flight));
    SetEnabled(true);
}

void EggDeathLaunchToUiEffect::OnUpdate() {
    const Ref<Camera> camera = _cameraContainer.CameraBrain->OutputCamera();
    std::vector<FlightState> arrived;
    std::erase_if(_activeFlights, [&](FlightState& flight) {
        if (!flight.Instance) return true;
        // Without a camera there is nothing to aim at, and the flight counts as arrived.
        if (camera && Advance(flight, *camera)) return false;
        arrived.push_back(flight);
        return true;
    });
    // Arrivals wait until the list has been walked: whoever hears the shake could start a launch,
    // which changes that list. For the same reason it is tested for emptiness only afterwards.
    for (const FlightState& flight : arrived) Arrive(flight);
    if (_activeFlights.empty()) SetEnabled(false);
}

bool EggDeathLaunchToUiEffect::Advance(FlightState& flight, const Camera& camera) const {
    // Worked out anew in each frame, so the piece follows a camera that moves.
    const Vector3 destination = DestinationOf(camera, flight.Splash);
    const Vector3 way = destination - flight.BasePosition;
    const float length = way.Length();
    const float step = std::min(flight.EffectiveSpeed * Clock::Delta(), length);
    // At 18 m/s and 60 frames a second a step is 0.3 m, so with 0.31 m left the flight ends.
    // Beyond this test the length is above Near, and dividing by it is sound.
    if (length - step <= Near) return false;
    flight.BasePosition += way / length * step;
    flight.TravelDistance += step;
    // The arc goes only into the visible position; in BasePosition it would add up from frame to
    // frame.
    flight.Instance->Transform().SetPosition(flight.BasePosition + OffsetOf(flight, camera, destination));
    return true;
}

/// Before the camera, where the splash is on the screen.
Vector3 EggDeathLaunchToUiEffect::DestinationOf(const Camera& camera, const Ref<CanvasGroup>& splash) const {
    const Transform& eye = camera.Owner().Transform();
    if (!splash) return eye.Position() + eye.Forward() * _arrivalCameraDepth;
    const Vector2 pixel = splash->Owner().Get<RectTransform>()->ScreenPoint();
    return camera.ScreenToWorld({pixel.X, pixel.Y, _arrivalCameraDepth});
}

Vector3 EggDeathLaunchToUiEffect::OffsetOf(const FlightState& flight, const Camera& camera, Vector3 destination) const {
    const float whole = Distance(flight.StartPosition, destination);
    // The larger of two measures counts. If a flight of 10 m has covered 4 and the target has come
    // to 5 m from the start, the first says 0.4 and the second 0.8, so the arc ends in time.
    float progress = Clamp01(flight.TravelDistance / std::max(flight.InitialDistance, Near));
    // The player may have moved towards it.
    if (whole > Near) progress = std::max(progress, Clamp01(1 - Distance(flight.BasePosition, destination) / whole));
    const Transform& eye = camera.Owner().Transform();
    const Vector3 forward = whole > Near ? (destination - flight.StartPosition) / whole : eye.Forward();
    const Vector3 up = AcrossTo(eye.Up(), forward, Vector3::Up);
    const Vector3 side = AcrossTo(eye.Right(), forward, Cross(forward, up).Normalized());
    // Zero from 1 m on, so the swing is whole there. At 0.5 m it is 0.5, and with the default
    // factor of 0.5 three quarters of the swing remain.
    const float nearness = 1 - Clamp01(flight.InitialDistance);
    const float swing = _flightAnimation.SideArcCurve.Evaluate(progress) * _flightAnimation.SideArcDistance *
                        (1 - nearness * Clamp01(_flightAnimation.SideArcDistanceByDistance));
    return up * (_flightAnimation.TrajectoryCurve.Evaluate(progress) * _flightAnimation.MaxArcHeight) +
           side * (flight.LateralSign * swing);
}

void EggDeathLaunchToUiEffect::Arrive(const FlightState& flight) {
    Pool::Return(flight.Instance);
    Splash(flight.Splash);
    EventHolder<CameraEvents::OnShakeAsked>::CallEvent({_arrivalShakeType});
}

void EggDeathLaunchToUiEffect::Splash(const Ref<CanvasGroup>& splash) {
    constexpr float SpreadTime = 0.12f;
    constexpr float StayTime = 0.5f;
    constexpr float FadeTime = 0.8f;
    if (!splash) return;
    KillTarget(*splash);  // that of an egg which died a moment ago would end this one
    const Ref<Transform> element(splash->Owner().Transform());
    splash->Owner().SetActive(true);
    // An earlier splash leaves its alpha at 0, or somewhere between if it was cut short.
    splash->SetAlpha(1);
    element->SetLocalScale(Vector3::One * 0.3f);
    NewSequence()
        .Append(Tween::Scale(element, 1, SpreadTime).SetEase(Ease::OutBack))
        .AppendInterval(StayTime)
        .Append(Tween::Fade(splash, 0, FadeTime))
        .SetTarget(*splash)
        .OnComplete(Bind(splash.Get(), [group = splash.Get()] { group->Owner().SetActive(false); }));
}

}  // namespace game
