/*
 * Lets the player edit one line of text at a caret and mirrors it in a label. While the field has
 * the focus, OnUpdate hands the typed characters and then the editing keys to Type, Erase and
 * MoveCaret. Text changes go to the label through Show before the caret is placed, because the
 * label is what turns characters into bytes and positions. The caret is therefore counted in the
 * label's characters, not in bytes. Focus and Blur keep the typing mode of the input in step with
 * the field's own flag.
 */
#include "engine/interface/controls/InputField.h"

#include "engine/data/TypeRegistry.h"
#include "engine/drawing/Camera.h"
#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/RectTransform.h"
#include "engine/interface/text/Label.h"
#include "engine/math/Numbers.h"
#include "engine/objects/SceneObject.h"
#include "engine/time/Clock.h"

namespace engine {

DEFINE_REFLECTION(InputField, NoBase, _text, _label, _caret)
REGISTER_TYPE(InputField);
PROPERTY(InputField, Text, SetText);

namespace {

/// The first character of typed text, which is plain UTF-8.
std::string_view FirstOf(std::string_view text) {
    // The first byte is taken unseen, so the loop in OnUpdate moves on with any input. Bytes of
    // the form 10xxxxxx belong to the character before them: in C3 A9 the second gives 80 under
    // the mask, so the length is 2.
    size_t length = 1;
    while (length < text.size() && (static_cast<unsigned char>(text[length]) & 0xC0) == 0x80) ++length;
    return text.substr(0, length);
}

}  // namespace

void InputField::SetParts(const Ref<Label>& label, const Ref<RectTransform>& caret) {
    _label = label;
    _caret = caret;
    Show();
}

void InputField::SetText(std::string_view text) {
    if (_text == text) return;
    _text = text;
    Show();
    // Comes after Show, so that the count is that of the new text.
    MoveCaret(_label ? _label->CharacterCount() : 0);
}

void InputField::Focus() {
    if (!_hasFocus && Input::Current()) Input::Current()->SetTyping(true);
    _hasFocus = true;
    MoveCaret(_label ? _label->CharacterCount() : 0);
}

void InputField::Blur() {
    if (_hasFocus && Input::Current()) Input::Current()->SetTyping(false);
    _hasFocus = false;
    Show();
}

void InputField::OnPointerDown(const PointerEvent& event) {
    // OnUpdate sees the same press in the input. Without the frame number it would take it for a
    // press elsewhere and blur at once.
    _pressFrame = Clock::FrameCount();
    Focus();
    const Canvas* canvas = _label ? RectOf(*_label)->Canvas() : nullptr;
    Vector2 point;
    if (!canvas || !ToLocal(*RectOf(*_label), event.Position, canvas->CameraInUse(), point)) return;
    // KeepCaretInSight moves the label itself, so a point in the label's own space needs no
    // correction by the shift.
    const float x = point.X - RectOf(*_label)->LocalRect().Min.X;
    // Passes each character whose middle lies left of the point. With edges at 0, 10 and 20, a
    // press at 14 passes the middle at 5 but not the one at 15, so the caret goes to 1.
    int place = 0;
    while (place < _label->CharacterCount() && (_label->PlaceOf(place) + _label->PlaceOf(place + 1)) / 2 < x) ++place;
    MoveCaret(place);
}

void InputField::OnUpdate() {
    const Input* input = Input::Current();
    if (!_hasFocus || !input) return;
    if (input->PointerDown() && _pressFrame != Clock::FrameCount()) return Blur();

    // A handler of OnChanged may destroy the field or end its focus, so both are asked again after
    // each step that can raise it.
    const Ref<InputField> self(this);
    const std::string typed = input->TypedText();
    for (std::string_view rest = typed; !rest.empty() && self && _hasFocus;) {
        const std::string_view character = FirstOf(rest);
        rest.remove_prefix(character.size());
        Type(character);
    }
    if (!self || !_hasFocus) return;
    if (input->TypedKey(Key::Backspace)) Erase(-1);
    if (!self || !_hasFocus) return;
    if (input->TypedKey(Key::Delete)) Erase(0);
    if (!self || !_hasFocus) return;
    if (input->TypedKey(Key::Left)) MoveCaret(_caretPlace - 1);
    if (input->TypedKey(Key::Right)) MoveCaret(_caretPlace + 1);
    if (input->TypedKey(Key::Home)) MoveCaret(0);
    if (input->TypedKey(Key::End)) MoveCaret(_label->CharacterCount());
    if (input->TypedKey(Key::Enter) || input->TypedKey(Key::Escape)) return Blur();
    _caretTime += Clock::UnscaledDelta();
    Show();
}

void InputField::Type(std::string_view character) {
    // Control characters are no text; Backspace and Enter are handled as keys in OnUpdate.
    if (!_label || static_cast<unsigned char>(character.front()) < 0x20) return;
    const int countBefore = _label->CharacterCount();
    _text.insert(_label->ByteOf(_caretPlace), character);
    Show();
    // An accent joins the letter before it.
    MoveCaret(_caretPlace + _label->CharacterCount() - countBefore);
    // Raised last: a handler may call SetText, which sets the text and the caret anew, and nothing
    // here may write over that.
    OnChanged(_text);
}

void InputField::Erase(int step) {
    // With the caret at 3, a step of -1 takes out character 2 and a step of 0 takes out character
    // 3. At either end of the text there is nothing to take, and no event is raised.
    const int place = _caretPlace + step;
    if (!_label || place < 0 || place >= _label->CharacterCount()) return;
    const size_t begin = _label->ByteOf(place);
    // The length runs to the start of the next character, so one of several bytes goes as a whole.
    _text.erase(begin, _label->ByteOf(place + 1) - begin);
    Show();
    MoveCaret(place);
    OnChanged(_text);
}

void InputField::MoveCaret(int character) {
    _caretPlace = Clamp(character, 0, _label ? _label->CharacterCount() : 0);
    // Starts the blinking anew, so that the caret is visible right after it moves.
    _caretTime = 0;
    Show();
}

void InputField::Show() {
    if (_label) {
        _label->SetPlain(true);
        _label->SetWrap(false);
        _label->SetText(_text);
    }
    if (_label) KeepCaretInSight();
    if (!_caret) return;
    constexpr float BlinkSeconds = 1;
    // Visible in the first half of each second: at 2.3 it shows, at 2.7 it doesn't.
    _caret->Owner().SetActive(_hasFocus && std::fmod(_caretTime, BlinkSeconds) < BlinkSeconds / 2);
    if (_label) _caret->Place(Axis::X, _label->PlaceOf(_caretPlace), _caret->Size().X);
}

void InputField::KeepCaretInSight() {
    RectTransform& line = *RectOf(*_label);
    const float caret = _label->PlaceOf(_caretPlace);
    const float before = _shift;
    _shift = std::max(Clamp(_shift, caret - line.Size().X, caret), 0.f);
    // Moves by the difference only, so the position that the label had to begin with is kept.
    if (_shift != before) line.SetAnchoredPosition(line.AnchoredPosition() + Vector2{before - _shift, 0});
}

}  // namespace engine
