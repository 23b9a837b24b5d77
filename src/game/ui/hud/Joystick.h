#pragma once

namespace game {

class InputHandler;

/// The picture of the joystick that InputHandler reckons with. It rests faintly at its place, also when keys move it,
/// and lies under the thumb while that steers.
class Joystick final : public Component {
public:
    void Construct(InputHandler& input);

    void Move();
    void Deactivate();
    /// While somebody else steers.
    void Hide();
    void TryShow();

    void OnWake() override;
    void OnEnable() override { Deactivate(); }
    DECLARE_REFLECTION(Joystick)

private:
    void Activate();
    void FitWay();
    void Rest();
    void ShapeKnob(Vector2 direction, float distance, float radius);
    void FadeAll(float alpha);

    Ref<RectTransform> _internalCircle;
    Ref<RectTransform> _extraCircle;  // a halo that grows with the way
    Ref<RectTransform> _content;      // the ring, with both of them
    Ref<RectTransform> _disabledPosition;
    Ref<CanvasGroup> _joystickGroup;
    Ref<CanvasGroup> _globalGroup;
    // Beyond the rim, from the first to the second multiple of the radius, the knob squashes and leans outwards.
    Vector2 _edgeFromTo{1, 2};
    float _edgePushFactor = 0.3f;
    float _squashFactor = 0.2f;
    float _stretchFactor = 0.2f;

    Ref<InputHandler> _input;
    bool _isActivated = false;
    bool _isSteeredByKeys = false;
    bool _isHidden = false;
    Tween _alphaTween;
    Tween _globalAlphaTween;
    Tween _contentMoveTween;
};

}  // namespace game
