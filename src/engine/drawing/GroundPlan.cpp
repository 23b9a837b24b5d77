/*
 * Builds a ground mesh from a grid of nearly equal-sided triangles. First all corners are placed:
 * shaken a little, pulled onto the edges of hard strokes and raised or lowered by strokes with a
 * height. Then the heights beside collapsed triangles are evened out, and only after that are
 * triangles written, each with one normal and one colour. All randomness is hashed from grid
 * numbers and the seed, so the same plan gives the same ground.
 */
#include "engine/drawing/GroundPlan.h"

#include "engine/drawing/Mesh.h"
#include "engine/math/Numbers.h"

#include <ranges>

namespace engine {

namespace {

/// From 0 to 1, always the same for the same numbers.
float Noise(int x, int y, int seed) {
    // Unsigned, so that negative coordinates and overflowing products wrap around in a defined
    // way.
    uint32_t hash = static_cast<uint32_t>(x) * 0x9e3779b1u ^ static_cast<uint32_t>(y) * 0x85ebca77u ^
                    static_cast<uint32_t>(seed) * 0xc2b2ae3du;
    hash = (hash ^ (hash >> 15)) * 0x2c1b3c6du;
    hash = (hash ^ (hash >> 12)) * 0x297a2d39u;
    // The upper 24 bits are what a float holds exactly. The largest result is 16777215 / 16777216,
    // so 1 itself is never reached.
    return static_cast<float>((hash ^ (hash >> 15)) >> 8) / static_cast<float>(1 << 24);
}

// Blends the noise of the four whole-numbered places around this one. The easing is level at both
// ends, so no creases show where cells meet: a share of 0.25 becomes 0.156, one of 0.5 stays.
float SmoothNoise(Vector2 place, int seed) {
    const int x = FloorToInt(place.X);
    const int y = FloorToInt(place.Y);
    const auto ease = [](float share) { return share * share * (3 - 2 * share); };
    const float right = ease(place.X - static_cast<float>(x));
    const float up = ease(place.Y - static_cast<float>(y));
    return LerpUnclamped(LerpUnclamped(Noise(x, y, seed), Noise(x + 1, y, seed), right),
                         LerpUnclamped(Noise(x, y + 1, seed), Noise(x + 1, y + 1, seed), right), up);
}

// The line needs at least one point. Callers make sure of it by asking StrokeArea::Reaches or
// IsClean first, both of which are false for an empty line.
Vector2 NearestOn(const std::vector<Vector2>& line, Vector2 place) {
    Vector2 nearest = line.front();
    for (size_t i = 0; i + 1 < line.size(); ++i) {
        const Vector2 way = line[i + 1] - line[i];
        // The share of the way to the next point. From (0, 0) to (4, 0), the place (1, 3) gives 4
        // / 16 = 0.25 and so the point (1, 0). The lower bound keeps two equal points from
        // dividing by zero.
        const float share = Dot(place - line[i], way) / std::max(way.SqrLength(), 1e-6f);
        const Vector2 point = line[i] + way * Clamp(share, 0.f, 1.f);
        if (Distance(point, place) < Distance(nearest, place)) nearest = point;
    }
    return nearest;
}

/// From the middle of the stroke to its edge, towards that place.
float Reach(const GroundStroke& stroke, Vector2 middle, Vector2 place, int seed) {
    const float half = stroke.Width / 2;
    if (stroke.Wander <= 0) return half;
    constexpr float Wave = 2.6f;  // metres
    // The noise is taken at the unwandered edge, not at the place: whatever lies in the same
    // direction from the middle then agrees on where the edge is.
    const Vector2 edge = middle + (place - middle).Normalized() * half;
    return half + (SmoothNoise(edge / Wave, seed + 4) * 2 - 1) * stroke.Wander;
}

/// 1 under the stroke, 0 beyond its reach, which can be taken as that much wider.
float Strength(const GroundStroke& stroke, Vector2 place, int seed, float wider = 0) {
    const Vector2 middle = NearestOn(stroke.Line, place);
    // Negative inside the stroke. A negative wider makes the stroke narrower.
    const float beyond = Distance(middle, place) - Reach(stroke, middle, place, seed) - wider;
    if (stroke.Fade <= 0) return beyond <= 0 ? 1.f : 0.f;
    // Worn edges wander.
    const float wander = (SmoothNoise(place / (stroke.Fade * 1.5f), seed) - 0.5f) * stroke.Fade;
    // With a Fade of 2, half a metre beyond the edge leaves 0.75 before the wandering. That shifts
    // it by up to half the Fade, so a trace can remain as far out as 1.5 times the Fade.
    return 1 - Clamp((beyond + wander) / stroke.Fade, 0.f, 1.f);
}

/// Most strokes are far from most triangles.
class StrokeArea {
public:
    StrokeArea(const GroundStroke& stroke, float cell) : Stroke(stroke) {
        // Has to cover everything that Strength and ToEdges can still find, or strokes would be
        // cut off in straight lines. The cell leaves room for corners pulled in from outside.
        // Width 4, Fade 1 and a cell of 1.2 give 2 + 1.5 + 1.2 = 4.7 metres around each point.
        const float reach = stroke.Width / 2 + stroke.Wander + std::max(stroke.Fade, 0.0f) * 1.5f + cell;
        for (const Vector2 point : stroke.Line) {
            _min = {std::min(_min.X, point.X - reach), std::min(_min.Y, point.Y - reach)};
            _max = {std::max(_max.X, point.X + reach), std::max(_max.Y, point.Y + reach)};
        }
    }
    /// Where it doesn't, the stroke changes nothing.
    bool Reaches(Vector2 place) const {
        return place.X > _min.X && place.X < _max.X && place.Y > _min.Y && place.Y < _max.Y;
    }

