/*
 * Moves a row between its closed height and the one its content needs, and takes the body's alpha,
 * the spacing inside it and the arrow along. Opening and closing first kill the tweens that still
 * run, so that no two write to the same value, and set _isOpen before anything moves. Initialize
 * must come first, while spacing and padding are still whole, because what it captures is the full
 * measure from then on.
 */
#include "game/ui/journal/OpenClosePreset.h"

#include "engine/interface/layout/LayoutElement.h"
#include "engine/interface/layout/LayoutPass.h"

namespace game {

DEFINE_REFLECTION(OpenClosePreset, NoBase, _closedSize, _closeTimePer100Units, _openTimePer100Units, _hideCurve,
                  _showCurve, _canvasFadeDuration, _openCanvasDelay, _closeSizeDelay, _arrow, _arrowEase,
                  _layoutElement, _toHideOnClose)

void LayoutAnimationPreset::Capture(SceneObject& root) {
    _layoutGroups.clear();
    for (const Ref<LinearLayout>& group : root.GetAllBelow<LinearLayout>(Inactive::Include)) {
        _layoutGroups.push_back({group, group->Spacing(), group->Padding()});
    }
}

void LayoutAnimationPreset::SetLerp(float share) {
    // An ease that overshoots may hand in a share outside 0 to 1; spacing and padding stay within
    // what was captured.
    const float t = Clamp01(share);
    for (const LayoutGroupData& each : _layoutGroups) {
        if (!each.Group) continue;
        each.Group->SetSpacing(each.Spacing * t);
        const auto part = [t](int padding) {
            // Padding is in whole units, so it is rounded: 15 at a share of 0.3 is 4.5 and becomes
            // 4, as halves go to the even number by default.
            return static_cast<int>(std::nearbyint(static_cast<float>(padding) * t));
        };
        each.Group->SetPadding(
            {part(each.Padding.Left), part(each.Padding.Right), part(each.Padding.Top), part(each.Padding.Bottom)});
    }
}

// This is the size of the last layout, while SetHeight sets a wish for the next one, so the two
// agree only after a layout has run.
float OpenClosePreset::Height() const { return RectOf(*_layoutElement)->Size().Y; }
void OpenClosePreset::SetHeight(float height) { _layoutElement->SetPreferredHeight(height); }

void OpenClosePreset::Kill() {
    _size.Kill();
    _fade.Kill();
    _arrowTween.Kill();
}

void OpenClosePreset::CloseImmediately() {
    Kill();
    _isOpen = false;
    SetHeight(_closedSize);
    _toHideOnClose->SetAlpha(0);
    _toHideOnClose->Owner().SetActive(false);
    _layoutAnimation.SetLerp(0);
    TurnArrow(1, 0);
}

void OpenClosePreset::Open() {
    Kill();
    _isOpen = true;
    _toHideOnClose->Owner().SetActive(true);
    _toHideOnClose->SetAlpha(0);
    // How high it becomes is known only once it has been laid out.
    _layoutAnimation.SetLerp(1);
    // Takes off the fixed height, so that the content decides. The body must be active and its
    // spacing full by now, or the measured target would be too small.
    SetHeight(-1);
    RebuildNow(*RectOf(*RectOf(*_layoutElement)->Owner().Parent()));
    const float target = Height();
    // The time grows with the way: from 100 to 600 at 0.1 per 100 units takes 0.1 * 500 / 100 =
    // 0.5 seconds.
    const float seconds = _openTimePer100Units * (target - _closedSize) / 100;
    _layoutAnimation.SetLerp(0);
    SetHeight(_closedSize);
    Resize(_closedSize, target, seconds, _showCurve, 0);
    _fade = Tween::Fade(_toHideOnClose, 1, _canvasFadeDuration).SetDelay(_openCanvasDelay).SetUnscaled();
    TurnArrow(-1, seconds);
}

void OpenClosePreset::Close() {
    Kill();
    _isOpen = false;
    const float start = Height();
    const float seconds = _closeTimePer100Units * (start - _closedSize) / 100;
    // Opening ended with the height left to the content; it is fixed again here, so that it holds
    // during the delay before the shrinking.
    SetHeight(start);
    Resize(start, _closedSize, seconds, _hideCurve, _closeSizeDelay);
    const Ref<CanvasGroup> body = _toHideOnClose;
    _fade = Tween::Fade(body, 0, _canvasFadeDuration).SetUnscaled().OnComplete(Bind(body.Get(), [body] {
        body->Owner().SetActive(false);
    }));
    TurnArrow(1, seconds);
}

void OpenClosePreset::Resize(float from, float to, float seconds, Ease ease, float delay) {
    const bool isOpening = to > from;
    const auto show = [this, isOpening, from, to](float share) {
        SetHeight(Lerp(from, to, share));
        // One share drives height and spacing. Halfway from 600 down to 100 the height is 350 and
        // the spacing half of what was captured.
        _layoutAnimation.SetLerp(isOpening ? share : 1 - share);
    };
    _size = Tween::Value(0.f, 1.f, seconds, Bind(_layoutElement.Get(), show))
                .SetEase(ease)
                .SetDelay(delay)
                .SetUnscaled()
                .OnComplete(Bind(_layoutElement.Get(), [this, isOpening] {
                    if (isOpening) SetHeight(-1);  // a line may become longer
                }));
}

void OpenClosePreset::TurnArrow(float scale, float seconds) {
    if (!_arrow) return;
    const Vector3 now = _arrow->LocalScale();
    _arrowTween = Tween::Value(now.Y, scale, seconds,
                               Bind(_arrow.Get(),
                                    [arrow = _arrow](float y) {
                                        const Vector3 size = arrow->LocalScale();
                                        arrow->SetLocalScale({size.X, y, size.Z});
                                    }))
                      .SetEase(_arrowEase)
                      .SetUnscaled();
    // Without a duration the arrow has to stand right when this returns, as CloseImmediately needs
    // it.
    if (seconds <= 0) _arrowTween.Complete();
}

}  // namespace game
