#pragma once

#include "engine/drawing/Renderer.h"

namespace engine {

class Mesh;

enum class ParticleLook : uint8_t {
    Flat,       // a picture that faces the viewer
    Stretched,  // the same along its way
    Mesh
};
REFLECT_ENUM(ParticleLook, Flat, Stretched, Mesh)

/// Shows the particles of the system beside it.
class ParticleRenderer : public Renderer {
public:
    ParticleLook Look() const { return _look; }
    void SetLook(ParticleLook look) { _look = look; }
    const Ptr<::engine::Mesh>& Mesh() const { return _mesh; }
    void SetMesh(Ptr<::engine::Mesh> mesh) { _mesh = std::move(mesh); }

    Bounds WorldBounds() const override;
    void Draw(DrawList& list) const override;

    DECLARE_REFLECTION(ParticleRenderer, Renderer)

private:
    ParticleLook _look = ParticleLook::Flat;
    float _stretch = 0.05f;  // seconds of its way that a stretched one covers
    int _sortingOrder = 0;
    Ptr<::engine::Mesh> _mesh;
};

}  // namespace engine