    // Refers to the plan's own stroke. ToEdges compares addresses with those in the plan, so a
    // copy here would no longer be recognised as the same stroke.
    const GroundStroke& Stroke;

private:
    static constexpr float Far = std::numeric_limits<float>::max();
    // Inside out until the first point is added: a stroke without points reaches no place.
    Vector2 _min{Far, Far};
    Vector2 _max{-Far, -Far};
};

class GroundBuilder {
public:
    // A size of 20 with a cell of 1.2 makes 17 columns and 20 rows, as rows lie closer together
    // than corners within them. Rounding up lets the grid overshoot the area; Corner pulls the
    // excess back.
    explicit GroundBuilder(const GroundPlan& plan)
        : _plan(plan),
          _cell(std::max(plan.Cell, 0.1f)),
          _min(plan.Center - plan.Size / 2),
          _max(plan.Center + plan.Size / 2),
          _columns(std::max(1, static_cast<int>(std::ceil(plan.Size.X / _cell)))),
          _rows(std::max(1, static_cast<int>(std::ceil(plan.Size.Y / _cell / RowHeight)))) {
        for (const GroundStroke& stroke : plan.Strokes) _strokes.emplace_back(stroke, _cell);
        // Two triangles of three corners for each pair, with one pair more than columns in a row.
        // An upper bound, since flat triangles are left out.
        const size_t corners = static_cast<size_t>(_columns + 1) * static_cast<size_t>(_rows) * 6;
        _data.Indices.reserve(corners);
        _data.Positions.reserve(corners);
        _data.Normals.reserve(corners);
        _data.Colors.reserve(corners);
    }

    MeshData Build() {
        for (int row = 0; row <= _rows; ++row) {
            // Two corners more than columns: shifted rows begin half a cell further left and still
            // have to reach the right side.
            for (int column = 0; column <= _columns + 1; ++column) _corners.push_back(Corner(column, row));
        }
        // Needs all corners in place and has to come before the triangles, which copy the heights.
        CloseSlits();
        for (int row = 0; row < _rows; ++row) {
            for (int column = 0; column <= _columns; ++column) AddPair(column, row);
        }
        // Empties the builder, so it can build only once.
        return std::move(_data);
    }

private:
    static constexpr float RowHeight = 0.8660254f;  // of triangles with equal sides

