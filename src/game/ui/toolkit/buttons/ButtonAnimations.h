#pragma once

namespace game {

class IButtonAnimationConfig;

/// The scale of a button while it is held. In real time.
class ButtonPress {
public:
    ButtonPress(Ref<Transform> button, Vector3 defaultScale, IButtonAnimationConfig& config)
        : _button(std::move(button)), _defaultScale(defaultScale), _config(config) {}

    void PressIn();
    /// Nothing if it isn't held: a mouse that only passes over a button leaves its other animations alone.
    void PressOut();
    void Stop();

private:
    Ref<Transform> _button;
    Vector3 _defaultScale;
    IButtonAnimationConfig& _config;
    Tween _press;
    bool _isHeld = false;
};

/// Fades and scales a button in, and out again.
class ButtonAppearance {
public:
    /// Without a scaler of its own the group is scaled.
    ButtonAppearance(Ref<CanvasGroup> fader, IButtonAnimationConfig& config, Ref<Transform> scalerTransform = {});

    /// In real time.
    Tween Appear(Callback onComplete = {});
    /// From where it is, in game time: a button that goes in a paused game stays until that goes on.
    void Disappear(Callback onComplete = {});
    void ImmediatelyDisappear();

private:
    Tween Play(float alpha, float scale, Callback onComplete);

    Ref<CanvasGroup> _fader;
    Ref<Transform> _scalerTransform;
    IButtonAnimationConfig& _config;
    Tween _appearance;
};

}  // namespace game
