#pragma once

// Small movements that draw the eye to a button.

namespace game {

/// Bounces once, or breathes until it is stopped; in real time. Without values it takes those of the game
/// configuration.
class ButtonBounce {
public:
    explicit ButtonBounce(Ref<RectTransform> button) : _button(std::move(button)) {}

    void PlayOneTime(float scale, float duration, Ease curve, float delay) { Play(scale, duration, curve, delay, 2); }
    void PlayOneTime() { Play(2); }
    void PlayLoop(float scale, float duration, Ease curve, float delay) { Play(scale, duration, curve, delay, -1); }
    void PlayLoop() { Play(-1); }
    /// Back to scale 1.
    void Stop();

private:
    void Play(float scale, float duration, Ease curve, float delay, int ways);
    void Play(int ways);

    Ref<RectTransform> _button;
    Tween _scaling;
};

/// The same as a component with values of its own.
class ProposeBounceAnimator final : public Component {
public:
    void Play();
    void PlayLoop();
    void Stop();

    void OnWake() override;

private:
    Optional<RectTransform> _buttonRT;  // unset: its own
    float _scale = 1;
    float _duration = 0;
    Ease _curve = Ease::Unset;
    float _delay = 0;
    std::optional<ButtonBounce> _buttonLine;  // once it woke

public:
    DECLARE_REFLECTION(ProposeBounceAnimator)
};

/// Lets something spring into sight, and away again, with the values of the game configuration.
class BounceScaler {
public:
    explicit BounceScaler(Ref<RectTransform> rect);

    void Bounce(float delay = 0);
    void ReverseBounce();
    /// Back to the scale that it was made with.
    void Stop();

private:
    Ref<RectTransform> _rect;
    Vector3 _defaultScale;
    Tween _bounce;
};

}  // namespace game
