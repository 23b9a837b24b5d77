/*
 * Turns a list of simple solids into one flat-shaded triangle mesh. BuildSolids goes through them
 * material by material and hands each to the same SolidBuilder, whose Add picks an outline and a
 * way to give it body. Prism and Round stack outlines as rings, which Skin joins with side faces
 * and closes with two caps, while Band lays its triangles directly. Both ways end in Triangle,
 * which appends to the shared MeshData. Outlines must run counter-clockwise by the time they reach
 * Skin, since the winding decides which way the faces look.
 */
#include "engine/drawing/Solid.h"

#include "engine/drawing/Mesh.h"
#include "engine/math/Numbers.h"

namespace engine {

namespace {

using Outline = std::vector<Vector2>;  // seen from above, counter-clockwise with x right and z up

constexpr float Pi = 3.14159265f;

// Signed: positive for counter-clockwise outlines, negative for clockwise ones, which is how Add
// finds those to reverse.
float Area(const Outline& outline) {
    float sum = 0;
    for (size_t i = 0; i < outline.size(); ++i) {
        const Vector2 a = outline[i];
        const Vector2 b = outline[(i + 1) % outline.size()];
        sum += a.X * b.Y - b.X * a.Y;
    }
    return sum / 2;
}

Outline Rectangle(Vector2 size) {
    const Vector2 half = size / 2;
    return {{-half.X, -half.Y}, {half.X, -half.Y}, {half.X, half.Y}, {-half.X, half.Y}};
}

/// Touches the edges of its rectangle, like the other solids.
Outline RegularPolygon(int sides, Vector2 size) {
    Outline outline;
    Vector2 reach;
    for (int i = 0; i < sides; ++i) {
        // The half step turns a side, not a corner, towards the x axis: 4 sides start at 45
        // degrees and, after the scaling below, fill the rectangle exactly.
        const float angle = 2 * Pi * (static_cast<float>(i) + 0.5f) / static_cast<float>(sides);
        outline.push_back({std::cos(angle), std::sin(angle)});
        reach = {std::max(reach.X, std::abs(outline.back().X)), std::max(reach.Y, std::abs(outline.back().Y))};
    }
    for (Vector2& point : outline) point = {point.X / reach.X * size.X / 2, point.Y / reach.Y * size.Y / 2};
    return outline;
}

/// Each edge moved inwards by the distance.
Outline Inset(const Outline& outline, float distance) {
    const size_t count = outline.size();
    Outline inset(count);
    for (size_t i = 0; i < count; ++i) {
        const Vector2 before = (outline[i] - outline[(i + count - 1) % count]).Normalized();
        const Vector2 after = (outline[(i + 1) % count] - outline[i]).Normalized();
        const Vector2 inward = Vector2{-before.Y, before.X} + Vector2{-after.Y, after.X};
        // The corner lies farther in than the edges, the sharper it is; very sharp ones would shoot out on the other
        // side.
        const float along = std::max(inward.SqrLength() / 2, 0.2f);
        // Dividing the sum of both normals by half its squared length moves the edges by the
        // distance itself, unless the limit of 0.2 applies. At a right angle (1, 1) has 2 / 2 = 1
        // and the corner moves by (d, d); on a straight line (0, 2) has 4 / 2 = 2 and it moves by
        // (0, d).
        inset[i] = outline[i] + inward * (distance / along);
    }
    return inset;
}

// Replaces each corner by two points, first on the edge before it and then on the one after, so
// the direction stays and a rectangle gets 8 points. At most 0.45 of an edge is cut at either end,
// which leaves at least a tenth of it.
Outline BreakCorners(const Outline& outline, float width) {
    Outline broken;
    const size_t count = outline.size();
    for (size_t i = 0; i < count; ++i) {
        const Vector2 before = outline[(i + count - 1) % count] - outline[i];
        const Vector2 after = outline[(i + 1) % count] - outline[i];
        broken.push_back(outline[i] + before.Normalized() * std::min(width, before.Length() * 0.45f));
        broken.push_back(outline[i] + after.Normalized() * std::min(width, after.Length() * 0.45f));
    }
    return broken;
}

/// Always the same offset for the same place and seed, so that the faces around a corner stay together.
Vector3 Irregularity(Vector3 place, int seed) {
    uint32_t hash = static_cast<uint32_t>(seed) * 2654435761u + 97;
    for (const float part : {place.X, place.Y, place.Z}) {
        // Rounding to thousandths lets places that differ by a tiny float error usually hash
        // alike.
        hash = (hash ^ static_cast<uint32_t>(RoundToInt(part * 1000))) * 0x85ebca6bu;
        hash ^= hash >> 13;
    }
    const auto next = [&] {
        hash = hash * 1664525u + 1013904223u;
        // The upper 24 bits divided by 2^23 give 0 to just under 2, hence -1 to just under 1.
        return static_cast<float>(hash >> 8) / static_cast<float>(1 << 23) - 1;
    };
    const float x = next();
    const float y = next();
    return {x, y, next()};
}

// Writes one solid after another into the same MeshData, which it refers to and which must outlive
// it. _solid points at the solid of the running Add call, so the private methods work only within
// one.
class SolidBuilder {
public:
    SolidBuilder(MeshData& data, bool keepFlatTriangles) : _data(data), _keepFlatTriangles(keepFlatTriangles) {}

