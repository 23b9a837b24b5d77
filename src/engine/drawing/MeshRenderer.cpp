/*
 * Passes its mesh to the draw list with the owner's local-to-world matrix. Without a mesh nothing
 * is drawn, and the world bounds come from a default box.
 */
#include "engine/drawing/MeshRenderer.h"

#include "engine/data/TypeRegistry.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/Mesh.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"

namespace engine {

DEFINE_REFLECTION(MeshRenderer, Renderer, _mesh)
REGISTER_TYPE(MeshRenderer);

Bounds MeshRenderer::WorldBounds() const { return ToWorld(_mesh ? _mesh->LocalBounds() : Bounds{}); }

void MeshRenderer::Draw(DrawList& list) const {
    if (_mesh) list.AddMesh(*this, *_mesh, Owner().Transform().LocalToWorld());
}

}  // namespace engine
