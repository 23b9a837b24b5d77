#pragma once

namespace game {

/// A filled image that shows how far something is. Whatever is set takes the place of a change that still runs.
class BaseProgressBar : public Component {
public:
    void Activate();
    void Deactivate();

    void Init() { SetFill(1); }
    /// 0..1, clamped like every fill here.
    void SetFill(float normalized);
    /// What is left to the target.
    void ReversedInit(float current, float target) { SetFill(1 - CalcPercent(current, target)); }

    /// Fills up, or drains, in real time and evenly. With a second length the timer has run for a while: that much is
    /// left.
    void SetProgressionTimer(float duration, std::optional<float> leftDuration = {});
    void SetReversedProgressionTimer(float duration, std::optional<float> leftDuration = {});
    void TweenTo(float targetFill, float duration, EaseFunction ease, bool updateIndependent = false);
    void KillTween() { _tween.Kill(); }

    /// 1 without a target.
    static float CalcPercent(float current, float target);
    /// The part of the duration that has passed.
    static float CalcFromLeft(float duration, float leftDuration);

    void FillUnset() override;

protected:
    /// In each step of a timer.
    virtual void OnFillChanged(float fill) {}

private:
    void Run(float from, float to, float duration);

    Ref<Image> _progress;
    Tween _tween;

public:
    DECLARE_REFLECTION(BaseProgressBar)
};

}  // namespace game
