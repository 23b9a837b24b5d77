/*
 * Runs a time in seconds through a linear tween and shows it on the effect of the same object.
 * Both the tween and SetTime go through Show, which stores the time and passes on its share of the
 * duration.
 */
#include "engine/animation/EffectTweener.h"

#include "engine/data/TypeRegistry.h"
#include "engine/interface/graphics/Effects.h"
#include "engine/math/Numbers.h"
#include "engine/objects/SceneObject.h"

namespace engine {

DEFINE_REFLECTION(EffectTweener, NoBase, _duration)
REGISTER_TYPE(EffectTweener);

void EffectTweener::Show(float time) {
    _time = time;
    if (const Ref<GraphicEffect> effect = Owner().Get<GraphicEffect>()) {
        effect->SetTransitionRate(_duration > 0 ? Clamp01(time / _duration) : 1);
    }
}

void EffectTweener::SetTime(float seconds) {
    Stop();
    Show(seconds);
}

void EffectTweener::Play() {
    Stop();
    // At 0.1 of 0.3 seconds it runs the remaining 0.2; at 0.3 it starts from 0.
    const float start = _time < _duration ? _time : 0;
    _run = Tween::Value(start, _duration, _duration - start, Bind<&EffectTweener::Show>(this))
               .SetEase(Ease::Linear)
               .SetUnscaled()
               .OnComplete(Bind<&EffectTweener::Complete>(this));
}

void EffectTweener::Restart() {
    SetTime(0);
    Play();
}

}  // namespace engine
