#pragma once

namespace game {

struct CharacterPathPredictor;

/// Where units with guns stand around an enemy.
struct SquadStandoff {
    /// A unit's own place on the arc: none stands in another's line.
    struct Offset {
        float Angle = 0;   // degrees
        float Radius = 0;  // metres
    };

    /// Short guns are used from about their whole reach, long ones from a share of it.
    static float OptimalDistance(float reach, float shareOfLongReach);
    /// By the unit's number in the squad: the middle first, then both sides in turn. Every five begin another row.
    static Offset OffsetOf(int slot, float optimalDistance);

    Vector3 Unit;
    Vector3 Enemy;
    Vector3 Hero;
    Vector3 Fallback = -Vector3::Forward;  // away from an enemy on whom the unit stands
    float Distance = 1;                    // that it likes
    float HeroRoom = 1;
    const CharacterPathPredictor& Sight;

    // Not too far from the hero, where one can stand and hit the enemy; none if there is no such place.

    /// On the hero's side of the enemy.
    std::optional<Vector3> Advance(Offset offset) const;
    /// Straight away from it, when it came too close.
    std::optional<Vector3> StepBack() const;
    /// Whether the enemy can be hit from there.
    bool IsInSight(Vector3 place) const;
    /// No river or hedge lies between that place and the hero.
    bool IsWithHero(Vector3 place) const;

private:
    std::optional<Vector3> NearestGood(Vector3 direction, float distance) const;
    Vector3 NearHero(Vector3 place) const;
};

}  // namespace game
