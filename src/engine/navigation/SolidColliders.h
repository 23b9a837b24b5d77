#pragma once

#include "engine/math/Bounds.h"
#include "engine/scene/LayerMask.h"

#include <functional>

namespace engine::detail {

class SolidGeometry;

/// Copies what can't be walked through: colliders of the layers that reach into the box, as they are now. Triggers and
/// what was destroyed in this frame are left out.
void CopySolidColliders(const Bounds& box, LayerMask layers, SolidGeometry& geometry);

extern std::function<void(const Bounds&, LayerMask, SolidGeometry&)> solidSource;

}  // namespace engine::detail
