#pragma once

#include "engine/interface/layout/LinearLayout.h"

namespace engine {
class LayoutElement;
}

namespace game {

/// Spacing and padding of everything in a row grow and shrink with it.
class LayoutAnimationPreset {
public:
    /// As they are now, of all rows and columns below it.
    void Capture(SceneObject& root);
    /// 0: none, 1: as they were captured.
    void SetLerp(float share);

private:
    struct LayoutGroupData {
        Ref<LinearLayout> Group;
        float Spacing;
        Borders Padding;
    };
    std::vector<LayoutGroupData> _layoutGroups;
};

/// Lets a row of a list unfold its body, and fold it up again, in real time.
class OpenClosePreset {
public:
    void Initialize() { _layoutAnimation.Capture(_toHideOnClose->Owner()); }
    void Open();
    void Close();
    void CloseImmediately();
    /// From the moment on in which it begins to unfold.
    bool IsOpen() const { return _isOpen; }
    bool IsAnimationPlaying() const { return _size.IsPlaying() || _fade.IsPlaying(); }
    void Kill();

    DECLARE_REFLECTION(OpenClosePreset)

private:
    void SetHeight(float height);
    void Resize(float from, float to, float seconds, Ease ease, float delay);
    void TurnArrow(float scale, float seconds);
    float Height() const;

    float _closedSize = 0;
    float _closeTimePer100Units = 0;
    float _openTimePer100Units = 0;
    Ease _hideCurve = Ease::InOutSine;
    Ease _showCurve = Ease::InOutSine;
    float _canvasFadeDuration = 0.2f;
    float _openCanvasDelay = 0.1f;
    float _closeSizeDelay = 0.1f;
    Optional<Transform> _arrow;
    Ease _arrowEase = Ease::OutBack;
    Ref<LayoutElement> _layoutElement;
    Ref<CanvasGroup> _toHideOnClose;  // the body

    LayoutAnimationPreset _layoutAnimation;
    Tween _size;
    Tween _fade;
    Tween _arrowTween;
    bool _isOpen = false;
};

}  // namespace game
