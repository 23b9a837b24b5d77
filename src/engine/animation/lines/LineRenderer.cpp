/*
 * Turns the stored points into a band in world space, worked out anew for each drawing and each
 * question for the bounds, so changes to the points or the transform need no notice.
 */
#include "engine/animation/lines/LineRenderer.h"

#include "engine/data/TypeRegistry.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"

namespace engine {

DEFINE_REFLECTION(LineRenderer, Renderer, _points, _width, _textureScale, _color)
REGISTER_TYPE(LineRenderer);
PROPERTY(LineRenderer, Width, SetWidth);
PROPERTY(LineRenderer, TextureScale, SetTextureScale);

std::vector<BandPoint> LineRenderer::Band() const {
    const Matrix4& place = Owner().Transform().LocalToWorld();
    std::vector<BandPoint> band;
    float length = 0;
    for (const Vector3& point : _points) {
        const Vector3 position = place.Point(point);
        if (!band.empty()) length += Distance(position, band.back().Position);
        band.push_back({position, _width, length, _color});
    }
    // The total is known only now. Lengths of 0, 1 and 4 with a scale of 2 become 0, 0.5 and 2; a
    // line without length gets 0 instead of a division by zero.
    for (BandPoint& point : band) point.Along *= length > 0 ? _textureScale.X / length : 0;
    return band;
}

Bounds LineRenderer::WorldBounds() const { return BoundsOf(Band()); }
void LineRenderer::Draw(DrawList& list) const { AddBand(list, *this, Band(), _textureScale.Y); }

}  // namespace engine
