#pragma once

#include "engine/animation/Tween.h"
#include "engine/math/Color.h"
#include "engine/math/Vector2.h"

namespace engine {

/// Changes single characters over the laid-out text of a label. New text keeps the values by place; further characters
/// start neutral. When its owner lets go of it, the text is neutral again and its tweens are killed, together with the
/// sequences that hold them: the next show builds new ones.
class TextAnimator final : public Object {
public:
    explicit TextAnimator(Ref<Label> label) : _label(std::move(label)) {}
    ~TextAnimator() override;

    /// As a reader counts them, without tags. 0 when the label is gone.
    int Count() const;
    /// False for blanks.
    bool IsVisible(int character) const;

    Color ColorOf(int character) const;
    void SetColor(int character, Color color);
    Vector2 OffsetOf(int character) const;
    void SetOffset(int character, Vector2 offset);
    /// Degrees, about the character's middle, as for the scale.
    float RotationOf(int character) const;
    void SetRotation(int character, float degrees);
    Vector2 ScaleOf(int character) const;
    void SetScale(int character, Vector2 scale);

    TweenOf<float> Fade(int character, float alpha, float seconds);
    TweenOf<Color> Tint(int character, Color color, float seconds);
    TweenOf<Vector2> Offset(int character, Vector2 end, float seconds);
    TweenOf<float> Rotate(int character, float degrees, float seconds);
    TweenOf<Vector2> Scale(int character, Vector2 end, float seconds);

    // As for transforms.
    Tween PunchOffset(int character, Vector2 strength, float seconds, int vibrato = 10, float elasticity = 1);
    Tween PunchRotation(int character, float strength, float seconds, int vibrato = 10, float elasticity = 1);
    Tween PunchScale(int character, Vector2 strength, float seconds, int vibrato = 10, float elasticity = 1);
    Tween ShakeOffset(int character, float seconds, Vector2 strength, int vibrato = 10, float randomness = 90,
                      bool fadeOut = true);
    Tween ShakeRotation(int character, float seconds, float strength, int vibrato = 10, bool fadeOut = true);
    Tween ShakeScale(int character, float seconds, Vector2 strength, int vibrato = 10, float randomness = 90,
                     bool fadeOut = true);

private:
    Ref<Label> _label;
};

}  // namespace engine
