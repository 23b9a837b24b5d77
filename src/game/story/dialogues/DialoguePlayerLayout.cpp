/*
 * Changes a dialogue widget between its bubble and radio shapes, either at once or with tweens.
 * The layout hands the wanted shape to each of its parameters, and each one applies its own stored
 * value to its own target. Running tweens are ended before either kind of change.
 */
#include "game/story/dialogues/DialoguePlayerLayout.h"

namespace game {

DEFINE_REFLECTION(LerpedParamAnchoredPosition, LerpedParam, _target, _bubble, _radio)
REGISTER_TYPE(LerpedParamAnchoredPosition);
DEFINE_REFLECTION(LerpedParamSizeDelta, LerpedParam, _target, _bubble, _radio)
REGISTER_TYPE(LerpedParamSizeDelta);
DEFINE_REFLECTION(LerpedParamCanvasAlpha, LerpedParam, _target, _bubble, _radio)
REGISTER_TYPE(LerpedParamCanvasAlpha);
DEFINE_REFLECTION(DialoguePlayerLayout, NoBase, _params)
REGISTER_TYPE(DialoguePlayerLayout);

Tween LerpedParam::MoveTo(bool isBubble) const {
    // Chosen by where the change leads, so the way to the bubble can have another length and feel
    // than the way back. The duration goes into the tween itself, and the set is then applied to
    // it.
    const AnimationSet& animation = isBubble ? _toBubble : _toRadio;
    return animation.ApplyTo(TweenTo(isBubble, animation.Duration));
}

void LerpedParamAnchoredPosition::Snap(bool isBubble) const {
    _target->SetAnchoredPosition(isBubble ? _bubble : _radio);
}
Tween LerpedParamAnchoredPosition::TweenTo(bool isBubble, float seconds) const {
    return Tween::AnchoredMove(_target, isBubble ? _bubble : _radio, seconds);
}

void LerpedParamSizeDelta::Snap(bool isBubble) const { _target->SetSizeDelta(isBubble ? _bubble : _radio); }
Tween LerpedParamSizeDelta::TweenTo(bool isBubble, float seconds) const {
    return Tween::SizeDelta(_target, isBubble ? _bubble : _radio, seconds);
}

void LerpedParamCanvasAlpha::Snap(bool isBubble) const { _target->SetAlpha(isBubble ? _bubble : _radio); }
Tween LerpedParamCanvasAlpha::TweenTo(bool isBubble, float seconds) const {
    return Tween::Fade(_target, isBubble ? _bubble : _radio, seconds);
}

void DialoguePlayerLayout::TransitionTo(bool isBubble) {
    // Tweens of an earlier change would otherwise go on pulling the same targets towards the other
    // shape.
    KillAllTweens();
    for (const Ptr<LerpedParam>& param : _params) _tweens.push_back(param->MoveTo(isBubble));
}

void DialoguePlayerLayout::SnapLayout(bool isBubble) {
    // A tween still running would overwrite the snapped values in its next step.
    KillAllTweens();
    for (const Ptr<LerpedParam>& param : _params) param->Snap(isBubble);
}

void DialoguePlayerLayout::KillAllTweens() {
    for (const Tween& tween : _tweens) tween.Kill();
    _tweens.clear();
}

}  // namespace game