    Vector3 Corner(int column, int row) const {
        // Every other row is half a triangle off; what sticks out at the sides is pulled in.
        const float shift = row % 2 == 0 ? 0 : 0.5f;
        Vector2 place = _min + Vector2{static_cast<float>(column) - shift, static_cast<float>(row) * RowHeight} * _cell;
        constexpr float Rim = 0.01f;
        // Corners at the rim are neither shaken nor pulled to strokes and start at height 0.
        // Otherwise two grounds side by side would gape.
        const bool isInside =
            place.X > _min.X + Rim && place.X < _max.X - Rim && place.Y > _min.Y + Rim && place.Y < _max.Y - Rim;
        if (isInside) {
            // At most a fifth of a cell each way. Every use of the noise adds its own number to
            // the seed, so that shift, height and shade don't follow one another.
            const Vector2 jitter{Noise(column, row, _plan.Seed) - 0.5f, Noise(column, row, _plan.Seed + 1) - 0.5f};
            place = ToEdges(place + jitter * (_cell * 0.4f));
        }
        place = {Clamp(place.X, _min.X, _max.X), Clamp(place.Y, _min.Y, _max.Y)};
        float height = isInside ? -Noise(column, row, _plan.Seed + 2) * _plan.Roughness : 0;
        for (const StrokeArea& area : _strokes) {
            const GroundStroke& stroke = area.Stroke;
            if (stroke.Height && area.Reaches(place)) {
                // Strokes apply in their order, each over the result so far: from -0.02 towards a
                // Height of 1 at strength 0.5 makes 0.49.
                height = LerpUnclamped(height, *stroke.Height, Strength(stroke, place, _plan.Seed));
            }
        }
        return {place.X, height, place.Y};
    }

    // Only strokes with a hard edge and a colour have a border that triangles need to follow.
    static bool IsClean(const GroundStroke& stroke) { return stroke.Fade <= 0 && stroke.Color && !stroke.Line.empty(); }

    /// Onto the edge of the uppermost clean stroke that is near, so that its triangles end there. Where paths meet, the
    /// edges inside them don't count.
    Vector2 ToEdges(Vector2 place) const {
        for (const StrokeArea& area : std::views::reverse(_strokes)) {
            const GroundStroke* stroke = &area.Stroke;
            if (!IsClean(*stroke) || !area.Reaches(place)) continue;
            const Vector2 middle = NearestOn(stroke->Line, place);
            const float away = Distance(middle, place);
            const float reach = Reach(*stroke, middle, place, _plan.Seed);
            const float beyond = away - reach;
            // On the middle line there is no direction to push in, and the division below would
            // fail. Beyond about half a cell another corner is nearer to the edge: with a cell of
            // 1.2 the limit is 0.66 metres.
            if (away <= 1e-3f || std::abs(beyond) >= _cell * 0.55f) continue;
            const Vector2 edge = middle + (place - middle) * (reach / away);
            // An edge counts as inside only if it lies more than 5 centimetres within another
            // stroke of the same colour, so edges that merely coincide are kept. Between different
            // colours the border is visible and stays. If it is inside, the next stroke below gets
            // its turn.
            const bool isInside = std::ranges::any_of(_plan.Strokes, [&](const GroundStroke& other) {
                return &other != stroke && IsClean(other) && other.Color == stroke->Color &&
                       Strength(other, edge, _plan.Seed, -0.05f) > 0;
            });
            if (!isInside) return edge;
        }
        return place;
    }

    /// The corners of both triangles that begin there.
    std::array<std::array<size_t, 3>, 2> Pair(int column, int row) const {
        // Corners lie row after row, as Build stored them. Seen from a, b is in the next row, c
        // follows b, and d follows a.
        const size_t a = static_cast<size_t>(row * (_columns + 2) + column);
        const size_t b = a + static_cast<size_t>(_columns + 2);
        const size_t c = b + 1;
        const size_t d = a + 1;
        // The shift changes sides from row to row, and the dividing line with it, so that it is
        // the short one. Both orders wind the same way, with normals pointing up.
        if (row % 2 == 0) return {{{a, c, d}, {a, b, c}}};
        return {{{a, b, d}, {b, c, d}}};
    }

    void AddPair(int column, int row) {
        // Numbers the two triangles 2n and 2n + 1, so that each gets a shade of its own.
        int place = column * 2;
        for (const auto& [a, b, c] : Pair(column, row))
            AddTriangle(_corners[a], _corners[b], _corners[c], place++, row);
    }

    // This part of the cross product is twice the area seen from above. Heights don't matter to
    // it, and triangles that were turned over count as flat too.
    static bool IsFlat(Vector3 a, Vector3 b, Vector3 c) { return Cross(b - a, c - a).Y < 1e-4f; }

