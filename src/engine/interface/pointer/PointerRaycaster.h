#pragma once

#include "engine/data/Reflect.h"
#include "engine/interface/ElementPart.h"
#include "engine/math/Vector2.h"

namespace engine {

/// Lets the canvas on the same object take pointer hits. Canvases inside it need their own.
class PointerRaycaster final : public ElementPart {
public:
    void Join(ElementParts& parts) override { parts.Raycaster = this; }

    /// The front-most graphic under a pixel that stands in the pointer's way: world canvases come after the whole
    /// stack.
    static Ref<Graphic> Hit(Vector2 pixels);

    DECLARE_REFLECTION(PointerRaycaster)
};

}  // namespace engine
