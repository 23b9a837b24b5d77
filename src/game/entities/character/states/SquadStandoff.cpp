#include "game/entities/character/states/SquadStandoff.h"

#include "engine/navigation/Navigation.h"

#include <numbers>

namespace game {

namespace {

constexpr float NoHeading = 1e-4f;  // squared length

Vector3 Flat(Vector3 way) { return {way.X, 0, way.Z}; }

Vector3 FirstHeading(Vector3 way, Vector3 orElse) {
    if (Flat(way).SqrLength() > NoHeading) return Flat(way).Normalized();
    if (Flat(orElse).SqrLength() > NoHeading) return Flat(orElse).Normalized();
    return -Vector3::Forward;
}

bool IsWalkable(Vector3 place) {
    constexpr float Near = 0.5f;
    const Navigation* navigation = Navigation::Current();
    if (!navigation || !navigation->IsActive()) return true;
    const std::optional<Vector3> walkable = navigation->NearestWalkable(place);
    return walkable && Distance(*walkable, place) < Near;
}

/// The first place at that distance where one can stand, turned as little as possible.
Vector3 FirstWalkable(Vector3 from, Vector3 direction, float distance, std::span<const float> turns) {
    for (const float turn : turns) {
        const Vector3 place = from + RotateAboutUp(direction, turn) * distance;
        if (IsWalkable(place)) return place;
    }
    return from + direction * distance;
}

}  // namespace

float SquadStandoff::OptimalDistance(float reach, float shareOfLongReach) {
    constexpr float LongReach = 10;
    constexpr float Shortest = 0.1f;
    return std::max(Shortest, reach * Lerp(1, shareOfLongReach, Clamp01(reach / LongReach)));
}

SquadStandoff::Offset SquadStandoff::OffsetOf(int slot, float optimalDistance) {
    constexpr int Row = 5;
    constexpr float Sides[Row] = {0, -1, 1, -2, 2};
    constexpr float Radii[Row] = {0, -0.08f, 0.08f, -0.16f, 0.16f};
    constexpr float SmallestStep = 12;
    constexpr float WidestAngle = 48;
    constexpr float Apart = 0.65f;
    constexpr float BetweenRows = 0.15f;
    constexpr float FarthestRow = 0.4f;
    slot = std::max(slot, 0);
    const float step =
        2 * std::asin(Clamp01(Apart / 2 / std::max(optimalDistance, 0.05f))) * 180 / std::numbers::pi_v<float>;
    const auto place = static_cast<size_t>(slot % Row);
    const float rows = BetweenRows * static_cast<float>(slot / Row);
    return {.Angle = Clamp(std::max(SmallestStep, step) * Sides[place], -WidestAngle, WidestAngle),
            .Radius = Clamp(rows + Radii[place], -FarthestRow, FarthestRow)};
}

Vector3 SquadStandoff::Advance(Offset offset) const {
    constexpr float Turns[] = {0, 22, -22, 45, -45, 70, -70};
    const Vector3 enemy{Enemy.X, Unit.Y, Enemy.Z};
    const Vector3 away = FirstHeading(Hero - Enemy, Fallback);
    const Vector3 place = FirstWalkable(enemy, away, Distance, Turns);
    return enemy +
           RotateAboutUp((place - enemy).Normalized(), offset.Angle) * std::max(0.05f, Distance + offset.Radius);
}

Vector3 SquadStandoff::Regroup(Offset offset) const {
    constexpr float Pull = 0.85f;
    const Vector3 enemy{Enemy.X, Unit.Y, Enemy.Z};
    const Vector3 way = Advance(offset) - enemy;
    const Vector3 toHero = Flat(Hero - Enemy);
    if (way.SqrLength() <= NoHeading || toHero.SqrLength() <= NoHeading) return enemy + way;
    return enemy + SlerpDirection(way.Normalized(), toHero.Normalized(), Pull).Normalized() * way.Length();
}

Vector3 SquadStandoff::StepBack(float tooClose) const {
    constexpr float Turns[] = {0, 35, -35, 70, -70};
    constexpr float Overdrive = 3;  // it needn't stop again at once
    return FirstWalkable(Unit, FirstHeading(Unit - Enemy, Fallback), std::max(0.05f, Overdrive * tooClose), Turns);
}

Vector3 SquadStandoff::NearHero(Vector3 place) const {
    constexpr float Radius = 3.4f;  // her crew's places, and a little more
    constexpr float MostExtra = 2.5f;
    const float extra = std::min(std::abs(HorizontalDistance(Hero, Enemy) - Distance), MostExtra);
    const Vector3 hero{Hero.X, Unit.Y, Hero.Z};
    const Vector3 way = Flat(place - Hero);
    if (way.Length() <= Radius + extra) return {place.X, Unit.Y, place.Z};
    return hero + way.Normalized() * (Radius + extra);
}

}  // namespace game
