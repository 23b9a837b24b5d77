/*
 * Finds places from which a unit with a gun can fight. Advance() and StepBack() choose a direction
 * from the enemy, and NearestGood() tries it and four turns of it. Each candidate is drawn towards
 * the hero, put on walkable ground and tested for room, sight and a way to her.
 */
#include "game/entities/character/states/SquadStandoff.h"

#include "engine/navigation/Navigation.h"
#include "game/entities/character/views/PathPredictorCharacterView.h"

#include <numbers>

namespace game {

namespace {

// Equals 0.01 in length; anything shorter gives no usable direction.
constexpr float NoHeading = 1e-4f;  // squared length

Vector3 Flat(Vector3 way) { return {way.X, 0, way.Z}; }

// Falls from one direction to the next, so the result has length 1 even if the unit stands on the
// enemy.
Vector3 FirstHeading(Vector3 way, Vector3 orElse) {
    if (Flat(way).SqrLength() > NoHeading) return Flat(way).Normalized();
    if (Flat(orElse).SqrLength() > NoHeading) return Flat(orElse).Normalized();
    return -Vector3::Forward;
}

std::optional<Vector3> Foothold(Vector3 place) {
    constexpr float Near = 0.5f;
    const Navigation* navigation = Navigation::Current();
    if (!navigation || !navigation->IsActive()) return place;
    const std::optional<Vector3> walkable = navigation->NearestWalkable(place);
    // Ground half a metre off or farther is refused, as it would be another place than the one
    // asked for.
    return walkable && Distance(*walkable, place) < Near ? walkable : std::nullopt;
}

}  // namespace

float SquadStandoff::OptimalDistance(float reach, float shareOfLongReach) {
    constexpr float LongReach = 10;
    constexpr float Shortest = 0.1f;
    // With a share of 0.6, a reach of 5 gives 5 * 0.8 = 4 and a reach of 20 gives 12. A reach of 0
    // ends at 0.1.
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
    // The angle at which neighbours stand 0.65 apart on the arc. At distance 4 it is about 9.3
    // degrees, so 12 is used; at distance 1 it is about 38, and slot 3 would get -76 but is held
    // at -48.
    const float step =
        2 * std::asin(Clamp01(Apart / 2 / std::max(optimalDistance, 0.05f))) * 180 / std::numbers::pi_v<float>;
    const auto place = static_cast<size_t>(slot % Row);
    const float rows = BetweenRows * static_cast<float>(slot / Row);
    // Slot 8 is the fourth place of the second row: at distance 4 it gets -24 degrees and 0.15 -
    // 0.16 = -0.01.
    return {.Angle = Clamp(std::max(SmallestStep, step) * Sides[place], -WidestAngle, WidestAngle),
            .Radius = Clamp(rows + Radii[place], -FarthestRow, FarthestRow)};
}

bool SquadStandoff::IsInSight(Vector3 place) const {
    return PathPredictorCharacterView::IsInSight(Sight, place, Enemy);
}

bool SquadStandoff::IsWithHero(Vector3 place) const {
    return !PathPredictorCharacterView::AreDivided(Sight, Hero, place);
}

std::optional<Vector3> SquadStandoff::NearestGood(Vector3 direction, float distance) const {
    constexpr float Turns[] = {0, 30, -30, 60, -60};  // between the places of others
    constexpr float Clear = 1.2f;                     // of her room: who fights there mustn't hide her
    std::optional<Vector3> nearest;
    for (const float turn : Turns) {
        const std::optional<Vector3> place = Foothold(NearHero(Enemy + RotateAboutUp(direction, turn) * distance));
        if (!place || HorizontalDistance(*place, Hero) < Clear * HeroRoom) continue;
        if (!IsInSight(*place) || !IsWithHero(*place)) continue;
        // On a tie the earlier turn stays, so the wanted direction wins.
        if (!nearest || HorizontalDistance(*place, Unit) < HorizontalDistance(*nearest, Unit)) nearest = place;
    }
    return nearest;
}

std::optional<Vector3> SquadStandoff::Advance(Offset offset) const {
    const Vector3 toHero = FirstHeading(Hero - Enemy, Fallback);
    // A distance of 0.1 with a radius of -0.16 would lie behind the enemy; the lower limit
    // prevents that.
    return NearestGood(RotateAboutUp(toHero, offset.Angle), std::max(0.05f, Distance + offset.Radius));
}

std::optional<Vector3> SquadStandoff::StepBack() const {
    return NearestGood(FirstHeading(Unit - Enemy, Fallback), Distance);
}

Vector3 SquadStandoff::NearHero(Vector3 place) const {
    constexpr float Radius = 3.4f;  // her crew's places, and a little more
    constexpr float MostExtra = 2.5f;
    // Allows more room when the hero is nearer or farther than the liked distance: at 6 from the
    // enemy with a liked 4 the limit is 3.4 + 2 = 5.4, and it can't pass 5.9.
    const float extra = std::min(std::abs(HorizontalDistance(Hero, Enemy) - Distance), MostExtra);
    const Vector3 hero{Hero.X, Unit.Y, Hero.Z};
    const Vector3 way = Flat(place - Hero);
    // A place on the hero herself returns here, so the normalizing below gets no zero vector.
    if (way.Length() <= Radius + extra) return {place.X, Unit.Y, place.Z};
    return hero + way.Normalized() * (Radius + extra);
}

}  // namespace game
