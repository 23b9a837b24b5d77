#pragma once

#include "engine/math/Color.h"
#include "engine/math/Matrix4.h"
#include "engine/math/Vector2.h"

namespace engine {

class Material;
class Mesh;
class Renderer;
class Texture;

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

struct QuadLook {
    const ::engine::Material* Material = nullptr;  // none: the renderer's first
    const Texture* Picture = nullptr;              // none: the material's own `_MainTex`
    int SortingOrder = 0;                          // higher ones are drawn later, whatever their distance
};

/// Something to be drawn in one go: a part of a mesh, or quads.
struct DrawItem {
    const ::engine::Renderer* Renderer = nullptr;
    const ::engine::Material* Material = nullptr;
    const ::engine::Mesh* Mesh = nullptr;  // none: quads
    const Texture* Picture = nullptr;
    int Part = 0;         // of the mesh; also the place of the material
    int FirstVertex = 0;  // of the quads
    int VertexCount = 0;
    int SortingOrder = 0;
    float Distance = 0;
    Color Tint;
    Matrix4 LocalToWorld;
};

/// Takes what the renderers of one picture hand over in their Draw. Materials, shader values and shadows come from the
/// renderer; parts without a material are left out.
class DrawList {
public:
    explicit DrawList(const Matrix4& viewer = {}) { Begin(viewer); }
    /// Begins a new picture, taken from a camera's place.
    void Begin(const Matrix4& viewer);

    // For what turns towards the viewer.
    Vector3 ViewPosition;
    Vector3 ViewRight;
    Vector3 ViewUp;
    Vector3 ViewForward;

    void AddMesh(const Renderer& renderer, const Mesh& mesh, const Matrix4& localToWorld);
    /// The same mesh many times over, each with a tint of its own on top of the material's.
    void AddMeshes(const Renderer& renderer, const Mesh& mesh, std::span<const MeshPlace> places);
    /// Room for quads of four corners each, to be filled before anything else is added: bottom left, top left, top
    /// right, bottom right. Empty when there is no material.
    std::span<DrawVertex> AddQuads(const Renderer& renderer, int count, const QuadLook& look = {});

    /// One quad without a renderer, joined to the one before if it looks the same.
    std::span<DrawVertex> AddQuad(const Material& material, const Texture& picture);

    const std::vector<DrawItem>& Items() const { return _items; }
    const std::vector<DrawVertex>& Vertices() const { return _vertices; }

private:
    void Add(const Renderer& renderer, const Mesh& mesh, const Matrix4& localToWorld, Color tint);

    std::vector<DrawItem> _items;
    std::vector<DrawVertex> _vertices;
};

}  // namespace engine
