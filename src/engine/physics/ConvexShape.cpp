#include "engine/physics/ConvexShape.h"

// Distances come from the algorithm of Gilbert, Johnson and Keerthi: the difference of two convex shapes is convex, and
// its point nearest to the origin is the gap between them. The physics library has it too, but in floats and tuned for
// solid bodies: at the sizes of bullets and hit volumes its sweeps were centimetres off or missed altogether.

namespace engine::detail {

namespace {

constexpr double Infinity = std::numeric_limits<double>::infinity();
constexpr double SamePlace = 1e-7;

struct Point {
    double X = 0, Y = 0, Z = 0;

    Point() = default;
    Point(double x, double y, double z) : X(x), Y(y), Z(z) {}
    Point(Vector3 v) : X(v.X), Y(v.Y), Z(v.Z) {}
    explicit operator Vector3() const { return {static_cast<float>(X), static_cast<float>(Y), static_cast<float>(Z)}; }

    friend Point operator+(const Point& a, const Point& b) { return {a.X + b.X, a.Y + b.Y, a.Z + b.Z}; }
    friend Point operator-(const Point& a, const Point& b) { return {a.X - b.X, a.Y - b.Y, a.Z - b.Z}; }
    friend Point operator-(const Point& p) { return {-p.X, -p.Y, -p.Z}; }
    friend Point operator*(const Point& p, double factor) { return {p.X * factor, p.Y * factor, p.Z * factor}; }
};
double Dot(const Point& a, const Point& b) { return a.X * b.X + a.Y * b.Y + a.Z * b.Z; }
Point Cross(const Point& a, const Point& b) {
    return {a.Y * b.Z - a.Z * b.Y, a.Z * b.X - a.X * b.Z, a.X * b.Y - a.Y * b.X};
}
double Length(const Point& p) { return std::sqrt(Dot(p, p)); }

/// The core's point farthest in a direction, seen from the centre.
Point Farthest(const ConvexShape& shape, const Point& direction) {
    const double x = Dot(direction, shape.Axes[0]), y = Dot(direction, shape.Axes[1]),
                 z = Dot(direction, shape.Axes[2]);
    Point best{x < 0 ? -1.0 : 1.0, y < 0 ? -1.0 : 1.0, z < 0 ? -1.0 : 1.0};
    double farthest = -Infinity;
    for (const Vector3& point : shape.Points) {
        const double distance = x * point.X + y * point.Y + z * point.Z;
        if (distance <= farthest) continue;
        farthest = distance;
        best = point;
    }
    return Point(shape.Axes[0]) * best.X + Point(shape.Axes[1]) * best.Y + Point(shape.Axes[2]) * best.Z;
}

/// Up to four points of the difference. Reduced to those that the nearest point lies between.
struct Simplex {
    Point Corners[4];
    int Count = 0;

    void Set(std::initializer_list<Point> corners) {
        Count = 0;
        for (const Point& corner : corners) Corners[Count++] = corner;
    }
    bool Has(const Point& p) const {
        return std::any_of(Corners, Corners + Count,
                           [&](const Point& c) { return c.X == p.X && c.Y == p.Y && c.Z == p.Z; });
    }

    /// The point nearest to the origin.
    Point Reduce() {
        switch (Count) {
            case 1:
                return Corners[0];
            case 2:
                return ReduceLine(Corners[0], Corners[1]);
            case 3:
                return ReduceTriangle(Corners[0], Corners[1], Corners[2]);
            default:
                return ReduceSolid();
        }
    }

private:
    Point ReduceLine(const Point a, const Point b) {
        const Point side = b - a;
        const double along = -Dot(a, side), length = Dot(side, side);
        if (along <= 0 || length <= 0) return Set({a}), a;
        if (along >= length) return Set({b}), b;
        Set({a, b});
        return a + side * (along / length);
    }

