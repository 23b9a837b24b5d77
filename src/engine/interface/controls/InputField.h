#pragma once

#include "engine/data/Reflect.h"
#include "engine/events/Event.h"
#include "engine/interface/pointer/PointerEvents.h"
#include "engine/math/Vector2.h"
#include "engine/objects/Component.h"

namespace engine {

class Label;
class RectTransform;

/// A line of text for the player to write. A press on it takes the keys, a press elsewhere, Enter or Escape gives them
/// back.
class InputField final : public Component, public IPointerDown {
public:
    const std::string& Text() const { return _text; }
    /// By code, silently: a handler may correct what was typed.
    void SetText(std::string_view text);
    /// Once for each change that the player makes.
    Event<const std::string&> OnChanged;

    void Focus();
    void Blur();
    bool HasFocus() const { return _hasFocus; }
    /// The label shows the text; the caret, if there is one, is a child of the label.
    void SetParts(const Ref<Label>& label, const Ref<RectTransform>& caret);

    void OnPointerDown(const PointerEvent& event) override;
    void OnEnable() override { Show(); }
    void OnUpdate() override;
    void OnDisable() override { Blur(); }

    DECLARE_REFLECTION(InputField)

private:
    void Type(std::string_view character);
    /// Takes out the character before the caret or the one behind it.
    void Erase(int step);
    void MoveCaret(int character);
    void Show();
    void KeepCaretInSight();

    std::string _text;
    Ref<Label> _label;
    Ref<RectTransform> _caret;
    int _caretPlace = 0;  // characters before it
    float _shift = 0;     // of a text that is longer than the field, to the left
    bool _hasFocus = false;
    int _pressFrame = -1;
    float _caretTime = 0;
};

}  // namespace engine
