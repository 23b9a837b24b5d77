/*
 * Scales elements to draw the eye to them. ButtonBounce swings to a scale and back, once or
 * without end, and ProposeBounceAnimator offers the same as a component once it has woken.
 * BounceScaler instead moves one way, in with Bounce and out with ReverseBounce. Stop puts the
 * scale back in each of them.
 */
#include "game/ui/toolkit/buttons/ButtonBounce.h"

#include "game/config/GameConfig.h"
#include "game/ui/toolkit/UITweensConfig.h"

namespace game {

DEFINE_REFLECTION(ProposeBounceAnimator, NoBase, AS(_buttonRT, "Button"), _scale, _duration, _curve, _delay)
REGISTER_TYPE(ProposeBounceAnimator);

void ButtonBounce::Play(float scale, float duration, Ease curve, float delay, int ways) {
    // A yoyo returns to where it began, so it must begin at 1 and not halfway through the last
    // bounce. With scale 1.2, two ways go from 1 to 1.2 and back to 1, while -1 repeats without
    // end.
    Stop();
    _scaling = Tween::Scale(_button, scale, duration)
                   .SetEase(curve)
                   .SetDelay(delay)
                   .SetLoops(ways, LoopType::Yoyo)
                   .SetUnscaled();
}

void ButtonBounce::Play(int ways) {
    const ButtonBounceBlock& line = GameConfig::Instance->UITweens->ButtonLine;
    Play(line.BreathingScale, line.BreathingDuration, line.BreathingCurve, line.Delay, ways);
}

void ButtonBounce::Stop() {
    _scaling.Kill();
    if (_button) _button->SetLocalScale(Vector3::One);
}

void ProposeBounceAnimator::OnWake() { _buttonLine.emplace(_buttonRT.Or(RectOf(*this))); }
void ProposeBounceAnimator::Play() {
    if (_buttonLine) _buttonLine->PlayOneTime(_scale, _duration, _curve, _delay);
}
void ProposeBounceAnimator::PlayLoop() {
    if (_buttonLine) _buttonLine->PlayLoop(_scale, _duration, _curve, _delay);
}
void ProposeBounceAnimator::Stop() {
    if (_buttonLine) _buttonLine->Stop();
}

// The scale is read through the member, since the parameter is already moved from; _rect must stay
// declared before _defaultScale.
BounceScaler::BounceScaler(Ref<RectTransform> rect) : _rect(std::move(rect)), _defaultScale(_rect->LocalScale()) {}

void BounceScaler::Bounce(float delay) {
    const BounceScalerBlock& block = GameConfig::Instance->UITweens->BounceScaler;
    _bounce.Kill();
    // Starts from StartScale whatever the scale is now, whereas ReverseBounce goes on from the
    // current one. Neither is set to unscaled time, unlike ButtonBounce.
    _bounce = Tween::Scale(_rect, block.TargetScale, block.BounceDuration)
                  .From(Vector3::One * block.StartScale)
                  .SetEase(block.BounceCurve)
                  .SetDelay(delay);
}

void BounceScaler::ReverseBounce() {
    const BounceScalerBlock& block = GameConfig::Instance->UITweens->BounceScaler;
    _bounce.Kill();
    _bounce = Tween::Scale(_rect, block.DebounceTargetScale, block.DebounceDuration).SetEase(block.DebounceCurve);
}

void BounceScaler::Stop() {
    _bounce.Kill();
    if (_rect) _rect->SetLocalScale(_defaultScale);
}

}  // namespace game