    /// Three corners that were pulled onto one edge make no triangle. The one in the middle has to lie on the line
    /// between the others, or the sky shines through beside it.
    void CloseSlits() {
        // Gathered once for all rounds: only heights change below, and those can't make a triangle
        // flat or take that away. AddTriangle later leaves out the same ones.
        std::vector<std::array<size_t, 3>> flat;
        for (int row = 0; row < _rows; ++row) {
            for (int column = 0; column <= _columns; ++column) {
                for (const auto& [a, b, c] : Pair(column, row)) {
                    if (IsFlat(_corners[a], _corners[b], _corners[c])) flat.push_back({a, b, c});
                }
            }
        }
        constexpr int Rounds = 20;  // a corner may be in the middle of one and at the end of the next
        for (int i = 0; i < Rounds; ++i) {
            for (const auto& [a, b, c] : flat) {
                // Each corner takes its turn as the middle one; PutOnLine leaves those alone that
                // aren't.
                PutOnLine(_corners[a], _corners[b], _corners[c]);
                PutOnLine(_corners[b], _corners[c], _corners[a]);
                PutOnLine(_corners[c], _corners[a], _corners[b]);
            }
        }
    }

    /// If it is between them. The rim keeps its height, so that neighbours meet.
    void PutOnLine(Vector3& corner, Vector3 start, Vector3 end) const {
        const bool isAtRim = corner.X <= _min.X || corner.X >= _max.X || corner.Z <= _min.Y || corner.Z >= _max.Y;
        const Vector2 way{end.X - start.X, end.Z - start.Z};
        const Vector2 place{corner.X - start.X, corner.Z - start.Z};
        const float share = Dot(place, way) / std::max(way.SqrLength(), 1e-6f);
        // Equal ends give a share of 0 and stop here as well. The tolerance is 2 centimetres from
        // the line, seen from above.
        if (isAtRim || share <= 0 || share >= 1 || Distance(place, way * share) > 0.02f) return;
        corner.Y = LerpUnclamped(start.Y, end.Y, share);
    }

    void AddTriangle(Vector3 a, Vector3 b, Vector3 c, int x, int z) {
        if (IsFlat(a, b, c)) return;
        const Vector3 across = Cross(b - a, c - a);
        // What is nearly pulled flat would be tilted by the roughness of its corners, and shine like a splinter.
        const float longest = std::max({Distance(a, b), Distance(b, c), Distance(c, a)});
        const float steepest = std::max({std::abs(a.Y - b.Y), std::abs(b.Y - c.Y), std::abs(c.Y - a.Y)});
        // The cross product's length is the longest side times the height above it, so this asks
        // whether the triangle is lower than 0.35 cells, 0.42 metres at a cell of 1.2. Steeper
        // ones than the roughness explains were shaped by a stroke and keep their true normal.
        const bool isSplinter = across.Length() < longest * _cell * 0.35f && steepest <= _plan.Roughness;
        const Vector3 normal = isSplinter ? Vector3::Up : across.Normalized();
        const Vector3 middle = (a + b + c) / 3;
        const Vector2 place{middle.X, middle.Z};
        ::engine::Color color = _plan.Color;
        for (const StrokeArea& area : _strokes) {
            const GroundStroke& stroke = area.Stroke;
            if (stroke.Color && area.Reaches(place)) {
                // A splinter between two paths belongs to them.
                const float wider = isSplinter && stroke.Fade <= 0 ? _cell * 0.15f : 0;
                // Judged once, at the triangle's middle, so that the whole triangle has one
                // colour. Later strokes cover earlier ones.
                color = Lerp(color, *stroke.Color, Strength(stroke, place, _plan.Seed, wider));
            }
        }
        // A Variation of 0.03 gives factors from 0.97 to 1.03. Splinters get none, or they would
        // stand out from their neighbours.
        const float light = isSplinter ? 1 : 1 + (Noise(x, z, _plan.Seed + 3) * 2 - 1) * _plan.Variation;
        color = {color.R * light, color.G * light, color.B * light, color.A};
        // No corner is shared between triangles, since normal and colour belong to one triangle
        // alone. This is what makes the facets visible.
        for (const Vector3 corner : {a, b, c}) {
            _data.Indices.push_back(static_cast<uint32_t>(_data.Positions.size()));
            _data.Positions.push_back(corner);
            _data.Normals.push_back(normal);
            _data.Colors.push_back(color);
        }
    }

    const GroundPlan& _plan;
    // The order of these fields matters: they are initialised in it, and the columns and rows are
    // computed from the cell.
    const float _cell;
    const Vector2 _min;
    const Vector2 _max;
    const int _columns;
    const int _rows;
    std::vector<StrokeArea> _strokes;
    std::vector<Vector3> _corners;
    MeshData _data;
};

}  // namespace

MeshData BuildGround(const GroundPlan& plan) { return GroundBuilder(plan).Build(); }

}  // namespace engine
