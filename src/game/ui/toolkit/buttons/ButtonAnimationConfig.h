#pragma once

namespace game {

/// How a button gives way under the finger. Letting go always takes 0.1 s.
struct ButtonPressBlock {
    float PressScale = 0;  // times its own scale
    float PressDuration = 0;
    Ease PressCurve = Ease::Unset;
    REFLECT(ButtonPressBlock, PressScale, PressDuration, PressCurve)
};

/// How a button comes and goes.
struct ButtonAppearanceBlock {
    float AppearanceDuration = 0;
    Ease FadeInEaseType = Ease::Unset;
    Ease ScaleInEaseType = Ease::Unset;
    float ScaleInFromScale = 0;
    REFLECT(ButtonAppearanceBlock, AppearanceDuration, FadeInEaseType, ScaleInEaseType, ScaleInFromScale)
};

/// One for all buttons of the game.
class IButtonAnimationConfig {
public:
    virtual ~IButtonAnimationConfig() = default;
    virtual const ButtonPressBlock& ButtonPress() const = 0;
    virtual const ButtonAppearanceBlock& ButtonAppearance() const = 0;
};

/// "Configs/ButtonAnimationConfig"
class ButtonAnimationConfig final : public Asset, public IButtonAnimationConfig {
public:
    const ButtonPressBlock& ButtonPress() const override { return _buttonPress; }
    const ButtonAppearanceBlock& ButtonAppearance() const override { return _buttonAppearance; }

private:
    ButtonPressBlock _buttonPress;
    ButtonAppearanceBlock _buttonAppearance;

public:
    REFLECT(ButtonAnimationConfig, _buttonPress, _buttonAppearance)
};

}  // namespace game
