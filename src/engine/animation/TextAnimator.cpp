/*
 * Reads and writes the look of single characters of a label and builds tweens over these values.
 * Setters go through Wear, which changes one field of the look and leaves the others, so offset,
 * rotation, scale and colour can be animated side by side. Fade, Tint, Offset, Rotate and Scale
 * give Tween::Animate a getter and a setter; punches and shakes use the pairs that Flat and Turned
 * make. Once the label is gone, getters give neutral values and setters do nothing.
 */
#include "engine/animation/TextAnimator.h"

#include "engine/animation/TweenMotion.h"
#include "engine/interface/text/Label.h"

namespace engine {

namespace {

// Swings work on three parts.

struct Swung {
    // Get and Set must agree on which parts they use, since a swing reads through one and writes
    // through the other.
    Delegate<Vector3()> Get;
    Delegate<void(Vector3)> Set;
};

// The methods are template arguments, so one body serves both offset and scale. The lambdas keep
// the animator by reference and must not run after it is gone; the destructor kills the tweens for
// that reason.
template <Vector2 (TextAnimator::*Get)(int) const, void (TextAnimator::*Set)(int, Vector2)>
Swung Flat(TextAnimator& text, int character) {
    return {Bind(&text,
                 [&text, character] {
                     // The third part is mere filling: an offset of 3, 4 goes out as 3, 4, 0, and
                     // on the way back the third part is dropped.
                     const Vector2 value = (text.*Get)(character);
                     return Vector3{value.X, value.Y, 0};
                 }),
            Bind(&text, [&text, character](Vector3 value) { (text.*Set)(character, value.XY()); })};
}

// The angle travels in the first part; strengths for rotation have to sit there too.
Swung Turned(TextAnimator& text, int character) {
    return {Bind(&text, [&text, character] { return Vector3{text.RotationOf(character), 0, 0}; }),
            Bind(&text, [&text, character](Vector3 value) { text.SetRotation(character, value.X); })};
}

// Strengths get the same layout as the values, with nothing in the unused part.
Vector3 Flat(Vector2 strength) { return {strength.X, strength.Y, 0}; }

/// Changes a part of what a character wears.
template <class Change>
void Wear(const Ref<Label>& label, int character, const Change& change) {
    if (!label) return;
    // A copy: the label learns of the change only through SetLook.
    CharacterLook look = label->LookOf(character);
    change(look);
    label->SetLook(character, look);
}

}  // namespace

TextAnimator::~TextAnimator() {
    // The label may outlive the animator and would otherwise keep the last look of each character.
    if (_label) _label->ResetLooks();
    detail::KillHolders(*this);
}

int TextAnimator::Count() const { return _label ? _label->CharacterCount() : 0; }
bool TextAnimator::IsVisible(int character) const {
    // The range test also guards the pointer: without a label Count is 0, so no number passes and
    // IsBlank isn't reached.
    return character >= 0 && character < Count() && !_label->IsBlank(character);
}

Color TextAnimator::ColorOf(int character) const {
    if (!_label) return {};
    // A look has a colour only once one was set. Until then the label's own counts, so a Fade on
    // an untouched character reads what is shown.
    return _label->LookOf(character).Color.value_or(_label->ColorOf(character));
}
void TextAnimator::SetColor(int character, Color color) {
    Wear(_label, character, [&](CharacterLook& look) { look.Color = color; });
}
Vector2 TextAnimator::OffsetOf(int character) const {
    return _label ? _label->LookOf(character).Offset : Vector2::Zero;
}
void TextAnimator::SetOffset(int character, Vector2 offset) {
    Wear(_label, character, [&](CharacterLook& look) { look.Offset = offset; });
}
float TextAnimator::RotationOf(int character) const { return _label ? _label->LookOf(character).Rotation : 0; }
void TextAnimator::SetRotation(int character, float degrees) {
    Wear(_label, character, [&](CharacterLook& look) { look.Rotation = degrees; });
}
// Neutral is One here, as a scale of zero would hide the character.
Vector2 TextAnimator::ScaleOf(int character) const { return _label ? _label->LookOf(character).Scale : Vector2::One; }
void TextAnimator::SetScale(int character, Vector2 scale) {
    Wear(_label, character, [&](CharacterLook& look) { look.Scale = scale; });
}

TweenOf<float> TextAnimator::Fade(int character, float alpha, float seconds) {
    return Tween::Animate(
        *this, [character](TextAnimator& text) { return text.ColorOf(character).A; },
        [character](TextAnimator& text, float value) {
            // The colour is read anew at each write and only its alpha replaced, so red, green and
            // blue set in the meantime stay.
            text.SetColor(character, text.ColorOf(character).WithAlpha(value));
        },
        alpha, seconds);
}
// Writes the whole colour, alpha included. When it runs together with a Fade on the same
// character, whichever writes last decides the alpha.
TweenOf<Color> TextAnimator::Tint(int character, Color color, float seconds) {
    return Tween::Animate(
        *this, [character](TextAnimator& text) { return text.ColorOf(character); },
        [character](TextAnimator& text, Color value) { text.SetColor(character, value); }, color, seconds);
}
// The lambdas get the animator as an argument and capture just the character's number, unlike
// those of the swings.
TweenOf<Vector2> TextAnimator::Offset(int character, Vector2 end, float seconds) {
    return Tween::Animate(
        *this, [character](TextAnimator& text) { return text.OffsetOf(character); },
        [character](TextAnimator& text, Vector2 value) { text.SetOffset(character, value); }, end, seconds);
}
TweenOf<float> TextAnimator::Rotate(int character, float degrees, float seconds) {
    return Tween::Animate(
        *this, [character](TextAnimator& text) { return text.RotationOf(character); },
        [character](TextAnimator& text, float value) { text.SetRotation(character, value); }, degrees, seconds);
}
TweenOf<Vector2> TextAnimator::Scale(int character, Vector2 end, float seconds) {
    return Tween::Animate(
        *this, [character](TextAnimator& text) { return text.ScaleOf(character); },
        [character](TextAnimator& text, Vector2 value) { text.SetScale(character, value); }, end, seconds);
}

Tween TextAnimator::PunchOffset(int character, Vector2 strength, float seconds, int vibrato, float elasticity) {
    const auto [get, set] = Flat<&TextAnimator::OffsetOf, &TextAnimator::SetOffset>(*this, character);
    return detail::PunchProperty(*this, get, set, Flat(strength), seconds, vibrato, elasticity);
}
Tween TextAnimator::PunchRotation(int character, float strength, float seconds, int vibrato, float elasticity) {
    const auto [get, set] = Turned(*this, character);
    // In degrees, in the first part, where Turned reads and writes.
    return detail::PunchProperty(*this, get, set, {strength, 0, 0}, seconds, vibrato, elasticity);
}
Tween TextAnimator::PunchScale(int character, Vector2 strength, float seconds, int vibrato, float elasticity) {
    const auto [get, set] = Flat<&TextAnimator::ScaleOf, &TextAnimator::SetScale>(*this, character);
    return detail::PunchProperty(*this, get, set, Flat(strength), seconds, vibrato, elasticity);
}
// Shakes take the seconds before the strength, punches after it; for rotation both are floats, so
// a mix-up would compile.
Tween TextAnimator::ShakeOffset(int character, float seconds, Vector2 strength, int vibrato, float randomness,
                                bool fadeOut) {
    const auto [get, set] = Flat<&TextAnimator::OffsetOf, &TextAnimator::SetOffset>(*this, character);
    return detail::ShakeProperty(*this, get, set, seconds, Flat(strength), vibrato, randomness, fadeOut);
}
Tween TextAnimator::ShakeRotation(int character, float seconds, float strength, int vibrato, bool fadeOut) {
    const auto [get, set] = Turned(*this, character);
    // This method offers no randomness of its own and passes 90, the default of the other two
    // shakes.
    return detail::ShakeProperty(*this, get, set, seconds, {strength, 0, 0}, vibrato, 90, fadeOut);
}
Tween TextAnimator::ShakeScale(int character, float seconds, Vector2 strength, int vibrato, float randomness,
                               bool fadeOut) {
    const auto [get, set] = Flat<&TextAnimator::ScaleOf, &TextAnimator::SetScale>(*this, character);
    return detail::ShakeProperty(*this, get, set, seconds, Flat(strength), vibrato, randomness, fadeOut);
}

}  // namespace engine
