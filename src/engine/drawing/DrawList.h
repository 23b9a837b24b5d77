#pragma once

#include "engine/math/Color.h"
#include "engine/math/Matrix4.h"
#include "engine/math/Vector2.h"

#include <span>

namespace engine {

class Mesh;
class Renderer;

/// A corner of something that exists for one picture only: particles, trails, lines.
struct DrawVertex {
    Vector3 Position;  // in the world
    Vector2 Uv;
    Color Tint;
};

struct MeshPlace {
    Matrix4 LocalToWorld;
    Color Tint;
};

/// Takes what the renderers of one picture hand over in their Draw. Materials, shader values and shadows come from the
/// renderer; its parts without a material are left out.
class DrawList {
public:
    // Where the picture is taken from, for what turns towards the camera.
    Vector3 ViewPosition;
    Vector3 ViewRight;
    Vector3 ViewUp;
    Vector3 ViewForward;

    void AddMesh(const Renderer& renderer, const Mesh& mesh, const Matrix4& localToWorld);
    /// The same mesh many times over, each with a tint of its own on top of the material's.
    void AddMeshes(const Renderer& renderer, const Mesh& mesh, std::span<const MeshPlace> places);
    /// Room for quads of four corners each, to be filled before anything else is added: bottom left, top left, top
    /// right, bottom right, drawn from both sides with the renderer's first material. Empty when there is nothing to
    /// draw with. Higher orders are drawn later, whatever their distance.
    std::span<DrawVertex> AddQuads(const Renderer& renderer, int count, int sortingOrder = 0);
};

}  // namespace engine
