/*
 * Keeps the quads that are switched on and finds the plane by which a given renderer is cut.
 */
#include "engine/drawing/DissolveQuad.h"

#include "engine/data/TypeRegistry.h"
#include "engine/drawing/Renderer.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"

namespace engine {

DEFINE_REFLECTION(DissolveQuad, NoBase, _renderers)
REGISTER_TYPE(DissolveQuad);

namespace {
std::vector<DissolveQuad*> active;
}

void DissolveQuad::OnEnable() { active.push_back(this); }
void DissolveQuad::OnDisable() { std::erase(active, this); }

// If several quads name the renderer, the one switched on earliest wins; without any there is no
// plane.
std::optional<Vector4> DissolveQuad::PlaneFor(const Renderer& renderer) {
    for (const DissolveQuad* quad : active) {
        const auto isIt = [&](const Ref<Renderer>& cut) { return cut.Get() == &renderer; };
        if (std::ranges::none_of(quad->_renderers, isIt)) continue;
        const Vector3 normal = quad->Owner().Transform().Forward();
        // A quad at (3, 2, 5) facing (0, 0, 1) gives (0, 0, 1, 5).
        return Vector4{normal.X, normal.Y, normal.Z, Dot(normal, quad->Owner().Transform().Position())};
    }
    return {};
}

}  // namespace engine
