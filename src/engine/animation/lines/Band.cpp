/*
 * Builds the flat strip that trails and lines are drawn with, and the box around it. Neighbouring
 * points are joined by one quad, turned to face the view position.
 */
#include "engine/animation/lines/Band.h"

#include "engine/drawing/DrawList.h"

namespace engine {

void AddBand(DrawList& list, const Renderer& renderer, const std::vector<BandPoint>& points, float textureHeight) {
    if (points.size() < 2) return;
    const std::span<DrawVertex> corners = list.AddQuads(renderer, static_cast<int>(points.size()) - 1);
    if (corners.empty()) return;
    const auto across = [&](size_t segment) {
        const Vector3 way = points[segment + 1].Position - points[segment].Position;
        // At right angles to both the segment and the line of sight, so the face is turned to the
        // viewer.
        return Cross(way, list.ViewPosition - points[segment].Position).Normalized();
    };
    for (size_t i = 0; i < points.size(); ++i) {
        const BandPoint& point = points[i];
        // The first and the last point have a single segment, which then serves as both
        // neighbours. At a right-angled bend Dot is about 0.71, so the side grows 1.41 times; the
        // limit of 0.4 stops sharp bends at 2.5 times.
        const Vector3 before = across(i > 0 ? i - 1 : 0);
        const Vector3 middle = (before + across(std::min(i, points.size() - 2))).Normalized();
        // Longer at a bend, so that the band keeps its width on both sides of it.
        const Vector3 side = middle * (point.Width / 2 / std::max(Dot(middle, before), 0.4f));
        const DrawVertex low{point.Position - side, {point.Along, 0}, point.Tint};
        const DrawVertex high{point.Position + side, {point.Along, textureHeight}, point.Tint};
        // An inner point closes one quad and opens the next: point 1 fills corners 4 and 5, then 2
        // and 3.
        if (i + 1 < points.size()) corners[i * 4] = low, corners[i * 4 + 1] = high;
        if (i > 0) corners[i * 4 - 2] = high, corners[i * 4 - 1] = low;
    }
}

Bounds BoundsOf(const std::vector<BandPoint>& points) {
    if (points.empty()) return {};
    // Starts at the first point, as an empty box would draw in the origin.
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
