/*
 * Spreads those who ask evenly over a ring around a center. An asker's angle follows from its
 * place in a list and the list's length, so points shift as others come and go, and as the first
 * one moves.
 */
#include "game/loot/LootPointDistributor.h"

#include "engine/navigation/Navigation.h"

#include <numbers>

namespace game {

Vector3 LootPointDistributor::GetPosition(const Ref<Transform>& asker) {
    constexpr float SnapRadius = 1.5f;
    // After these two steps the list has at least one entry, which front() and the division below
    // need.
    std::erase_if(_askers, [](const Ref<Transform>& other) { return !other; });
    if (std::ranges::find(_askers, asker) == _askers.end()) _askers.push_back(asker);
    const auto place = static_cast<float>(std::ranges::find(_askers, asker) - _askers.begin());

    const Vector3 center = _center->Position();
    const Vector3 toFirst = _askers.front()->Position() - center;
    const bool hasSide = toFirst.X * toFirst.X + toFirst.Z * toFirst.Z > 0.0001f;
    const float begin = hasSide ? std::atan2(toFirst.Z, toFirst.X) : 0;
    // With four askers the third has place 2 and stands half a turn from the first.
    const float angle = begin + place * 2 * std::numbers::pi_v<float> / static_cast<float>(_askers.size());
    const Vector3 point = center + Vector3(std::cos(angle), 0, std::sin(angle)) * _radius;

    const Navigation* navigation = Navigation::Current();
    if (!navigation || !navigation->IsActive()) return point;
    const std::optional<Vector3> walkable = navigation->NearestWalkable(point, Closeness::FromAbove);
    // A walkable spot too far from the point is refused in favour of the center.
    return walkable && Distance(*walkable, point) <= SnapRadius ? *walkable : center;
}

void LootPointDistributor::Release(const Ref<Transform>& asker) { std::erase(_askers, asker); }

}  // namespace game
