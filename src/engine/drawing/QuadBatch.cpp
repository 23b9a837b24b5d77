/*
 * Turns flat quads into vertices of a draw list and trims them to a clip rectangle on the way. Add
 * sends a quad straight to AddWhole if there is no clip or all its corners lie inside; otherwise
 * AddCut trims it side by side and passes what is left to AddWhole. Clip, place and material are
 * read during each Add, so they must be set before the quads they are meant for.
 */
#include "engine/drawing/QuadBatch.h"

#include "engine/drawing/Material.h"

namespace engine {

namespace {

QuadCorner Between(const QuadCorner& a, const QuadCorner& b, float t) {
    return {LerpUnclamped(a.Position, b.Position, t), LerpUnclamped(a.Uv, b.Uv, t), LerpUnclamped(a.Tint, b.Tint, t)};
}

/// Four corners and four cuts make at most eight.
struct Polygon {
    std::array<QuadCorner, 8> Corners;
    size_t Count = 0;
    // A corner beyond the eighth is dropped instead of being written past the array.
    void Add(const QuadCorner& corner) {
        if (Count < Corners.size()) Corners[Count++] = corner;
    }
};

/// What lies on the side where the distance isn't negative.
template <class Distance>
Polygon Cut(const Polygon& polygon, const Distance& distance) {
    Polygon kept;
    for (size_t i = 0; i < polygon.Count; ++i) {
        const QuadCorner& a = polygon.Corners[i];
        const QuadCorner& b = polygon.Corners[(i + 1) % polygon.Count];
        // The sign alone decides: a corner exactly on the line has distance 0 and is kept.
        const float atA = distance(a.Position);
        const float atB = distance(b.Position);
        if (atA >= 0) kept.Add(a);
        // Only one of the two distances is negative here, so the divisor can't be zero and the
        // fraction stays within 0 and 1. With distances 3 and -1 the new corner lies 3/4 of the
        // way from a to b.
        if ((atA >= 0) != (atB >= 0)) kept.Add(Between(a, b, atA / (atA - atB)));
    }
    return kept;
}

}  // namespace

void QuadBatch::Add(const Texture& texture, const Rect& place, const Rect& uv, Color tint) {
    const Vector2 low = place.Min;
    const Vector2 high = place.Max();
    const Vector2 uvLow = uv.Min;
    const Vector2 uvHigh = uv.Max();
    Add(texture, {{{low, uvLow, tint},
                   {{low.X, high.Y}, {uvLow.X, uvHigh.Y}, tint},
                   {high, uvHigh, tint},
                   {{high.X, low.Y}, {uvHigh.X, uvLow.Y}, tint}}});
}

void QuadBatch::Add(const Texture& texture, const std::array<QuadCorner, 4>& corners) {
    const auto isInside = [&](const QuadCorner& corner) {
        const Vector2 p = corner.Position;
        const Vector2 low = _clip->Min;
        const Vector2 high = _clip->Max();
        return p.X >= low.X && p.Y >= low.Y && p.X <= high.X && p.Y <= high.Y;
    };
    // The clip is tested first because isInside reads through it.
    !_clip || std::ranges::all_of(corners, isInside) ? AddWhole(texture, corners) : AddCut(texture, corners);
}

void QuadBatch::AddCut(const Texture& texture, const std::array<QuadCorner, 4>& corners) {
    Polygon polygon;
    for (const QuadCorner& corner : corners) polygon.Add(corner);
    const Vector2 low = _clip->Min;
    const Vector2 high = _clip->Max();
    polygon = Cut(polygon, [&](Vector2 p) { return p.X - low.X; });
    polygon = Cut(polygon, [&](Vector2 p) { return high.X - p.X; });
    polygon = Cut(polygon, [&](Vector2 p) { return p.Y - low.Y; });
    polygon = Cut(polygon, [&](Vector2 p) { return high.Y - p.Y; });
    // As quads that share the first corner; the last may be a triangle.
    for (size_t i = 1; i + 1 < polygon.Count; i += 2) {
        // Five corners give the quads 0 1 2 3 and 0 3 4 4, the second being a triangle with its
        // last corner repeated. With fewer than three corners left the loop draws nothing.
        const size_t last = std::min(i + 2, polygon.Count - 1);
        AddWhole(texture,
                 std::array{polygon.Corners[0], polygon.Corners[i], polygon.Corners[i + 1], polygon.Corners[last]});
    }
}

void QuadBatch::AddWhole(const Texture& texture, std::span<const QuadCorner> corners) {
    const Material* material = _material ? _material : Material::Plain("Interface");
    if (!material) return;
    const std::span<DrawVertex> vertices = _list.AddQuad(*material, texture);
    for (size_t i = 0; i < 4; ++i) {
        const Vector2 position = corners[i].Position;
        // The place is applied only now, since the clip is in the quads' own coordinates.
        vertices[i] = {_place.Point({position.X, position.Y, 0}), corners[i].Uv, corners[i].Tint};
    }
}

}  // namespace engine
