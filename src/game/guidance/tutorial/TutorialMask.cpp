/*
 * Darkens the screen around one element and lifts that element's canvas above the dark. Claims
 * choose the target; Refresh takes the old one down completely before it puts the new one on.
 * While there is a target, Look decides again and again whether it can be pressed, and Reveal or
 * Conceal switches the mask window and the hold on the hero's control together. The target's
 * former sorting is kept in _before from PutOn until Lower gives it back.
 */
#include "game/guidance/tutorial/TutorialMask.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/CanvasGroup.h"
#include "engine/interface/pointer/PointerRaycaster.h"
#include "game/guidance/tutorial/TutorialTargets.h"

namespace game {

DEFINE_REFLECTION(TutorialMaskWindow, NoBase, _canvas, _content, _fadeDuration, _fadeCurve)
REGISTER_TYPE(TutorialMaskWindow);

int TutorialMaskWindow::SortingOrder() const { return _canvas->SortingOrder(); }

void TutorialMaskWindow::Show(float alpha) {
    _alpha = std::clamp(alpha, 0.f, 1.f);
    _content->Owner().SetActive(true);
    Fade(_alpha);
}
void TutorialMaskWindow::Hide() {
    Fade(0);
    // Hangs on the tween that Fade has just stored. A Show before its end replaces that tween, and
    // so the switching off.
    _fadeTween.OnComplete(Bind(this, [this] { _content->Owner().SetActive(false); }));
}
// Answers a press with a flash: a mask at 0.15 jumps to 0.9 and falls back to 0.15. Presses during
// a running fade are ignored, and so are those on a mask that is already at least that dark.
void TutorialMaskWindow::OnPointerDown(const PointerEvent&) {
    constexpr float Dark = 0.9f;
    if (_fadeTween.IsAlive() || _alpha >= Dark) return;
    _content->SetAlpha(Dark);
    Fade(_alpha);
}
void TutorialMaskWindow::Fade(float alpha) {
    _fadeTween.Kill();
    _fadeTween = Tween::Fade(_content, alpha, _fadeDuration).SetEase(_fadeCurve).SetUnscaled();
}

MaskTutorialHandler::MaskTutorialHandler(Ref<TutorialMaskWindow> maskWindow) : _maskWindow(std::move(maskWindow)) {}

void MaskTutorialHandler::Show(const ITutorialPart& part, const IMaskTutorial& tutorial, bool isOverwriteExist) {
    _claims.Add(part, {tutorial.MaskTarget(), tutorial.MaskBackgroundAlpha()}, isOverwriteExist);
    Refresh();
}
void MaskTutorialHandler::Hide(const ITutorialPart& part) {
    _claims.Remove(part);
    Refresh();
}

void MaskTutorialHandler::SetWaiting(bool isWaiting) {
    _isWaiting = isWaiting;
    Look();
}

void MaskTutorialHandler::Refresh() {
    const Wish wish = _claims.Current();
    // Only the element is compared. A change of claims that keeps it leaves the mask and its alpha
    // as they are.
    if (wish.Target == _maskTarget) return;
    TakeDown();
    if (wish.Target && !wish.Target->Owner().IsDoomed()) PutOn(wish);
}

void MaskTutorialHandler::PutOn(const Wish& wish) {
    const Ref<RectTransform>& target = _maskTarget = wish.Target;
    _backgroundAlpha = wish.BackgroundAlpha;
    const auto relay = target->Owner().GetOrAdd<MaskTargetLifecycleRelay>();
    _targetLife.Add(relay->OnEnabled, Bind<&MaskTutorialHandler::Look>(this));
    _targetLife.Add(relay->OnDisabled, Bind<&MaskTutorialHandler::Conceal>(this));
    // Must be noted before the GetOrAdd calls below, after which both components exist in any case
    // and Lower couldn't tell which to remove.
    _before = {.HadCanvas = static_cast<bool>(target->Owner().Get<Canvas>()),
               .HadRaycaster = static_cast<bool>(target->Owner().Get<PointerRaycaster>())};
    const auto canvas = target->Owner().GetOrAdd<Canvas>();
    _before.Override = canvas->OverrideSorting();
    _before.Order = canvas->SortingOrder();
    target->Owner().GetOrAdd<PointerRaycaster>();
    Lift();
    Look();
    constexpr double Interval = 0.1;
    // Whether the groups around the target are interactable is not among the events subscribed to
    // above, so it is polled. Unscaled time keeps this going in a pause.
    _look = Every(Interval, Bind<&MaskTutorialHandler::Look>(this), ClockKind::Unscaled);
}

void MaskTutorialHandler::Look() {
    const bool canBePressed =
        !_isWaiting && _maskTarget && _maskTarget->Owner().IsActive() && CanvasGroup::AllInteractable(*_maskTarget);
    canBePressed ? Reveal() : Conceal();
}

// Sets the same two values on each call, so it can be repeated. With the mask at order 100 the
// target gets 101.
void MaskTutorialHandler::Lift() {
    const Ref<Canvas> canvas = _maskTarget ? _maskTarget->Owner().Get<Canvas>() : Ref<Canvas>();
    if (!canvas) return;
    canvas->SetOverrideSorting(true);
    canvas->SetSortingOrder(_maskWindow->SortingOrder() + 1);
}

void MaskTutorialHandler::Reveal() {
    if (_isMaskVisible) return;
    _isMaskVisible = true;
    // Panels that open may set their own order in the first frames.
    _liftAgain.Cancel();
    _liftAgain = EveryFrames(1, 4, Bind<&MaskTutorialHandler::Lift>(this));
    _maskWindow->Show(_backgroundAlpha);
    // The _isMaskVisible check above pairs each Take with one Release in Conceal, however often
    // Look runs.
    _control.Take();
}

void MaskTutorialHandler::Conceal() {
    if (!_isMaskVisible) return;
    _isMaskVisible = false;
    if (_maskWindow) _maskWindow->Hide();
    _control.Release();
}

// The order matters: events and timers stop first, so that no late Lift undoes Lower, and Lower
// still needs _maskTarget, which is emptied only after it.
void MaskTutorialHandler::TakeDown() {
    _targetLife.Clear();
    _look.Cancel();
    _liftAgain.Cancel();
    Lower();
    _maskTarget = nullptr;
    Conceal();
}

// Undoes PutOn. A target that had a canvas of order 5 and no raycaster gets its order 5 back and
// loses the raycaster; one without a canvas loses both.
void MaskTutorialHandler::Lower() {
    if (!_maskTarget || _maskTarget->Owner().IsDoomed()) return;
    SceneObject& target = _maskTarget->Owner();
    if (!_before.HadRaycaster) Destroy(target.Get<PointerRaycaster>());
    const Ref<Canvas> canvas = target.Get<Canvas>();
    if (!canvas) return;
    canvas->SetOverrideSorting(_before.Override);
    canvas->SetSortingOrder(_before.Order);
    if (!_before.HadCanvas) Destroy(canvas);
}

}  // namespace game
