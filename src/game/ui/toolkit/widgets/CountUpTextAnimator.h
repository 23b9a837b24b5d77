#pragma once

namespace game {

/// Counts a label from one number to another, in real time.
class CountUpTextAnimator {
public:
    using Format = Delegate<std::string(float)>;

    /// Without a duration the label shows the end at once.
    void Animate(const Ref<Label>& label, float from, float to, float duration, const Format& format, float delay = 0);
    /// Leaves the number that is shown.
    void Kill() { _tween.Kill(); }

private:
    Tween _tween;
};

}  // namespace game
