/*
 * Declares a button that toggles a setting and a slider that feeds it a number. Both reach the
 * setting only through delegates, which Init must provide before use.
 */
#pragma once

namespace game {

/// Switches one thing; green while it is on.
class PerformanceTesterButton final : public Component {
public:
    void Init(const std::string& text, Delegate<bool()> isOn, Delegate<void(bool)> execute);
    void SetText(const std::string& text);
    /// After somebody else switched it.
    void Refresh();
    DECLARE_REFLECTION(PerformanceTesterButton)

private:
    void Press();

    Ref<Label> _text;
    Ref<Button> _button;
    Ref<Image> _image;
    // Asked on each press and refresh; the button keeps no copy of the answer.
    Delegate<bool()> _isOn;
    Delegate<void(bool)> _execute;
};

class PerformanceTesterSlider final : public Component {
public:
    void Init(std::string header, std::string format, float value, Vector2 range, Delegate<void(float)> execute);
    DECLARE_REFLECTION(PerformanceTesterSlider)

private:
    void ShowValue(float value);

    Ref<Label> _header;
    Ref<Slider> _slider;
    // Kept without the value, so ShowValue can rebuild the whole header each time.
    std::string _baseHeaderText;
    std::string _outputFormat;
    Delegate<void(float)> _execute;
};

}  // namespace game
