#pragma once

#include "game/ui/toolkit/animation/AnimationPresets.h"

namespace game {

/// A box that pops up while it types its line. In real time. One box for each message.
class TutorialMessageWindow final : public Component {
public:
    void Show(const std::string& message);
    /// Folds away, and destroys its object.
    void Leave();
    void OnDestroy() override;

private:
    Sequence FadeAndScale(float alpha, const ScalePreset& preset);

    Ref<CanvasGroup> _content;
    Ref<Label> _messageText;
    float _fadeDuration = 0.4f;
    ChangableCurve _fadeCurve;
    ScalePreset _showScalePreset;
    ScalePreset _hideScalePreset;
    LoopScalePreset _textLoopScalePreset;
    Sequence _animSequence;
    Tween _loopTextScaleTween;
    Tween _textTween;
    DECLARE_REFLECTION(TutorialMessageWindow)
};

/// At most one message. A new one takes the place of the old at once.
class MessageTutorialHandler final : public Object {
public:
    MessageTutorialHandler(Ptr<SceneObject> window, Container& container)
        : _template(std::move(window)), _container(container) {}
    void Show(const std::string& messageText);
    void Hide();

private:
    Ptr<SceneObject> _template;
    Container& _container;
    Ref<TutorialMessageWindow> _messageWindow;
};

}  // namespace game
