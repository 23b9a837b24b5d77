/*
 * Plays one tween that is built when needed and then restarted, while the callback is replaced
 * with each play and handed out once.
 */
#include "game/ui/toolkit/animation/SimpleAnimation.h"

namespace game {

bool SimpleAnimation::PlayAnimation(Callback onAnimationEnd) {
    Prepare();
    // Also true after RefreshCreatedTween, or when CreateTween gave nothing, which is then asked
    // again at the next play.
    if (!_animationTween.IsAlive()) {
        _animationTween = CreateTween();
        _animationTween.SetPersistent().SetLink(*this).OnComplete(Bind<&SimpleAnimation::InvokeOnEnd>(this)).Pause();
    }
    _onEnd = std::move(onAnimationEnd);
    if (_animationTween.IsAlive()) {
        _animationTween.Restart();
    } else {
        // Nothing to play counts as an end, so whoever waits for it goes on.
        InvokeOnEnd();
    }
    return true;
}

void SimpleAnimation::StopAnimation() { _animationTween.Pause(); }

void SimpleAnimation::OnHostDisabled() {
    if (_animationTween.IsPlaying()) _animationTween.Complete();
}

void SimpleAnimation::RefreshCreatedTween() { _animationTween.Kill(); }

void SimpleAnimation::InvokeOnEnd() {
    // It may start the next play, with a callback of its own.
    std::exchange(_onEnd, {})();
}

void SimpleAnimation::LogMissingHelper() {
    Log::Error("[SimpleAnimationBase] " + Owner().Name() + " has not been initialized!", *this);
}

}  // namespace game
