/*
 * Floats an element between its rest and an offset until it is stopped or killed.
 */
#include "game/ui/toolkit/buttons/FlowingIcon.h"

#include "game/config/GameConfig.h"
#include "game/ui/toolkit/UITweensConfig.h"

namespace game {

REGISTER_TYPE(FlowingParent);

void FlowingIcon::Flow(float delay) {
    const FlowingIconBlock& usual = GameConfig::Instance->UITweens->FlowingIcon;
    Flow({0, usual.FlowingRange}, usual.FlowingDuration, usual.FlowingCurve, delay);
}
void FlowingIcon::Flow(Vector2 offset, float duration, Ease curve, float delay) {
    // Back to rest before the new swing, which would otherwise begin wherever the last one was.
    // Resting at y 50 with an offset of 12, it swings between 50 and 62.
    Stop();
    _flowing = Tween::AnchoredMove(_rect, _rest + offset, duration)
                   .SetDelay(delay)
                   .SetEase(curve)
                   .SetLoops(-1, LoopType::Yoyo)
                   .SetUnscaled();
}
void FlowingIcon::Stop() {
    _flowing.Kill();
    _rect->SetAnchoredPosition(_rest);
}

}  // namespace game
