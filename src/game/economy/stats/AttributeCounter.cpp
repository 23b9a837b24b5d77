/*
 * Shows or hides a counter through its owner and plays a bounce on the owner and the label.
 */
#include "game/economy/stats/AttributeCounter.h"

namespace game {

DEFINE_REFLECTION(AttributeCounter, NoBase, _counter, _bounceScaleCoef, _bounceCurve);

void AttributeCounter::Activate() { Owner().SetActive(true); }
void AttributeCounter::Deactivate() { Owner().SetActive(false); }
bool AttributeCounter::IsActive() const { return Owner().IsActiveSelf(); }

void AttributeCounter::PlayBounceAnimation(float duration) {
    // Two bounces must not drive the same scales at once.
    _bounce.Kill(true);
    const auto bounce = [&](Transform& target) {
        target.SetLocalScale(Vector3::One);
        Tween tween = Tween::Scale(target, 1 + _bounceScaleCoef, duration);
        // The second loop is the way back: with a duration of 0.2 the owner takes 0.4 seconds, and
        // the label, delayed by 0.1, ends at 0.5.
        return tween.SetEase(_bounceCurve).SetLoops(2, LoopType::Yoyo);
    };
    _bounce = NewSequence();
    _bounce.SetUnscaled();
    _bounce.Append(bounce(Owner().Transform())).Join(bounce(_counter->Owner().Transform()).SetDelay(0.1f));
}

}  // namespace game