    void Add(const Solid& solid) {
        _solid = &solid;
        const Vector3 size = solid.Size;
        const Vector2 base{size.X, size.Z};
        const int sides = std::max(solid.Sides, 3);
        // Bevels come off both ends of a side, so at 0.45 each a tenth of it remains: a cube of
        // size 1 gets 0.45 at most.
        const float bevel = std::min({solid.Bevel, size.X * 0.45f, size.Y * 0.45f, size.Z * 0.45f});
        switch (solid.Shape) {
            case SolidKind::Box:
                return Prism(Rectangle(base), size.Y, bevel, bevel);
            case SolidKind::Cylinder:
            case SolidKind::Cone:
                // A cone is built like a cylinder; Place narrows its top to a point.
                return Prism(RegularPolygon(sides, base), size.Y, bevel, 0);
            case SolidKind::Sphere:
                return Round(RegularPolygon(sides, base), size.Y, size.Y / 2, std::max(sides / 4, 2));
            case SolidKind::Capsule:
                return Round(RegularPolygon(sides, base), size.Y, std::min(size.X, size.Y) / 2, std::max(sides / 4, 2));
            case SolidKind::Wedge:
                // Lies on its side: the outline is what one sees from the right.
                _isLying = true;
                Prism({{-size.Z / 2, -size.Y / 2}, {size.Z / 2, -size.Y / 2}, {size.Z / 2, size.Y / 2}}, size.X, bevel,
                      bevel);
                _isLying = false;
                return;
            case SolidKind::Extrusion: {
                Outline outline;
                for (const Vector2 point : solid.Outline) outline.push_back({point.X * size.X, point.Y * size.Z});
                if (outline.size() < 3) return;
                // Left clockwise, the outline would turn the faces inwards.
                if (Area(outline) < 0) std::ranges::reverse(outline);
                return Prism(outline, size.Y, bevel, bevel);
            }
            case SolidKind::Ring:
                return Band(sides, base);
        }
    }

private:
    // Rings that go to Skin together must have equally many points, since those with the same
    // index are joined.
    struct Ring {
        Outline Points;
        float Height;
    };

    void Prism(Outline outline, float height, float rim, float corners) {
        if (corners > 0) outline = BreakCorners(outline, corners);
        const float half = height / 2;
        if (rim <= 0) return Skin({{outline, -half}, {outline, half}});
        const Outline inner = Inset(outline, rim);
        // With a height of 2 and a rim of 0.1 the rings lie at -1, -0.9, 0.9 and 1, the first and
        // last being inset.
        Skin({{inner, -half}, {outline, -half + rim}, {outline, half - rim}, {inner, half}});
    }

