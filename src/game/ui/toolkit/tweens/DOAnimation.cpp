/*
 * Runs one play from start to end: it stops the old one, notes the rest place, builds the tweens
 * and then sets delay, loops and time on the result. PlayAnim, StartAnimation and OnEnable all go
 * through Play, and _running holds the sequence that Stop and OnDisable act on.
 */
#include "game/ui/toolkit/tweens/DOAnimation.h"

namespace game {

DEFINE_REFLECTION(DOAnimation, NoBase, _settings, _curve)

void DOAnimation::OnEnable() {
    if (_settings.PlayOnEnable) PlayAnim();
}
void DOAnimation::OnDisable() {
    if (!_settings.KillOnDisable || !IsPlaying()) return;
    Stop();
    if (!IsDoomed()) Settle();
}

// Whether it is at rest must be asked here, before Play stops the old run.
Sequence DOAnimation::PlayAnim() { return Play(!IsPlaying()); }

Sequence DOAnimation::Play(bool isAtRest) {
    Stop();
    try {
        // In mid-motion the object isn't where it belongs: quick taps on a shaking button would carry it away.
        if (isAtRest) Remember();
        if (_settings.ReturnToStart) ReturnToStart();
        _isAtRest = isAtRest || _settings.ReturnToStart;
        const Sequence built = Build();
        if (!built.IsAlive()) return {};
        _running = built;
    } catch (const std::exception& exception) {
        Log::Error("[DOAnimation] '" + Owner().Name() + "' failed to initialize: " + exception.what(), *this);
        return {};
    }
    // Put inside the round, before the loops are set: three loops with a delay of 1 wait three
    // times.
    if (_settings.LoopDelayTime > 0) _running.PrependInterval(_settings.LoopDelayTime);
    _running.SetLoops(_settings.Loop == 0 ? 1 : _settings.Loop, _settings.LoopType)
        .SetUnscaled(_settings.SetUpdate)
        .SetTimeScale(_settings.TimeScale);
    return _running;
}

Sequence DOAnimation::StartAnimation(Callback onComplete) {
    Sequence started = PlayAnim();
    started.OnComplete(std::move(onComplete));
    return started;
}

Sequence DOAnimation::Single(Tween tween) const { return NewSequence().Append(tween.SetEase(_curve)); }

}  // namespace game