    Point ReduceTriangle(const Point a, const Point b, const Point c) {
        const Point ab = b - a, ac = c - a;
        const double d1 = -Dot(ab, a), d2 = -Dot(ac, a);
        const double d3 = -Dot(ab, b), d4 = -Dot(ac, b);
        const double d5 = -Dot(ab, c), d6 = -Dot(ac, c);
        const double wa = d3 * d6 - d5 * d4, wb = d5 * d2 - d1 * d6, wc = d1 * d4 - d3 * d2;
        const double all = wa + wb + wc;
        if (wa > 0 && wb > 0 && wc > 0 && all > 0) {
            Set({a, b, c});
            return a + ab * (wb / all) + ac * (wc / all);
        }
        // Outside, or as thin as a line: the nearest point is on one of the sides.
        return BestOf({{a, b}, {b, c}, {a, c}}, [&](const auto& side) { return ReduceLine(side[0], side[1]); });
    }

    Point ReduceSolid() {
        const Point a = Corners[0], b = Corners[1], c = Corners[2], d = Corners[3];
        const auto hides = [](const Point& p, const Point& q, const Point& r, const Point& opposite) {
            const Point normal = Cross(q - p, r - p);
            return Dot(normal, opposite - p) * -Dot(normal, p) > 0;  // the origin lies on the inner side
        };
        if (hides(a, b, c, d) && hides(a, b, d, c) && hides(a, c, d, b) && hides(b, c, d, a)) return {};
        return BestOf({{a, b, c}, {a, b, d}, {a, c, d}, {b, c, d}},
                      [&](const auto& face) { return ReduceTriangle(face[0], face[1], face[2]); });
    }

