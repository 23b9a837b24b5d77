/*
 * Flashes an effect's inner glow with a tween that switches the highlight off when killed.
 */
#include "game/tasks/HighlightController.h"

#include "engine/drawing/HighlightEffect.h"

namespace game {

Tween HighlightController::PlayInnerGlowFlash(const Ref<HighlightEffect>& effect, const Tween& current, float intensity,
                                              float duration, Ease ease, int loops) {
    // Has to come first: the old tween's OnKill would switch off the highlight that is set next.
    current.Kill();
    effect->SetHighlighted(true);
    effect->SetInnerGlow(0);
    return Tween::Animate(effect, &HighlightEffect::InnerGlow, &HighlightEffect::SetInnerGlow, intensity, duration)
        .SetEase(ease)
        .SetLoops(loops, LoopType::Yoyo)
        .OnKill(Bind(effect.Get(), [effect] { effect->SetHighlighted(false); }));
}

}  // namespace game
