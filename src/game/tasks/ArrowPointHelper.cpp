/*
 * Shows and hides a pointer for one target: an arrow from the pool, an endless pulse of the
 * highlight target, or both, as the config says. ShowPointer also listens for the target's
 * deactivation, which leads to HidePointer, as the destructor does. HidePointer gives back what
 * was taken and restores the pose.
 */
#include "game/tasks/ArrowPointHelper.h"

#include "engine/objects/Pool.h"
#include "game/loot/IWaypointTarget.h"
#include "game/tasks/ArrowTaskConfig.h"

namespace game {

// The scale is read here and not with each pulse, so the highlight target must have its ordinary
// size by now. The member it is read from has to stay declared before it.
ArrowPointHelper::ArrowPointHelper(Ref<IWaypointTarget> waypointTarget, Ref<Transform> arrowPoint,
                                   Ref<IArrowTaskConfigProvider> configProvider, Ref<Transform> highlightTarget)
    : _waypointTarget(std::move(waypointTarget)),
      _arrowPoint(std::move(arrowPoint)),
      _configProvider(std::move(configProvider)),
      _highlightTarget(std::move(highlightTarget)),
      _highlightBaseScale(_highlightTarget ? _highlightTarget->LocalScale() : Vector3::One) {}

void ArrowPointHelper::ShowPointer() {
    if (_isShown || !_configProvider || !_arrowPoint || !_waypointTarget || !_waypointTarget->IsAvailable()) return;
    _isShown = true;
    _deactivation.Add(_waypointTarget->OnDeactivateAsWaypointTarget,
                      Bind(this, [this](IWaypointTarget&) { HidePointer(); }));
    const ArrowTaskConfig& config = _configProvider->Config();
    if (config.Arrow) {
        _arrowPointer = Pool::Take(*config.Arrow, _arrowPoint->Position(), Euler(config.ArrowWorldRotation));
        // What pulses stands still, and would shake the arrow.
        _arrowPointer->Follow(_highlightTarget ? Ref<Transform>() : _arrowPoint);
    }
    if (_highlightTarget && config.HighlightPulseEnabled) StartPulse();
}

// With the default settings and no shake, one round takes 0.15 s up to 1.2 times the size, 0.25 s
// back and 1 s of rest, 1.4 s in all. It repeats until HidePointer kills it.
void ArrowPointHelper::StartPulse() {
    const ArrowTaskConfig& config = _configProvider->Config();
    _highlightBasePosition = _highlightTarget->LocalPosition();
    _highlightBaseRotation = _highlightTarget->LocalRotation();
    const Vector3 peak = _highlightBaseScale * config.HighlightPulseScale;
    Sequence pulse = NewSequence();
    pulse
        .Append(
            Tween::Scale(_highlightTarget, peak, config.HighlightPulseInDuration).SetEase(config.HighlightPulseInEase))
        .Append(Tween::Scale(_highlightTarget, _highlightBaseScale, config.HighlightPulseOutDuration)
                    .SetEase(config.HighlightPulseOutEase));
    if (config.HighlightShakeEnabled) pulse.Insert(0, config.HighlightShake.CreateTween(*_highlightTarget));
    pulse.AppendInterval(config.HighlightPulseLoopDelay).SetLoops(-1);
    _highlightPulse = pulse;
}

void ArrowPointHelper::HidePointer() {
    // A second call finds the flag cleared and does nothing, so the arrow goes back to the pool
    // once.
    if (!std::exchange(_isShown, false)) return;
    _deactivation.Clear();
    // A killed pulse stops midway, say at 1.1 times the size. Position and rotation are known only
    // if StartPulse ran, which a live pulse proves.
    if (_highlightTarget && _highlightPulse.IsAlive()) {
        _highlightPulse.Kill();
        _highlightTarget->SetLocalScale(_highlightBaseScale);
        _highlightTarget->SetLocalPosition(_highlightBasePosition);
        _highlightTarget->SetLocalRotation(_highlightBaseRotation);
    }
    if (_arrowPointer) Pool::Return(std::exchange(_arrowPointer, {}));
}

}  // namespace game
