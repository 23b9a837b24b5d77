/*
 * Leads walkers along a list of points that is walked from the highest index down to 0, the point
 * next to the target. Initialize has to run first, because the later steps read each point's
 * rotation to tell ahead from behind and left from right. A walker asks once for a start point and
 * then passes the index it got back in, which yields the point one lower until index 0 is done. No
 * walker's progress is kept here, so one path can serve many of them.
 */
#include "game/entities/enemies/spawning/EnemyPath.h"

namespace game {

DEFINE_REFLECTION(EnemyPath, NoBase, Points)

namespace {
constexpr float PathWidth = 1.5f;  // to either side

void LogMissing(std::string_view where, int index) {
    Log::Error(Format("[Path] {0}: null Transform at index {1}. Fix the Points list on this path.", where, index));
}
}  // namespace

// Goes from index 0 upward, so each point is turned to the one before it in the list and the first
// to the target. A null point is skipped without changing next, so the point behind the gap looks
// across it to the last one present.
void EnemyPath::Initialize(const Ref<Transform>& target) {
    Ref<Transform> next = target;
    for (const Ref<Transform>& point : Points) {
        if (!point) continue;
        const Vector3 way = next ? next->Position() - point->Position() : Vector3::Zero;
        // Two points in the same place give no direction, so such a point keeps the rotation it
        // had. The same goes for the first point when there is no target.
        if (way.SqrLength() > 1e-10f) point->SetRotation(LookRotation(way));
        next = point;
    }
}

int EnemyPath::GetNearestPoint(Vector3 position) const {
    if (Points.empty()) {
        Log::Error("[Path] GetNearestPoint: path has no points assigned.");
        return -1;
    }
    constexpr float Far = std::numeric_limits<float>::max();
    int nearest = -1;
    int second = -1;
    float nearestDistance = Far;
    float secondDistance = Far;
    for (int i = 0; i < static_cast<int>(Points.size()); ++i) {
        const Ref<Transform>& point = Points[static_cast<size_t>(i)];
        if (!point) {
            LogMissing("GetNearestPoint", i);
            continue;
        }
        const float distance = Distance(point->Position(), position);
        // A new nearest point pushes the old one down to second. With distances 5, 2 and 3 for the
        // indexes 0, 1 and 2, nearest ends as 1 and second as 2, and the result is the lower
        // index, 1.
        if (distance < nearestDistance) {
            second = std::exchange(nearest, i);
            secondDistance = std::exchange(nearestDistance, distance);
        } else if (distance < secondDistance) {
            second = i;
            secondDistance = distance;
        }
    }
    if (nearest < 0) Log::Error("[Path] GetNearestPoint: all points are null.");
    return second < 0 ? nearest : std::min(nearest, second);
}

float EnemyPath::GetNearestPointDistance(Vector3 position) const {
    const int nearest = GetNearestPoint(position);
    // Measures to the point that GetNearestPoint picks, which may be the second nearest. Infinity
    // makes a path without usable points lose every comparison by distance.
    return nearest < 0 ? std::numeric_limits<float>::infinity()
                       : Distance(Points[static_cast<size_t>(nearest)]->Position(), position);
}

Vector3 EnemyPath::GetSpreadPosition(const Transform& point, Vector3 position) const {
    // A position exactly on the middle line counts as right. The offset is drawn anew at each
    // call, between 0 and PathWidth.
    const float side = point.ToLocalPoint(position).X >= 0 ? 1.f : -1.f;
    return point.Position() + point.Right() * (side * Random::Shared().Range(0.f, PathWidth));
}

std::optional<EnemyPath::Step> EnemyPath::GetStartPoint(Vector3 position) const {
    int index = GetNearestPoint(position);
    if (index < 0) return {};
    // Who has passed a point goes to the next one.
    while (index > 0 && Points[static_cast<size_t>(index)] &&
           Points[static_cast<size_t>(index)]->ToLocalPoint(position).Z > 0) {
        --index;
    }
    const Ref<Transform>& point = Points[static_cast<size_t>(index)];
    if (point) return Step{GetSpreadPosition(*point, position), index};
    LogMissing("GetStartPoint", index);
    return {};
}

std::optional<EnemyPath::Step> EnemyPath::GetNextPathPoint(int previousIndex, Vector3 position) const {
    // The index must come from a Step of this same path, as only the lower end is checked: 1 leads
    // to 0, and 0 ends the path.
    const int next = previousIndex - 1;
    if (next < 0) return {};
    const Ref<Transform>& point = Points[static_cast<size_t>(next)];
    if (point) return Step{GetSpreadPosition(*point, position), next};
    LogMissing("TryGetNextPathPoint", next);
    return {};
}

}  // namespace game
