/*
 * Gives a scene object one mesh to draw, which may be null; derived renderers reach the pointer
 * directly, and the drawing itself goes through the overrides of Renderer.
 */
#pragma once

#include "engine/drawing/Renderer.h"

namespace engine {

class Mesh;

class MeshRenderer : public Renderer {
public:
    const Ptr<::engine::Mesh>& Mesh() const { return _mesh; }
    void SetMesh(Ptr<::engine::Mesh> mesh) { _mesh = std::move(mesh); }

    Bounds WorldBounds() const override;
    void Draw(DrawList& list) const override;

    DECLARE_REFLECTION(MeshRenderer, Renderer)

protected:
    Ptr<::engine::Mesh> _mesh;
};

}  // namespace engine
