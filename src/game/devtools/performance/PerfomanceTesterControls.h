/*
 * Two small controls for a panel of settings, each set up through Init with the callbacks it is to
 * run.
 */
#pragma once

#include "engine/data/Reflect.h"
#include "engine/math/Vector2.h"
#include "engine/objects/Component.h"
#include "game/Engine.h"

#include <functional>
#include <string>

namespace engine {
class Button;
class Image;
class Label;
class Slider;
}  // namespace engine

namespace game {

/// Switches one thing; green while it is on.
class PerfomanceTesterButton final : public Component {
public:
    // Call once: each call adds another press handler. Both functions must be set, since they are
    // called without a test, isOn already during Init.
    void Init(const std::string& text, std::function<bool()> isOn, std::function<void(bool)> execute);
    void SetText(const std::string& text);
    /// After somebody else switched it.
    void Refresh();
    DECLARE_REFLECTION(PerfomanceTesterButton)

private:
    void Press();

    Ref<Label> _text;
    Ref<Button> _button;
    Ref<Image> _image;
    std::function<bool()> _isOn;
    std::function<void(bool)> _execute;
};

// Calls back on each change and shows the value after its heading; the starting value is shown
// without a call.
class PerfomanceTesterSlider final : public Component {
public:
    void Init(std::string header, std::string format, float value, Vector2 range, std::function<void(float)> execute);
    DECLARE_REFLECTION(PerfomanceTesterSlider)

private:
    void ShowValue(float value);

    Ref<Label> _header;
    Ref<Slider> _slider;
    std::string _baseHeaderText;
    std::string _outputFormat;
    std::function<void(float)> _execute;
};

}  // namespace game
