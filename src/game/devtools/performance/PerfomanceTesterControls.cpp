/*
 * A button and a slider that know nothing of what they control: Init hands them callbacks, and
 * presses and changes run these.
 */
#include "game/devtools/performance/PerfomanceTesterControls.h"

#include "engine/interface/controls/Button.h"
#include "engine/interface/controls/Slider.h"

namespace game {

DEFINE_REFLECTION(PerfomanceTesterButton, NoBase, _text, _button, _image)
REGISTER_TYPE(PerfomanceTesterButton);
DEFINE_REFLECTION(PerfomanceTesterSlider, NoBase, _header, _slider)
REGISTER_TYPE(PerfomanceTesterSlider);

void PerfomanceTesterButton::Init(const std::string& text, Delegate<bool()> isOn, Delegate<void(bool)> execute) {
    _isOn = std::move(isOn);
    _execute = std::move(execute);
    SetText(text);
    _button->OnClick.Add(Bind<&PerfomanceTesterButton::Press>(this));
    Refresh();
}

void PerfomanceTesterButton::SetText(const std::string& text) { _text->SetText(text); }
void PerfomanceTesterButton::Refresh() { _image->SetColor(_isOn() ? Color{0, 1, 0, 1} : Color{1, 0, 0, 1}); }

void PerfomanceTesterButton::Press() {
    // The state is asked for before and after, so the colour shows what really came of the press.
    _execute(!_isOn());
    Refresh();
}

void PerfomanceTesterSlider::Init(std::string header, std::string format, float value, Vector2 range,
                                  Delegate<void(float)> execute) {
    _baseHeaderText = std::move(header);
    _outputFormat = std::move(format);
    _execute = std::move(execute);
    _slider->SetMin(range.X);
    _slider->SetMax(range.Y);
    // The range is set before the value, and the value silently, so that setting up the slider
    // does not run the action.
    _slider->SetSilently(value);
    ShowValue(value);
    _slider->OnChanged.Add(Bind(this, [this](float changed) {
        _execute(changed);
        ShowValue(changed);
    }));
}

void PerfomanceTesterSlider::ShowValue(float value) {
    // The heading "Resolution: " with the format "{0:0.0}%" and the value 75 gives "Resolution:
    // 75.0%".
    _header->SetText(_baseHeaderText + Format(_outputFormat, value));
}

}  // namespace game