    /// Half spheres below and above, with what is left of the height between them.
    void Round(const Outline& outline, float height, float radius, int steps) {
        std::vector<Ring> rings;
        const float middle = height / 2 - radius;
        for (int half = -1; half <= 1; half += 2) {
            for (int i = 0; i <= steps; ++i) {
                const int step = half < 0 ? i : steps - i;
                // The angle runs from 0 at the pole, where the ring shrinks to a point, to 90
                // degrees at full width. A sphere 2 high with 2 steps gets rings at -1, -0.71, 0,
                // 0.71 and 1.
                const float angle = Pi / 2 * static_cast<float>(step) / static_cast<float>(steps);
                if (half > 0 && i == 0 && middle < 1e-4f) continue;  // a sphere has one ring around its middle
                Ring ring{outline, static_cast<float>(half) * (middle + radius * std::cos(angle))};
                for (Vector2& point : ring.Points) point *= std::sin(angle);
                rings.push_back(std::move(ring));
            }
        }
        Skin(rings);
    }

    void Band(int sides, Vector2 size) {
        // Once there are Uvs, they must be as many as the positions: earlier corners are filled up
        // here, and Triangle adds those of later solids because _hasUvs stays set.
        _data.Uvs.resize(_data.Positions.size());  // what stands there has none
        _hasUvs = true;
        const auto corner = [&](int side, float share) {
            const float angle = 2 * Pi * static_cast<float>(side) / static_cast<float>(sides);
            const Vector3 place{std::cos(angle) * size.X / 2 * share, 0, std::sin(angle) * size.Y / 2 * share};
            return _solid->Position + _solid->Rotation * place;
        };
        for (int side = 0; side < sides; ++side) {
            const float left = static_cast<float>(side) / static_cast<float>(sides);
            const float right = static_cast<float>(side + 1) / static_cast<float>(sides);
            const Vector3 a = corner(side, _solid->Taper);
            const Vector3 b = corner(side, 1);
            const Vector3 c = corner(side + 1, 1);
            const Vector3 d = corner(side + 1, _solid->Taper);
            // In the order a, c, b the triangle faces up; u runs with the angle and v from the
            // hole to the outer edge.
            Triangle(a, c, b, {{{left, 0}, {right, 1}, {left, 1}}});
            Triangle(a, d, c, {{{left, 0}, {right, 0}, {right, 1}}});
        }
    }

    void Skin(const std::vector<Ring>& rings) {
        Cap(rings.front(), false);
        for (size_t level = 0; level + 1 < rings.size(); ++level) {
            const Ring& low = rings[level];
            const Ring& high = rings[level + 1];
            for (size_t i = 0; i < low.Points.size(); ++i) {
                const size_t next = (i + 1) % low.Points.size();
                const Vector3 a = Place(low, i);
                const Vector3 b = Place(high, i);
                const Vector3 c = Place(high, next);
                const Vector3 d = Place(low, next);
                Triangle(a, b, c);
                Triangle(a, c, d);
            }
        }
        Cap(rings.back(), true);
    }

    /// Cuts off one corner after another, since outlines can have hollows.
    void Cap(const Ring& ring, bool isTop) {
        std::vector<size_t> left(ring.Points.size());
        for (size_t i = 0; i < left.size(); ++i) left[i] = i;
        while (left.size() >= 3) {
            // If no corner qualifies, as when the points coincide, the first is cut all the same.
            // So the loop ends, and n points lead to n - 2 calls of Triangle whatever their form.
            size_t ear = 0;
            for (size_t i = 0; i < left.size(); ++i) {
                if (IsEar(ring.Points, left, i)) {
                    ear = i;
                    break;
                }
            }
            const size_t before = left[(ear + left.size() - 1) % left.size()];
            const size_t after = left[(ear + 1) % left.size()];
            const Vector3 a = Place(ring, before);
            const Vector3 b = Place(ring, left[ear]);
            const Vector3 c = Place(ring, after);
            isTop ? Triangle(a, c, b) : Triangle(a, b, c);
            left.erase(left.begin() + static_cast<std::ptrdiff_t>(ear));
        }
    }

