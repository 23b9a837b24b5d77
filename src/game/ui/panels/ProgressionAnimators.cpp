/*
 * Moves the parts of a panel with tweens: the bar and time pop up, the buttons slide and fade, and
 * the anchor shifts up or down. Each class keeps the tweens it started and kills them before it
 * starts new ones, so two never pull at the same value. The owner must call Kill before the
 * animated objects go, as ProgressionPanelView does in OnDestroy.
 */
#include "game/ui/panels/ProgressionAnimators.h"

#include "game/ui/panels/TimerProgressUI.h"

namespace game {

DEFINE_REFLECTION(ProgressInfoAnimator, NoBase, _timerUI, AS(_barRT, "Bar"), AS(_textRT, "Text"), _barAnim, _textAnim)
DEFINE_REFLECTION(TimerButtonsAnimator, NoBase, _group, _expandedY, _collapsedY, _expandAnim, _collapseAnim)
DEFINE_REFLECTION(AnchorYAnimator, NoBase, _target, _activeY, _passiveY, _claimY, _toActiveAnim, _toPassiveAnim)

namespace {

// Starts from zero each time, so a pop that was cut short leaves no odd size behind. The old tween
// is killed even if the part is missing.
void Pop(const Ref<RectTransform>& part, const AnimationSet& animation, Tween& running) {
    running.Kill();
    if (!part) return;
    part->SetLocalScale(Vector3::Zero);
    running = animation.ApplyTo(Tween::Scale(part, 1, animation.Duration));
}

}  // namespace

void ProgressInfoAnimator::SetTimer(const Ptr<ITimer>& timer) {
    if (_timerUI) _timerUI->SetTimer(timer);
}
bool ProgressInfoAnimator::IsVisible() const {
    // The timer's object decides if there is one; the text stands in for it only without a timer
    // UI.
    if (_timerUI) return _timerUI->Owner().IsActiveSelf();
    return _textRT && _textRT->Owner().IsActiveSelf();
}
void ProgressInfoAnimator::Show() {
    SetActive(true);
    Pop(_barRT, _barAnim, _barTween);
    Pop(_textRT, _textAnim, _textTween);
}
// For a new timer on a panel already in view: the bar stays as it is and only the time pops.
void ProgressInfoAnimator::PlayTextTweenOnly() {
    if (_textRT) _textRT->Owner().SetActive(true);
    Pop(_textRT, _textAnim, _textTween);
}
void ProgressInfoAnimator::Hide() {
    Kill();
    SetActive(false);
}
void ProgressInfoAnimator::Kill() {
    _barTween.Kill();
    _textTween.Kill();
}
void ProgressInfoAnimator::SetActive(bool isActive) {
    if (_timerUI) _timerUI->Owner().SetActive(isActive);
    if (_barRT) _barRT->Owner().SetActive(isActive);
    if (_textRT) _textRT->Owner().SetActive(isActive);
}

void TimerButtonsAnimator::Expand() {
    // A second call changes nothing, so a new timer doesn't make the open buttons slide again.
    if (!_group || _isExpanded) return;
    _isExpanded = true;
    _group->Owner().SetActive(true);
    _group->SetAlpha(0);
    RectOf(*_group)->SetAnchoredPosition({RectOf(*_group)->AnchoredPosition().X, _collapsedY});
    SetTouchable(true);
    // Move also kills the fade of a Collapse still under way, the one whose end would switch the
    // group off.
    Move(_expandedY, 1, _expandAnim);
}
void TimerButtonsAnimator::Collapse() {
    if (!_group) return;
    _isExpanded = false;
    // Touch goes at once, while the buttons are still fading.
    SetTouchable(false);
    Move(_collapsedY, 0, _collapseAnim);
    // Must come after Move, which puts a new tween into _fadeTween. The object is switched off
    // only when the fade has ended.
    _fadeTween.OnComplete(Bind(_group.Get(), [group = _group.Get()] { group->Owner().SetActive(false); }));
}
void TimerButtonsAnimator::HideImmediate() {
    if (!_group) return;
    _isExpanded = false;
    // Killed first, or a running fade would write over the alpha set below. The height is left
    // alone, since Expand resets it.
    Kill();
    _group->SetAlpha(0);
    SetTouchable(false);
    _group->Owner().SetActive(false);
}
void TimerButtonsAnimator::Kill() {
    _fadeTween.Kill();
    _moveTween.Kill();
}
void TimerButtonsAnimator::Move(float y, float alpha, const AnimationSet& animation) {
    Kill();
    _fadeTween = animation.ApplyTo(Tween::Fade(_group, alpha, animation.Duration));
    _moveTween = animation.ApplyTo(Tween::AnchoredMoveY(RectOf(*_group), y, animation.Duration));
}
void TimerButtonsAnimator::SetTouchable(bool isTouchable) {
    _group->SetInteractable(isTouchable);
    _group->SetBlocksRaycasts(isTouchable);
}

void AnchorYAnimator::AnimateTo(float y, const AnimationSet& animation) {
    // The new move sets out from wherever the last one was stopped.
    _tween.Kill();
    if (_target) _tween = animation.ApplyTo(Tween::AnchoredMoveY(_target, y, animation.Duration));
}

}  // namespace game
