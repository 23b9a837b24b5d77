#pragma once

#include "game/economy/resources/ResourceData.h"
#include "game/entities/squad/SquadTypes.h"

// What the squad's units have of their own. The rest they share with the hero.

namespace game {

/// Distances are measured from the hero, speeds are m/s, turn speeds degrees/s.
struct GeneralSquadInfo {
    Ptr<SceneObject> DefaultUnitHolder;  // a unit of the crew, but for its looks
    Vector3 OverlapOffset;               // of the centre of a unit's searches, as seen from it
    float LootRadius = 0;
    float LootRotateSpeed = 0;  // how quickly a unit turns to what it hits, 1/s
    float MaxDistanceAwayFromPlayer = 0;
    float MaxDistanceAwayFromPlayerRaid = 0;  // 0: as at home
    /// Further away a unit doesn't look for enemies. 0: it always does, and attacks up to 10 m away.
    float MaxCombatDistanceFromPlayer = 50;
    float HeroRoom = 1;  // whoever of the crew is nearer to the hero stands in her way
    float MinTeleportApproachFromPoint = 0;
    float DelayBeforeRespawnSquadUnits = 0;
    int RecoveryValue = 0;
    Ptr<TaskData> StartLoopSpawnCageAfterTask;  // from then on rescue cages come again and again
    /// What a cage asks for: some of the first list, and for rarer units something of the second.
    std::vector<ResourceCapacity> DefaultResources;
    std::vector<ResourceCapacity> HighLevelResources;
    float SquadFindLootOverlapRadius = 0;
    float SquadRVOPriorityStepValue = 0;  // the first unit gives way to all others
    float SquadUnitAngleThreshold = 0;
    float AttackExitSmoothRotateSpeed = 0;
    float LootRotationDuration = 0;
    /// The more a unit has to turn on its way, the faster it does, up to the greatest speed at the greatest angle. 0
    /// leaves the turning to its path agent.
    float AIPathRotationSpeedMin = 0;
    float AIPathRotationSpeedMax = 0;
    float AIPathRotationAngleMax = 0;  // 0: 120 degrees
    float AIPathIdleRotationSpeed = 0;
    float AIPathDestinationUpdateSqr = 0;  // square of how far the target must move to be followed; 0: 0.1
    float AIPathSpeedRampFrom = 0;         // 0: 0.1 m/s
    float AIPathSpeedRampDuration = 0;     // 0: at full speed at once
    float DeathMainColliderRadius = 0;
    float DefaultMainColliderRadius = 0;
    DECLARE_REFLECTION(GeneralSquadInfo)
};

class GachaSquadInfo {
public:
    Ptr<ResourceData> GachaResourceData;  // calls give it, and units are improved with it

    /// None without an entry.
    Ptr<Sprite> ResolveRaceIcon(SquadUnitRace race) const;
    Ptr<Sprite> ResolveWeaponTypeIcon(WeaponVisualType weaponType) const;

private:
    std::vector<SpriteByRace> _raceIcons;
    std::vector<SpriteByWeaponType> _weaponTypeIcons;
    DECLARE_REFLECTION(GachaSquadInfo)
};

struct CombatSquadInfo {
    /// Of the reach of a long-range gun, from which a unit likes to shoot; short ones are used nearer to their whole
    /// reach.
    float RangeAttackDistanceCoeficient = 0;
    float MeleeAttackDistanceCoeficient = 0;
    float StandUpDelayAfterDeath = 0;
    float LayDownDelayAfterDeath = 0;
    float AttackRangeEnterTime = 0;  // 0 switches at once, here and below
    float AttackMeleeEnterTime = 0;
    float AttackRangeExitTime = 0;
    float AttackMeleeExitTime = 0;
    float DirectionAnimationSmoothingSpeed = 2;        // 1/s
    float DirectionAnimationVelocityThreshold = 0.1f;  // slower counts as standing
    DECLARE_REFLECTION(CombatSquadInfo)
};

class SquadsConfig final : public Asset {
public:
    GeneralSquadInfo General;
    GachaSquadInfo Gacha;
    CombatSquadInfo Combat;
    DECLARE_REFLECTION(SquadsConfig)
};

/// The look of unit cards. Every rarity has its entry; asking for one without throws.
struct SquadUIConfig {
    std::vector<::game::CardColorByRare> CardColorByRare;
    std::vector<::game::CardSpriteByRare> CardSpriteByRare;

    Color GetColorByRarity(SquadUnitRarity rarity) const;
    Ptr<Sprite> GetCardSpriteByRarity(SquadUnitRarity rarity) const;
    DECLARE_REFLECTION(SquadUIConfig)
};

}  // namespace game
