#pragma once

#include "engine/animation/lines/Band.h"
#include "engine/drawing/Renderer.h"

namespace engine {

/// A band through points of its object's own space, the scale of its node included: beams grow with it.
class LineRenderer : public Renderer {
public:
    const std::vector<Vector3>& Points() const { return _points; }
    void SetPoints(std::vector<Vector3> points) { _points = std::move(points); }
    /// In the world.
    float Width() const { return _width; }
    void SetWidth(float width) { _width = width; }
    /// How often the picture fits along the line, and across.
    Vector2 TextureScale() const { return _textureScale; }
    void SetTextureScale(Vector2 scale) { _textureScale = scale; }

    Bounds WorldBounds() const override;
    void Draw(DrawList& list) const override;

    DECLARE_REFLECTION(LineRenderer, Renderer)

private:
    std::vector<BandPoint> Band() const;

    std::vector<Vector3> _points;
    float _width = 0.1f;
    Vector2 _textureScale{1, 1};
    ::engine::Color _color;
};

}  // namespace engine
