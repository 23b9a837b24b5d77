#include "engine/navigation/Avoidance.h"

// Each neighbour forbids the velocities that lead to a collision. Those with the same position and a reciprocal share
// leave a half of the plane of velocities ("optimal reciprocal collision avoidance", van den Berg et al., 2011); the
// best velocity in the common part of all halves is a small linear program, solved one border at a time.

namespace engine::detail {

namespace {

/// Allows the velocities to the left of a line.
struct Border {
    Vector2 Point;
    Vector2 Direction;

    /// How far a velocity lies on the wrong side; negative on the right one.
    float Violation(Vector2 velocity) const;
};

float Cross(Vector2 a, Vector2 b) { return a.X * b.Y - a.Y * b.X; }
Vector2 LeftOf(Vector2 direction) { return {-direction.Y, direction.X}; }
Vector2 RightOf(Vector2 direction) { return {direction.Y, -direction.X}; }

float Border::Violation(Vector2 velocity) const { return Cross(Direction, Point - velocity); }

struct Borders {
    std::array<Border, MostNeighbours> All;
    size_t Count = 0;
    void Add(const Border& border) { All[Count++] = border; }
};

/// Nearest to a wish, or farthest along a direction.
struct Goal {
    Vector2 Wish;
    bool IsDirection = false;
};

/// Seconds until two touch who keep such a difference of velocities.
float TimeToTouch(Vector2 way, Vector2 velocity, float reach) {
    const float closing = Dot(way, velocity);
    const float square = velocity.SqrLength();
    const float inside = closing * closing - square * (way.SqrLength() - reach * reach);
    if (closing <= 0 || inside <= 0) return std::numeric_limits<float>::infinity();
    return (closing - std::sqrt(inside)) / square;
}

std::optional<Border> Against(const Walker& walker, Vector2 wish, float foresight, const Neighbour& neighbour) {
    const Walker& other = neighbour.Body;
    const Vector2 way = other.Position - walker.Position;
    const Vector2 velocity = walker.Velocity - other.Velocity;
    const float reach = walker.Radius + other.Radius;
    if (way.SqrLength() <= reach * reach) {
        constexpr float TimeToPart = 0.2f;
        const Vector2 apart = velocity - way / TimeToPart;
        const Vector2 outwards = apart.SqrLength() > 1e-8f ? apart / apart.Length() : Vector2{1, 0};
        const Vector2 change = outwards * (reach / TimeToPart) - apart;
        return Border{.Point = walker.Velocity + change * neighbour.Share, .Direction = RightOf(outwards)};
    }
    if (TimeToTouch(way, wish - other.Velocity, reach) > foresight) return {};
    // Seen from the walker, the forbidden velocities fill a cone towards the other one. It leaves at the nearer side;
    // head-on, both choose their own right.
    const float side = neighbour.OpenSide != 0 ? neighbour.OpenSide : Cross(way, velocity) > 0 ? 1.f : -1.f;
    const float length = std::sqrt(way.SqrLength() - reach * reach);
    const Vector2 edge = (way * length + LeftOf(way) * (side * reach)) / way.SqrLength();
    const Vector2 change = edge * Dot(velocity, edge) - velocity;
    return Border{.Point = walker.Velocity + change * neighbour.Share, .Direction = edge * side};
}

/// The best velocity on the border's line itself that the borders before it allow.
bool FindOnBorder(const Borders& borders, size_t index, float maxSpeed, const Goal& goal, Vector2& result) {
    const Border& border = borders.All[index];
    const float along = Dot(border.Point, border.Direction);
    const float inside = along * along + maxSpeed * maxSpeed - border.Point.SqrLength();
    if (inside < 0) return false;
    float first = -along - std::sqrt(inside);
    float last = -along + std::sqrt(inside);
    for (size_t i = 0; i < index; ++i) {
        const Border& other = borders.All[i];
        const float turn = Cross(border.Direction, other.Direction);
        const float distance = Cross(other.Direction, border.Point - other.Point);
        if (std::abs(turn) <= 1e-5f) {
            if (distance < 0) return false;
            continue;
        }
        if (turn > 0) {
            last = std::min(last, distance / turn);
        } else {
            first = std::max(first, distance / turn);
        }
        if (first > last) return false;
    }
    const float best = goal.IsDirection ? (Dot(goal.Wish, border.Direction) > 0 ? last : first)
                                        : std::clamp(Dot(border.Direction, goal.Wish - border.Point), first, last);
    result = border.Point + border.Direction * best;
    return true;
}

/// Index of the first border that can't be kept, or their number.
size_t Find(const Borders& borders, float maxSpeed, const Goal& goal, Vector2& result) {
    const float length = goal.Wish.Length();
    result = goal.IsDirection ? goal.Wish * maxSpeed : length > maxSpeed ? goal.Wish * (maxSpeed / length) : goal.Wish;
    for (size_t i = 0; i < borders.Count; ++i) {
        if (borders.All[i].Violation(result) <= 0) continue;
        const Vector2 before = result;
        if (!FindOnBorder(borders, i, maxSpeed, goal, result)) {
            result = before;
            return i;
        }
    }
    return borders.Count;
}

/// From the first border that failed on, makes the worst violation as small as it can be.
void FindLeastWrong(const Borders& borders, size_t failed, float maxSpeed, Vector2& result) {
    float worst = 0;
    for (size_t i = failed; i < borders.Count; ++i) {
        const Border& border = borders.All[i];
        if (border.Violation(result) <= worst) continue;
        Borders equal;  // lines on which this border and an earlier one are violated alike
        for (size_t j = 0; j < i; ++j) {
            const Border& other = borders.All[j];
            const float turn = Cross(border.Direction, other.Direction);
            if (std::abs(turn) <= 1e-5f) {
                if (Dot(border.Direction, other.Direction) > 0) continue;
                equal.Add({(border.Point + other.Point) / 2, (other.Direction - border.Direction).Normalized()});
            } else {
                const float distance = Cross(other.Direction, border.Point - other.Point);
                equal.Add({border.Point + border.Direction * (distance / turn),
                           (other.Direction - border.Direction).Normalized()});
            }
        }
        const Vector2 before = result;
        const Goal awayFromIt{.Wish = LeftOf(border.Direction), .IsDirection = true};
        if (Find(equal, maxSpeed, awayFromIt, result) < equal.Count) result = before;
        worst = border.Violation(result);
    }
}

}  // namespace

Vector2 SteerRound(const Walker& walker, Vector2 wish, float maxSpeed, float foresight,
                   std::span<const Neighbour> neighbours) {
    Borders borders;
    for (const Neighbour& neighbour : neighbours.first(std::min(neighbours.size(), MostNeighbours))) {
        if (const auto border = Against(walker, wish, foresight, neighbour)) borders.Add(*border);
    }
    Vector2 result;
    const size_t kept = Find(borders, maxSpeed, {.Wish = wish}, result);
    if (kept < borders.Count) FindLeastWrong(borders, kept, maxSpeed, result);
    return result;
}

}  // namespace engine::detail
