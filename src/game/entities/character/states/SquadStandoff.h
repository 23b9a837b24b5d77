#pragma once

namespace game {

/// Where units with guns stand around an enemy. All places lie at the height of the unit.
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

    /// On the hero's side of the enemy, where one can stand.
    Vector3 Advance(Offset offset) const;
    /// The same, but rather towards the hero.
    Vector3 Regroup(Offset offset) const;
    /// Away from an enemy that came that much too close.
    Vector3 StepBack(float tooClose) const;
    /// The place, or the nearest one to it that isn't too far from the hero.
    Vector3 NearHero(Vector3 place) const;
};

}  // namespace game
