/*
 * Hands each request on to the function in solidSource, and adds nothing while that is empty.
 */
#include "engine/navigation/SolidColliders.h"

namespace engine::detail {

std::function<void(const Bounds&, LayerMask, SolidGeometry&)> solidSource;

void CopySolidColliders(const Bounds& box, LayerMask layers, SolidGeometry& geometry) {
    if (solidSource) solidSource(box, layers, geometry);
}

}  // namespace engine::detail
