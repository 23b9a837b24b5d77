#include "engine/animation/lines/Band.h"

#include "engine/drawing/DrawList.h"

#include <algorithm>

namespace engine {

void AddBand(DrawList& list, const Renderer& renderer, const std::vector<BandPoint>& points, float textureHeight) {
    if (points.size() < 2) return;
    const std::span<DrawVertex> corners = list.AddQuads(renderer, static_cast<int>(points.size()) - 1);
    if (corners.empty()) return;
    for (size_t i = 0; i < points.size(); ++i) {
        const BandPoint& point = points[i];
        const Vector3 way = points[std::min(i + 1, points.size() - 1)].Position - points[i > 0 ? i - 1 : 0].Position;
        const Vector3 side = Cross(way, list.ViewPosition - point.Position).Normalized() * (point.Width / 2);
        const DrawVertex low{point.Position - side, {point.Along, 0}, point.Tint};
        const DrawVertex high{point.Position + side, {point.Along, textureHeight}, point.Tint};
        if (i + 1 < points.size()) corners[i * 4] = low, corners[i * 4 + 1] = high;
        if (i > 0) corners[i * 4 - 2] = high, corners[i * 4 - 1] = low;
    }
}

Bounds BoundsOf(const std::vector<BandPoint>& points) {
    if (points.empty()) return {};
    Bounds bounds{points[0].Position, {}};
    float widest = 0;
    for (const BandPoint& point : points) {
        bounds.Encapsulate(point.Position);
        widest = std::max(widest, point.Width);
    }
    bounds.Extents += Vector3::One * (widest / 2);
    return bounds;
}

}  // namespace engine
