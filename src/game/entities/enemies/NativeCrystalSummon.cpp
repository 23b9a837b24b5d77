/*
 * Plays an animation in two phases on its own transform: a trembling wind-up, then a launch that
 * scales, moves and spins it. Begin changes the phase, restarts the timer that both share, and
 * keeps updates on only while a phase runs.
 */
#include "game/entities/enemies/NativeCrystalSummon.h"

namespace game {

DEFINE_REFLECTION(NativeCrystalSummon, NoBase, _anticipationCurve, _anticipationDuration, _shakeIntensity,
                  _moveDirection, _launchScaleCurve, _launchMoveCurve, _launchDuration, _totalRotationZ, _rotationCurve)
REGISTER_TYPE(NativeCrystalSummon);
CALLABLE(NativeCrystalSummon, TriggerSummon, ResetCrystal, PrepareLaunch);

// Both phases work from this start pose and not from the current one, so shaking and turning don't
// pile up from frame to frame.
void NativeCrystalSummon::ResetToHardcodedDefaults() {
    Transform& self = Owner().Transform();
    self.SetLocalPosition(_startPosition = Vector3::Zero);
    self.SetLocalRotation(_startRotation = Quaternion::Identity);
    self.SetLocalScale(_startScale = Vector3::One);
}

void NativeCrystalSummon::Begin(SummonState state) {
    _timer = 0;
    _currentState = state;
    SetEnabled(state == SummonState::Anticipation || state == SummonState::Launch);
}

void NativeCrystalSummon::TriggerSummon() {
    ResetToHardcodedDefaults();
    Begin(SummonState::Anticipation);
}
void NativeCrystalSummon::ResetCrystal() {
    ResetToHardcodedDefaults();
    Begin(SummonState::Waiting);
}
void NativeCrystalSummon::PrepareLaunch() { Begin(SummonState::Launch); }

void NativeCrystalSummon::OnUpdate() {
    if (_currentState == SummonState::Anticipation) return Anticipate();
    if (_currentState == SummonState::Launch) Launch();
}

float NativeCrystalSummon::Progress(float duration) {
    _timer += Clock::Delta();
    // A duration of 0 or less counts as over at once, which also avoids the division. With 0.5
    // seconds, 0.125 seconds in gives 0.25.
    return duration > 0 ? Clamp01(_timer / duration) : 1;
}

void NativeCrystalSummon::Anticipate() {
    const float part = Progress(_anticipationDuration);
    Transform& self = Owner().Transform();
    self.SetLocalScale(_startScale * _anticipationCurve.Evaluate(part));
    self.SetLocalPosition(_startPosition + Random::Shared().InsideSphere() * (part * _shakeIntensity));
    // The pose for 1 is already set here; the launch itself begins with the next update.
    if (part >= 1) Begin(SummonState::Launch);
}

void NativeCrystalSummon::Launch() {
    const float part = Progress(_launchDuration);
    Transform& self = Owner().Transform();
    self.SetLocalScale(_startScale * _launchScaleCurve.Evaluate(part));
    self.SetLocalPosition(_startPosition + _moveDirection.Normalized() * _launchMoveCurve.Evaluate(part));
    // Turned from the start anew each time: a curve value of 0.25 with 720 degrees gives 180.
    self.SetLocalRotation(_startRotation * Euler({0, 0, _rotationCurve.Evaluate(part) * _totalRotationZ}));
    if (part >= 1) Begin(SummonState::Finished);
}

}  // namespace game