    template <class Reduce>
    Point BestOf(std::initializer_list<std::array<Point, 3>> parts, Reduce&& reduce) {
        Simplex best;
        Point nearest;
        double distance = Infinity;
        for (const auto& part : parts) {
            const Point point = reduce(part);
            if (Dot(point, point) >= distance) continue;
            distance = Dot(point, point);
            nearest = point;
            best = *this;
        }
        *this = best;
        return nearest;
    }
};

/// The shortest way from the first core to the second, zero if they meet. May stop early with a longer one once it is
/// certain that the gap is wider than `enough`.
Point Gap(const ConvexShape& a, const ConvexShape& b, const Point& fromAToB, double enough = Infinity) {
    const auto difference = [&](const Point& direction) {
        return fromAToB + Farthest(b, -direction) - Farthest(a, direction);
    };
    Simplex simplex;
    Point gap = difference(fromAToB);
    simplex.Set({gap});
    for (int i = 0; i < 64; ++i) {
        const double square = Dot(gap, gap);
        if (square <= SamePlace * SamePlace) return {};
        const Point next = difference(gap);
        const double reach = Dot(gap, next);
        if (reach > 0 && reach * reach > enough * enough * square) return gap;
        if (square - reach <= 1e-10 * square || simplex.Has(next)) return gap;
        simplex.Corners[simplex.Count++] = next;
        const Point shorter = simplex.Reduce();
        if (Dot(shorter, shorter) >= square) return gap;  // as near as the numbers allow
        gap = shorter;
    }
    return gap;
}

}  // namespace

Bounds ConvexShape::WorldBounds() const {
    const auto size = [](float x, float y, float z) { return std::abs(x) + std::abs(y) + std::abs(z); };
    Bounds bounds{Center,
                  {size(Axes[0].X, Axes[1].X, Axes[2].X), size(Axes[0].Y, Axes[1].Y, Axes[2].Y),
                   size(Axes[0].Z, Axes[1].Z, Axes[2].Z)}};
    if (!Points.empty()) {
        const auto place = [&](Vector3 p) { return Center + Axes[0] * p.X + Axes[1] * p.Y + Axes[2] * p.Z; };
        bounds = {place(Points[0]), {}};
        for (const Vector3& point : Points) bounds.Encapsulate(place(point));
    }
    bounds.Extents += Vector3{Radius, Radius, Radius};
    return bounds;
}

bool Touch(const ConvexShape& a, const ConvexShape& b) {
    const double enough = static_cast<double>(a.Radius) + b.Radius + TouchDistance;
    return Length(Gap(a, b, Point(b.Center) - a.Center, enough)) <= enough;
}

Vector3 ClosestPoint(const ConvexShape& shape, Vector3 point) {
    const Point gap = Gap(shape, {.Center = point}, Point(point) - shape.Center);
    const double distance = Length(gap);
    if (distance <= shape.Radius) return point;
    return static_cast<Vector3>(Point(point) - gap * ((distance - shape.Radius) / distance));
}

namespace {

/// Goes forward by as much as the gap surely allows, until the shapes touch.
std::optional<double> Advance(const ConvexShape& moving, const Point& way, const ConvexShape& other) {
    const double radii = static_cast<double>(moving.Radius) + other.Radius;
    const Point start = Point(other.Center) - moving.Center;
    double t = 0;
    for (int i = 0; i < 64; ++i) {
        const Point gap = Gap(moving, other, start - way * t);
        const double width = Length(gap), distance = width - radii;
        if (distance <= TouchDistance) return t;
        const double closing = Dot(way, gap) / width;
        if (closing * (1 - t) < distance - TouchDistance) return {};
        t = std::min(1.0, t + (distance - TouchDistance / 2) / closing);
    }
    return t;
}

/// The box as a cube from -1 to 1, and the ray in its measure.
std::optional<double> RaycastBox(const ConvexShape& box, const Point& origin, const Point& direction) {
    double enter = -Infinity, leave = Infinity;
    for (const Point axis : box.Axes) {
        const double size = Dot(axis, axis);
        const double from = Dot(origin - box.Center, axis) / size, speed = Dot(direction, axis) / size;
        if (speed == 0) {
            if (std::abs(from) > 1) return {};
            continue;
        }
        const double first = (-1 - from) / speed, second = (1 - from) / speed;
        enter = std::max(enter, std::min(first, second));
        leave = std::min(leave, std::max(first, second));
    }
    return enter > 0 && enter <= leave ? std::optional(enter) : std::nullopt;
}

/// A sphere, or a capsule along its second axis.
std::optional<double> RaycastRound(const ConvexShape& shape, const Point& origin, const Point& direction) {
    const Point line = Point(shape.Axes[1]) * 2, start = origin - (Point(shape.Center) - shape.Axes[1]);
    const double lineSquare = Dot(line, line), along = Dot(line, direction), before = Dot(line, start);
    const double radiusSquare = static_cast<double>(shape.Radius) * shape.Radius;

    // Where on the line the ray meets the tube around it; beyond its ends it can only meet the round ends.
    double place = along > 0 ? 0 : lineSquare;
    if (const double a = lineSquare - along * along; a > 1e-9 * lineSquare) {
        const double b = lineSquare * Dot(direction, start) - before * along;
        const double c = lineSquare * (Dot(start, start) - radiusSquare) - before * before;
        if (b * b < a * c) return {};
        const double distance = (-b - std::sqrt(b * b - a * c)) / a;
        place = before + distance * along;
        if (place > 0 && place < lineSquare) return distance > 0 ? std::optional(distance) : std::nullopt;
    }
    const Point fromEnd = place <= 0 ? start : start - line;
    const double b = Dot(direction, fromEnd), root = b * b - Dot(fromEnd, fromEnd) + radiusSquare;
    if (root < 0) return {};
    const double distance = -b - std::sqrt(root);
    return distance > 0 ? std::optional(distance) : std::nullopt;
}

}  // namespace

std::optional<float> Sweep(const ConvexShape& moving, Vector3 way, const ConvexShape& other) {
    const std::optional<double> t = Advance(moving, way, other);
    return t ? std::optional(static_cast<float>(*t)) : std::nullopt;
}

std::optional<float> Raycast(const ConvexShape& shape, Vector3 origin, Vector3 direction, float length) {
    std::optional<double> distance;
    if (shape.Points.empty()) {
        distance = shape.Radius == 0 ? RaycastBox(shape, origin, direction) : RaycastRound(shape, origin, direction);
    } else if (const auto t = Advance({.Center = origin}, Point(direction) * length, shape); t && *t > 0) {
        distance = *t * length;
    }
    return distance && *distance <= length ? std::optional(static_cast<float>(*distance)) : std::nullopt;
}

}  // namespace engine::detail
