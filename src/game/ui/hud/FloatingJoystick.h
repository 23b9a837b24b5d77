#pragma once

#include "engine/data/Reflect.h"
#include "engine/objects/Component.h"
#include "game/Engine.h"

namespace engine {
class RectTransform;
}

namespace game {

class InputHandler;

/// Draws the joystick where the player put the finger down, as long as it stays there.
class FloatingJoystick final : public Component {
public:
    void Construct(InputHandler& input) { _input = &input; }
    void OnWake() override;
    void OnDisable() override;
    void OnDestroy() override;

    DECLARE_REFLECTION(FloatingJoystick)

private:
    void Show();
    void MoveKnob();
    void Hide();

    Ref<RectTransform> _ring;  // as large as the way of the finger
    Ref<RectTransform> _knob;
    Ref<InputHandler> _input;
};

}  // namespace game
