#pragma once

#include "engine/math/Matrix4.h"
#include "engine/objects/Object.h"

namespace engine {

class Mesh;

struct MeshPart {
    Ptr<::engine::Mesh> Mesh;
    int SubMesh = 0;
    Matrix4 Matrix;
};

/// One mesh from many. Merged: one part with everything in order, else a part for each. Without the matrices the shapes
/// stay where their own meshes have them. What has no mesh, or no such part, is left out.
Ptr<Mesh> CombineMeshes(const std::vector<MeshPart>& parts, bool merge, bool applyMatrices);

}  // namespace engine
