/*
 * Drives the tool's buttons and sliders through delegates that the caller hands to Init. A press
 * or a drag runs the delegate first and updates the display afterwards, so the colour or header
 * shows the result.
 */
#include "game/devtools/performance/PerformanceTesterControls.h"

#include "engine/interface/controls/Button.h"
#include "engine/interface/controls/Slider.h"

namespace game {

DEFINE_REFLECTION(PerformanceTesterButton, NoBase, _text, _button, _image)
REGISTER_TYPE(PerformanceTesterButton);
DEFINE_REFLECTION(PerformanceTesterSlider, NoBase, _header, _slider)
REGISTER_TYPE(PerformanceTesterSlider);

void PerformanceTesterButton::Init(const std::string& text, Delegate<bool()> isOn, Delegate<void(bool)> execute) {
    _isOn = std::move(isOn);
    _execute = std::move(execute);
    SetText(text);
    _button->OnClick.Add(Bind<&PerformanceTesterButton::Press>(this));
    // Calls _isOn, so it has to come after the delegates are stored.
    Refresh();
}

void PerformanceTesterButton::SetText(const std::string& text) { _text->SetText(text); }
void PerformanceTesterButton::Refresh() { _image->SetColor(_isOn() ? Color{0, 1, 0, 1} : Color{1, 0, 0, 1}); }

void PerformanceTesterButton::Press() {
    // The state is asked for anew, so a press flips the right way even after somebody else
    // switched it.
    _execute(!_isOn());
    Refresh();
}

void PerformanceTesterSlider::Init(std::string header, std::string format, float value, Vector2 range,
                                   Delegate<void(float)> execute) {
    _baseHeaderText = std::move(header);
    _outputFormat = std::move(format);
    _execute = std::move(execute);
    _slider->SetMin(range.X);
    _slider->SetMax(range.Y);
    // Our handler is attached only further down, so placing the starting value cannot run execute.
    _slider->SetSilently(value);
    ShowValue(value);
    _slider->OnChanged.Add(Bind(this, [this](float changed) {
        _execute(changed);
        ShowValue(changed);
    }));
}

void PerformanceTesterSlider::ShowValue(float value) {
    _header->SetText(_baseHeaderText + Format(_outputFormat, value));
}

}  // namespace game
