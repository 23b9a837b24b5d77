/*
 * Moves the arrow while it is enabled, keeps it over a followed point, and supplies the settings
 * for arrow and pulse.
 */
#include "game/tasks/ArrowTaskConfig.h"

#include "game/assets/SOLoader.h"
#include "game/ui/toolkit/animation/SimpleAnimationHelper.h"

namespace game {

DEFINE_REFLECTION(ArrowPointer, NoBase, _loopMover)
REGISTER_TYPE(ArrowPointer);
DEFINE_REFLECTION(ArrowTaskConfig, NoBase, Arrow, ArrowWorldRotation, HighlightPulseEnabled, HighlightPulseScale,
                  HighlightPulseInDuration, HighlightPulseOutDuration, HighlightPulseLoopDelay, HighlightPulseInEase,
                  HighlightPulseOutEase, HighlightShakeEnabled, HighlightShake)
REGISTER_TYPE(ArrowTaskConfig);

void ArrowPointer::OnEnable() {
    // Its animated parts join the helper when they wake, right after this.
    AfterFrames(1, Bind(this, [this] {
                    // The arrow may have been switched off again during the frame of waiting.
                    if (_loopMover && IsActiveAndEnabled()) _loopMover->PlayAnimation();
                }));
}
void ArrowPointer::OnLateUpdate() {
    constexpr float FromChestOverHead = 1.1f;
    // A point at height 1.3 puts the arrow at 2.4; without a point it stays where it was placed.
    if (_followed) Owner().Transform().SetPosition(_followed->Position() + Vector3{0, FromChestOverHead, 0});
}
void ArrowPointer::OnDisable() {
    _followed = {};  // it is used again, for something else
    if (_loopMover) _loopMover->StopAnimation();
}

ArrowTaskConfigProvider::ArrowTaskConfigProvider(ISOLoader& loader)
    : _config(loader.Load<ArrowTaskConfig>(ArrowTaskConfig::ConfigKey)) {
    // Config hands out a reference, so there must be an object. The default one has no arrow, but
    // its pulse is enabled.
    if (!_config) _config = New<ArrowTaskConfig>();
}

}  // namespace game
