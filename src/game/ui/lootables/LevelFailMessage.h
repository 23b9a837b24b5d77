#pragma once

#include "game/localization/LocalizationTextSetter.h"
#include "game/rendering/PulseAnimator.h"

namespace game {

/// Names the tool that a thing takes, over the thing. It is free again after a while, when the thing goes, and when it
/// is switched off.
class LevelFailMessage final : public Component {
public:
    void Construct(Optional<IToolProgressService> toolProgress) { _toolProgress = toolProgress; }

    /// Inactive from then on.
    Event<Ref<LevelFailMessage>> OnFree;

    /// None while it is free.
    const Ref<Transform>& AnchorPoint() const { return _anchorPoint; }
    void Show(int level, const Ptr<Sprite>& toolIcon, const Ref<Transform>& point, const Ref<RectTransform>& canvas);
    /// Another blow at the same thing. It can't hold up a message that fades already.
    void Extend();

    void OnWake() override;
    void OnLateUpdate() override;
    void OnDisable() override;

private:
    void SetText(int level);
    void LiveOn();
    void FadeOut();
    void Free();

    Ptr<LocalizationTextFormatObjects> _toolNeededLocalization;
    Ptr<LocalizationObject> _lvlLocalization;
    Ptr<LocalizationTextFormatObjects> _doesntHaveAnyToolLocalization;
    Ref<Label> _levelCounter;
    Ref<CanvasGroup> _groupFader;
    Ref<Image> _toolIcon;
    Ref<RectTransform> _content;
    PulseAnimPreset _failPulsePreset;

    Ref<IToolProgressService> _toolProgress;
    PulseAnimator _iconPulser;
    Ref<Transform> _anchorPoint;
    Ref<RectTransform> _canvas;
    bool _isShown = false;
    bool _isFadingOut = false;
    Tween _fadeTween;
    Tween _moveTween;
    TimerHandle _end;

public:
    DECLARE_REFLECTION(LevelFailMessage)
};

}  // namespace game
