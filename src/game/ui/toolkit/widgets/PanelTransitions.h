#pragma once

#include "engine/animation/AnimationSet.h"

// How panels come and go. Each helper runs one change at a time: a new one takes the place of the old one, whose
// callback then never comes.

namespace game {

/// Fades a panel in while it grows to its size, and back, in real time; as the game configuration says.
class PanelAppearance {
public:
    PanelAppearance(Ref<CanvasGroup> fader, Ref<RectTransform> rect)
        : _fader(std::move(fader)), _rect(std::move(rect)) {}

    void Appear(Callback onComplete = {});
    void Appear(float scale, float duration, EaseFunction curve, bool isScale);
    /// From wherever it is.
    void Disappear(Callback onComplete = {}) { Disappear(true, std::move(onComplete)); }
    void Disappear(bool isScale, Callback onComplete);
    /// Jumps to the end, with its callback.
    void Stop() { _appearance.Kill(true); }

private:
    void Play(float alpha, std::optional<float> scale, float duration, EaseFunction curve, Callback onComplete);

    Ref<CanvasGroup> _fader;
    Ref<RectTransform> _rect;
    Tween _appearance;
};

/// Fades what is in a panel. On its way out it takes no input any more. Without a group nothing happens.
class PanelContentFader {
public:
    PanelContentFader(Ref<CanvasGroup> group, AnimationSet fadeAnim)
        : _group(std::move(group)), _fadeAnim(std::move(fadeAnim)) {}

    void FadeIn();
    void FadeOut(Callback onComplete = {});
    void HideImmediate();
    void Kill() { _tween.Kill(); }

private:
    void Fade(float alpha, Callback onComplete);

    Ref<CanvasGroup> _group;
    AnimationSet _fadeAnim;
    Tween _tween;
};

/// Opens and closes a panel sideways.
class PanelWidthAnimator {
public:
    PanelWidthAnimator(Ref<RectTransform> main, float expandedWidth, float collapsedWidth, AnimationSet collapseAnim,
                       AnimationSet expandAnim)
        : _main(std::move(main)),
          _expandedWidth(expandedWidth),
          _collapsedWidth(collapsedWidth),
          _collapseAnim(std::move(collapseAnim)),
          _expandAnim(std::move(expandAnim)) {}

    void Expand() { Resize(_expandedWidth, _expandAnim, {}); }
    void Collapse(Callback onComplete = {}) { Resize(_collapsedWidth, _collapseAnim, std::move(onComplete)); }
    void CollapseImmediate();
    void Kill() { _tween.Kill(); }

private:
    void Resize(float width, const AnimationSet& animation, Callback onComplete);

    Ref<RectTransform> _main;
    float _expandedWidth;
    float _collapsedWidth;
    AnimationSet _collapseAnim;
    AnimationSet _expandAnim;
    Tween _tween;
};

}  // namespace game
