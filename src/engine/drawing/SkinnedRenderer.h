#pragma once

#include "engine/drawing/MeshRenderer.h"

namespace engine {

/// A mesh that changes its shape between those that it names.
class SkinnedRenderer final : public MeshRenderer {
public:
    /// 0 as the mesh is, 100 as the shape is; more goes on beyond it. 0 for a shape that the mesh doesn't have.
    float BlendShape(int shape) const;
    void SetBlendShape(int shape, float percent);
    /// Writes the present shape into a mesh of the caller's.
    void Bake(::engine::Mesh& target) const;

    /// Kept for those who ask: the shape is worked out when it is needed.
    bool UpdateOffscreen() const { return _updateOffscreen; }
    void SetUpdateOffscreen(bool update) { _updateOffscreen = update; }

    Bounds WorldBounds() const override;
    void Draw(DrawList& list) const override;

    DECLARE_REFLECTION(SkinnedRenderer, MeshRenderer)

private:
    const ::engine::Mesh* Posed() const;

    std::vector<float> _blendShapes;  // in percent
    bool _updateOffscreen = false;
    mutable Ptr<::engine::Mesh> _posed;
    mutable std::vector<float> _posedAs;
    mutable uint32_t _posedVersion = 0;
};

}  // namespace engine