    static float Turn(Vector2 a, Vector2 b, Vector2 c) { return (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X); }

    // A corner may be cut off if it bends outwards and no other remaining point lies in its
    // triangle or on the edge of it.
    static bool IsEar(const Outline& points, const std::vector<size_t>& left, size_t corner) {
        const size_t before = left[(corner + left.size() - 1) % left.size()];
        const size_t after = left[(corner + 1) % left.size()];
        const Vector2 a = points[before];
        const Vector2 b = points[left[corner]];
        const Vector2 c = points[after];
        if (Turn(a, b, c) <= 0) return false;
        return std::ranges::none_of(left, [&](size_t other) {
            if (other == before || other == left[corner] || other == after) return false;
            const Vector2 p = points[other];
            return Turn(a, b, p) >= 0 && Turn(b, c, p) >= 0 && Turn(c, a, p) >= 0;
        });
    }

    Vector3 Place(const Ring& ring, size_t index) const {
        const Vector2 point = ring.Points[index];
        Vector3 place = _isLying ? Vector3{ring.Height, point.Y, point.X} : Vector3{point.X, ring.Height, point.Y};
        const float taper = _solid->Shape == SolidKind::Cone ? 0 : _solid->Taper;
        // The width goes from 1 at the bottom to the taper at the top: with 0.5 it is 0.75 halfway
        // up. A solid without height keeps 1, as the division would be by zero.
        const float width = _solid->Size.Y > 0 ? LerpUnclamped(1, taper, place.Y / _solid->Size.Y + 0.5f) : 1;
        place = {place.X * width, place.Y, place.Z * width};
        if (_solid->Roughness > 0) place += Irregularity(place, _solid->Seed) * _solid->Roughness;
        return _solid->Position + _solid->Rotation * place;
    }

    void Triangle(Vector3 a, Vector3 b, Vector3 c, const std::array<Vector2, 3>& uvs = {}) {
        const Vector3 across = Cross(b - a, c - a);
        // The cross product is as long as twice the area. Leaving before anything is appended
        // keeps the lists of the mesh in step.
        if (across.Length() < 1e-8f && !_keepFlatTriangles) return;
        const Vector3 normal = across / std::max(across.Length(), 1e-12f);
        for (const Vector3 corner : {a, b, c}) {
            _data.Indices.push_back(static_cast<uint32_t>(_data.Positions.size()));
            _data.Positions.push_back(corner);
            _data.Normals.push_back(normal);
            _data.Colors.push_back(_solid->Color);
        }
        if (_hasUvs) _data.Uvs.insert(_data.Uvs.end(), uvs.begin(), uvs.end());
    }

    MeshData& _data;
    const bool _keepFlatTriangles;
    const Solid* _solid = nullptr;
    bool _isLying = false;
    bool _hasUvs = false;  // from the first ring on
};

}  // namespace

MeshData BuildSolids(const std::vector<Solid>& solids, FlatTriangles flat) {
    // Built where there was room for the last one, and copied in its final size.
    static MeshData data;
    // The static buffer serves every call, so two of them must not run at the same time.
    data.Positions.clear();
    data.Normals.clear();
    data.Colors.clear();
    data.Uvs.clear();
    data.Indices.clear();
    data.Parts.clear();
    SolidBuilder builder(data, flat == FlatTriangles::Keep);
    int materials = 1;
    // A part's index is its material's number: materials 0 and 2 give three parts with an empty
    // one between them, and no solids at all give one empty part. Negative numbers count as 0.
    for (const Solid& solid : solids) materials = std::max(materials, solid.Material + 1);
    for (int material = 0; material < materials; ++material) {
        const int first = static_cast<int>(data.Indices.size());
        for (const Solid& solid : solids) {
            if (std::max(solid.Material, 0) == material) builder.Add(solid);
        }
        data.Parts.push_back({first, static_cast<int>(data.Indices.size()) - first});
    }
    return data;
}

}  // namespace engine
