#pragma once

#include "engine/animation/Tween.h"
#include "engine/data/Reflect.h"
#include "engine/events/Event.h"
#include "engine/objects/Component.h"

namespace engine {

/// Runs the transition of the GraphicEffect beside it once, unscaled: damage flash, failed hit, "can't pay". Without an
/// effect there is nothing to see, and everything else is the same.
class EffectTweener final : public Component {
public:
    /// Seconds for the whole transition.
    float Duration() const { return _duration; }
    void SetDuration(float seconds) { _duration = seconds; }
    float Time() const { return _time; }
    /// Shows this moment; plays nothing.
    void SetTime(float seconds);

    /// Goes on from the present time; from the beginning once it was over.
    void Play();
    void Restart();
    /// Stays where it is.
    void Stop() { _run.Kill(); }

    /// It can be played again from inside.
    Event<> OnCompleted;

    DECLARE_REFLECTION(EffectTweener)

private:
    void Show(float time);
    void Complete() { OnCompleted(); }

    float _duration = 0.3f;
    float _time = 0;
    Tween _run;
};

}  // namespace engine
