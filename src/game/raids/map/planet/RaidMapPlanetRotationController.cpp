/*
 * Turns the planet under the thumb, lets it coast on, and brings it to anchors or back to rest.
 * Two pairs of angles carry it all: _target is where the planet should be, _shown where it is
 * drawn. Drags, inertia and the centring calls change the target; OnUpdate then eases the shown
 * angles towards it and Show writes them to the transform. The rest pose has to be captured before
 * the first Show, so the ways in that need it call InitializeIfNeeded first.
 */
#include "game/raids/map/planet/RaidMapPlanetRotationController.h"

#include "engine/screen/Screen.h"

namespace game {

DEFINE_REFLECTION(RaidMapPlanetRotationController, NoBase, _planet, _inputCamera, _overview, _sensitivity,
                  _useCameraRelativeAxes, _rotationDamping, _returnToRestDamping, _centerOnPointDamping, _corridor,
                  _clampReferenceAnchor, _inertiaDecay, _inertiaMagnitudeScale, _parallaxStrength, _parallaxReturnSpeed,
                  _scrolledUpThreshold)
REGISTER_TYPE(RaidMapPlanetRotationController);

namespace {

constexpr float TicksPerSecond = 60;  // inertia counts in these, whatever the frames do

/// The part of the way that is closed in that time.
float ShareOf(float damping, float seconds) { return damping <= 0 ? 1 : 1 - std::exp(-damping * seconds); }

bool IsFar(RaidMapPlanetAngles a, RaidMapPlanetAngles b, float degrees) {
    // Differences are taken the short way round, so 359 and 1 are 2 degrees apart.
    return std::max(std::abs(DeltaAngle(a.Horizontal, b.Horizontal)), std::abs(DeltaAngle(a.Vertical, b.Vertical))) >
           degrees;
}

}  // namespace

void RaidMapPlanetRotationController::InitializeIfNeeded() {
    if (_resolver) return;
    _baseRotation = _planet->LocalRotation();
    _basePosition = _planet->LocalPosition();
    _resolver.emplace(_planet, _overview, _corridor.MaxSweep(), _corridor.VerticalRange());
}

RaidMapPlanetAxes RaidMapPlanetRotationController::Axes() const {
    if (_useCameraRelativeAxes) return {_overview->Up(), _overview->Right()};
    const Vector3 right = _overview->Right();
    const Vector3 flat = Vector3{right.X, 0, right.Z}.Normalized();
    // When the view's right points straight up or down, nothing is left of it on the ground, and a
    // fixed axis steps in.
    return {Vector3::Up, flat == Vector3::Zero ? Vector3::Right : flat};
}

float RaidMapPlanetRotationController::RestVertical() {
    if (_restVertical) return *_restVertical;
    // Found once and then kept. The first search uses the range around 0; afterwards the range is
    // moved to lie around the result, so a rest of 10 turns -40 to 0 into -30 to 10. It needs the
    // resolver, hence InitializeIfNeeded must have run.
    _restVertical = _resolver->Resolve(_clampReferenceAnchor, Axes(), {}).Vertical;
    const Vector2 range = _corridor.VerticalRange();
    _resolver->SetVerticalRange({range.X + *_restVertical, range.Y + *_restVertical});
    return *_restVertical;
}

// Where it is to go

RaidMapPlanetAngles RaidMapPlanetRotationController::RestAngles() {
    InitializeIfNeeded();
    RestVertical();
    // Searched anew at each call while there is a rest anchor, with the present target as the
    // fallback. Without one the last rest angles stay.
    if (_restAnchor) _restAngles = _resolver->Resolve(_restAnchor, Axes(), _target);
    return _restAngles;
}

void RaidMapPlanetRotationController::SetRestAnglesFromAnchor(const Ref<Transform>& anchor) {
    if (!anchor) return;
    _restAnchor = anchor;
    RestAngles();
}

void RaidMapPlanetRotationController::SnapToRest() {
    StopMotion();
    _parallax = 0;
    // Target and shown angles are set together, so no easing is left over.
    _target = _shown = RestAngles();
    Show();
}
void RaidMapPlanetRotationController::SnapTo(const Ref<Transform>& anchor) {
    CenterOnPoint(anchor, false);
    _shown = _target;
    Show();
}

void RaidMapPlanetRotationController::ReturnToRest() {
    StopMotion();
    _target = RestAngles();
    // Has to follow StopMotion, which sets the motion back to Following.
    _motion = Motion::Returning;
}

// Without an anchor the target stays, apart from clamping. Inertia is cleared because it would
// push the new target away. Without soft damping the present motion goes on, and the resolver
// keeps to its plain ranges, not to the corridor, which is applied when a drag or inertia turns
// the target.
void RaidMapPlanetRotationController::CenterOnPoint(const Ref<Transform>& anchor, bool useSoftDamping) {
    InitializeIfNeeded();
    RestVertical();
    _target = _resolver->Resolve(anchor, Axes(), _target);
    _inertia = Vector2::Zero;
    if (useSoftDamping) _motion = Motion::Centering;
}

void RaidMapPlanetRotationController::StopMotion() {
    _isDragging = _isLetGo = false;
    _dragged = _speed = _inertia = Vector2::Zero;
    _motion = Motion::Following;
}

// The thumb

void RaidMapPlanetRotationController::SetInputEnabled(bool isEnabled) {
    _isInputEnabled = isEnabled;
    _isDragging = _isLetGo = false;
    _dragged = _inertia = Vector2::Zero;
    // Once the thumb is back in charge, the slower or faster pace of centring ends, though the
    // target remains.
    if (isEnabled && _motion == Motion::Centering) _motion = Motion::Following;
}

void RaidMapPlanetRotationController::Touch() {
    if (!_isInputEnabled) return;
    StopMotion();
    // Stops the planet where it is seen; otherwise it would go on easing to the old target under
    // the finger.
    _target = _shown;
}

void RaidMapPlanetRotationController::BeginDrag() {
    Touch();
    // Set after Touch, which clears the flag through StopMotion.
    _isDragging = _isInputEnabled;
}

void RaidMapPlanetRotationController::Drag(Vector2 pixels) {
    // Several moves within one frame add up here until FollowThumb takes them.
    if (_isDragging) _dragged += pixels;
}

void RaidMapPlanetRotationController::EndDrag(bool isLetGo) {
    if (!std::exchange(_isDragging, false)) return;
    // Inertia isn't started here but in the next FollowThumb, after the last movement has entered
    // the speed. Ending a drag with false leaves the planet without a push.
    _isLetGo = isLetGo;
}

float RaidMapPlanetRotationController::DegreesPerPixel() const {
    const Vector2 size(Screen::Current()->Size());
    // A screen of 1080 by 1920 counts as 810, one of 1920 by 1080 as 1080. A drag over that many
    // pixels turns the target by _sensitivity degrees, if the corridor allows it.
    return _sensitivity / std::min(size.Y, size.X * 3 / 4);  // a narrow screen sees the planet smaller
}

void RaidMapPlanetRotationController::TurnTargetBy(Vector2 degrees) {
    _target = _corridor.Clamp(RestVertical(), {_target.Horizontal - degrees.X, _target.Vertical + degrees.Y});
}

void RaidMapPlanetRotationController::FollowThumb(float seconds) {
    constexpr float SpeedMemory = 0.04f;
    const Vector2 moved = std::exchange(_dragged, Vector2::Zero);
    // The frame in which she lets go has no motion of its own, unless the thumb still moved.
    if (seconds > 0 && (_isDragging || moved != Vector2::Zero)) {
        // A running average of the speed, in pixels per second, so one jerky frame doesn't decide
        // the push. At 60 frames a second, each frame brings in about a third of the new value.
        _speed += (moved / seconds - _speed) * ShareOf(1 / SpeedMemory, seconds);
    }
    if (moved != Vector2::Zero) {
        TurnTargetBy(moved * DegreesPerPixel());
        const float shift = moved.X * _parallaxStrength / static_cast<float>(Screen::Current()->Size().Y);
        _parallax = Clamp(_parallax + shift, -_parallaxStrength, _parallaxStrength);
    }
    if (std::exchange(_isLetGo, false)) {
        // Turns pixels per second into degrees per tick: 600 pixels a second are 10 a tick, times
        // the degrees per pixel and the scale.
        _inertia = _speed * (DegreesPerPixel() * _inertiaMagnitudeScale / TicksPerSecond);
    }
}

void RaidMapPlanetRotationController::Coast(float seconds) {
    constexpr float Slowest = 0.01f;
    if (_inertia == Vector2::Zero) return;
    const float left = std::pow(_inertiaDecay, seconds * TicksPerSecond);
    // Adds up the shrinking steps of all ticks in this frame at once, so the way doesn't depend on
    // the frame rate. With a decay of 0.9, two ticks give (1 - 0.81) / 0.1 = 1.9, the same as 1 +
    // 0.9. The decay must differ from 1.
    TurnTargetBy(_inertia * ((1 - left) / (1 - _inertiaDecay)));
    _inertia *= left;
    if (_inertia.Length() < Slowest) _inertia = Vector2::Zero;
}

// Each frame

void RaidMapPlanetRotationController::OnUpdate() {
    InitializeIfNeeded();
    const float seconds = Clock::UnscaledDelta();
    if (_isInputEnabled) {
        FollowThumb(seconds);
        // Comes after FollowThumb, so a push from letting go already moves the target in the same
        // frame.
        if (!_isDragging) Coast(seconds);
    }
    Ease(seconds);
    Show();
    if (_isInputEnabled) TellWhetherScrolled();
}

void RaidMapPlanetRotationController::Ease(float seconds) {
    const float damping = _motion == Motion::Centering   ? _centerOnPointDamping
                          : _motion == Motion::Returning ? _returnToRestDamping
                                                         : _rotationDamping;
    // The exponential share makes long and short frames agree: with a damping of 10, one frame of
    // 0.1 seconds leaves 37% of the way, and so do two of 0.05.
    const float share = ShareOf(damping, seconds);
    _shown.Horizontal += DeltaAngle(_shown.Horizontal, _target.Horizontal) * share;
    _shown.Vertical += DeltaAngle(_shown.Vertical, _target.Vertical) * share;
    // Once within 0.05 degrees, the special pace of centring or returning is over.
    if (!IsFar(_shown, _target, 0.05f)) _motion = Motion::Following;
    if (!_isDragging) _parallax -= _parallax * ShareOf(_parallaxReturnSpeed, seconds);
}

void RaidMapPlanetRotationController::Show() const {
    const RaidMapPlanetAxes axes = Axes();
    // Rotation and position are built from the stored rest pose each time, so nothing adds up over
    // the frames.
    _planet->SetLocalRotation(axes.Turn(_shown) * _baseRotation);
    _planet->SetLocalPosition(_basePosition + axes.Vertical * _parallax);
}

void RaidMapPlanetRotationController::TellWhetherScrolled() {
    const bool isScrolled = IsFar(_shown, _restAngles, _scrolledUpThreshold);
    // Listeners hear of a change alone, not of every frame. The comparison uses the rest angles as
    // last resolved.
    if (std::exchange(_isScrolledUp, isScrolled) != isScrolled) OnScrolledUpChanged(isScrolled);
}

}  // namespace game
