/*
 * Gathers the parameter names, clip names and layer numbers by which code addresses the animation
 * graphs. It holds constants only and has no state. The compiler can't compare them with the
 * graphs, so a change on one side has to be made on the other by hand.
 */
#pragma once

namespace game {

/// What the state graphs of hero and squad units (content/Animations/Hero/Graph.json) and the code must agree on.
struct CharacterAnimatorInfo {
    // The strings are what the graphs know; the C++ names are free and differ from them in a few
    // places. The groups matter too: a name has to be used as the kind of parameter that the graph
    // declares.
    struct Keys {
        // Flags
        static constexpr AnimatorId Motion = "Motion";
        static constexpr AnimatorId Loot = "Loot";
        static constexpr AnimatorId LootCrit = "LootCrit";
        static constexpr AnimatorId MeleeAttack = "MeleeAttack";
        static constexpr AnimatorId IsRangeEnterQuick = "IsRangeEnterQuick";
        // The graph calls it IsRightLegFront; search the graph for the string, not for this name.
        static constexpr AnimatorId MotionRightLegFront = "IsRightLegFront";
        // Numbers
        static constexpr AnimatorId MotionVelocity = "Velocity";
        static constexpr AnimatorId LootType = "LootType";
        static constexpr AnimatorId AttackType = "AttackType";
        static constexpr AnimatorId PistolShootType = "PistolShootType";
        static constexpr AnimatorId ShootHorizontal = "ShootHorizontal";
        static constexpr AnimatorId ShootVertical = "ShootVertical";
        static constexpr AnimatorId AnimationSetIndex = "AnimationSetIndex";
        // Triggers
        static constexpr AnimatorId MotionEnter = "MotionEnter";
        static constexpr AnimatorId MotionFastEnter = "MotionFastEnter";
        static constexpr AnimatorId ObstacleAhead = "ObstacleAhead";
        static constexpr AnimatorId Blocked = "Blocked";
        static constexpr AnimatorId ForceBack = "ForceBack";
        static constexpr AnimatorId LootFailed = "LootFailed";
        static constexpr AnimatorId AttackEnter = "AttackEnter";
        // A trigger, not to be mixed up with the flag MeleeAttack above.
        static constexpr AnimatorId MeleeAttackEnter = "MeleeAttackEnter";
        static constexpr AnimatorId RangeAttackEnter = "RangeAttackEnter";
        static constexpr AnimatorId Shoot = "Shoot";
        static constexpr AnimatorId Reload = "Reload";
        static constexpr AnimatorId RangeWeaponTakeOut = "RangeWeaponTakeOut";
        static constexpr AnimatorId RangeWeaponPutDown = "RangeWeaponPutDown";
        // Another name that differs from its string: the graph speaks of a weapon, not of a
        // pistol.
        static constexpr AnimatorId PistolPickUpScene = "WeaponPickUpScene";
        static constexpr AnimatorId Damaged = "Damaged";
        static constexpr AnimatorId Dead = "Dead";
        // Belongs with StandFromWrithing, as DefenceIdle does with StandFromDefenceIdle:
        // AnimationCharacterView sets the first to lie down and the second to get up.
        static constexpr AnimatorId Writhing = "Writhing";
        static constexpr AnimatorId StandFromWrithing = "StandFromWrithing";
        static constexpr AnimatorId DefenceIdle = "DefenceIdle";
        static constexpr AnimatorId StandFromDefenceIdle = "StandFromDefenceIdle";
        static constexpr AnimatorId Speak = "Speak";
        static constexpr AnimatorId SquadCall = "SquadCall";
    };
    /// Of the second graph, for units that are presented (content/Animations/GachaLook/Graph.json).
    struct SquadGacha {
        static constexpr AnimatorId PoseAnim = "PoseAnim";
        static constexpr AnimatorId FlyOutAnim = "FlyOutAnim";
        // Clip names lack the ending in the graph: FlyOut and Pose. They aren't interchangeable
        // with FlyOutAnim and PoseAnim.
        static constexpr AnimatorId FlyOutClip = "FlyOut";
        static constexpr AnimatorId PoseClip = "Pose";
    };
    /// 0 is the whole body.
    struct Layers {
        // The numbers are positions, so adding or moving a layer in the graph before one of these
        // shifts what it refers to.
        static constexpr int Attack = 1;
        static constexpr int WeaponHandle = 2;
        // A layer number, unlike the trigger Keys::Damaged of the same name.
        static constexpr int Damaged = 3;
    };
};

}  // namespace game
