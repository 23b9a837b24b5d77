#pragma once

#include "engine/data/Reflect.h"
#include "engine/math/Color.h"

namespace engine {

class Component;
class Graphic;
class Sprite;

enum class ControlState : uint8_t { Normal, Pressed, Disabled };

struct StateLook {
    Color Tint;                  // over the graphic's own colour
    Ptr<engine::Sprite> Sprite;  // none: the graphic's own
    DECLARE_REFLECTION(StateLook)
};

/// How a control shows its state. All of it is content.
struct ControlLooks {
    Optional<Graphic> Target;  // unset: the graphic beside the control
    Optional<Graphic> Text;    // takes the same tint
    StateLook Normal;
    StateLook Pressed{.Tint = {0.8f, 0.8f, 0.8f, 1}, .Sprite = {}};
    StateLook Disabled{.Tint = {0.62f, 0.7f, 0.8f, 1}, .Sprite = {}};  // what stands on it stays readable
    DECLARE_REFLECTION(ControlLooks)

    void Show(const Component& control, ControlState state) const;
};

}  // namespace engine
