#pragma once

#include "engine/animation/AnimationSet.h"

// The moving parts of a ProgressionPanelView. Each may be left out in content; a motion without a length is a jump.

namespace game {

class SimpleTimerUI;

/// Progress bar and time, which pop up.
class ProgressInfoAnimator {
public:
    void SetTimer(const Ptr<ITimer>& timer);
    bool IsVisible() const;
    void Show();
    void PlayTextTweenOnly();
    void Hide();
    void Kill();

private:
    void SetActive(bool isActive);

    Ref<SimpleTimerUI> _timerUI;
    Ref<RectTransform> _barRT;
    Ref<RectTransform> _textRT;
    AnimationSet _barAnim;
    AnimationSet _textAnim;
    Tween _barTween;
    Tween _textTween;

public:
    DECLARE_REFLECTION(ProgressInfoAnimator)
};

/// The buttons under the panel, which slide out from behind it.
class TimerButtonsAnimator {
public:
    void Expand();
    void Collapse();
    void HideImmediate();
    void Kill();

private:
    void Move(float y, float alpha, const AnimationSet& animation);
    void SetTouchable(bool isTouchable);

    Ref<CanvasGroup> _group;
    float _expandedY = 0;
    float _collapsedY = 0;
    AnimationSet _expandAnim;
    AnimationSet _collapseAnim;
    Tween _fadeTween;
    Tween _moveTween;
    bool _isExpanded = false;

public:
    DECLARE_REFLECTION(TimerButtonsAnimator)
};

/// Lifts the panel to make room for the buttons, and lowers it to their place when there is something to claim: a thumb
/// that still taps there takes it.
class AnchorYAnimator {
public:
    void SetActive() { AnimateTo(_activeY, _toActiveAnim); }
    void SetPassive() { AnimateTo(_passiveY, _toPassiveAnim); }
    void SetClaim() { AnimateTo(_claimY, _toPassiveAnim); }
    void Kill() { _tween.Kill(); }

private:
    void AnimateTo(float y, const AnimationSet& animation);

    Ref<RectTransform> _target;
    float _activeY = 0;
    float _passiveY = 0;
    float _claimY = 0;
    AnimationSet _toActiveAnim;
    AnimationSet _toPassiveAnim;
    Tween _tween;

public:
    DECLARE_REFLECTION(AnchorYAnimator)
};

}  // namespace game
