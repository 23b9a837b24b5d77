/*
 * Describes the squad's config to reflection and answers look-ups in its lists of looks. The
 * look-ups share one linear search, Find, but differ in what a gap means: a race or weapon type
 * without an entry gives a null icon, while a rarity without one goes through At and throws. A new
 * rarity therefore needs its colour and its sprite in the lists before a card of it is drawn.
 */
#include "game/entities/squad/SquadsConfig.h"

#include "game/tasks/TaskData.h"

namespace game {

DEFINE_REFLECTION(CardColorByRare, NoBase, Color, Rarity)
DEFINE_REFLECTION(CardSpriteByRare, NoBase, Sprite, Rarity)
DEFINE_REFLECTION(SpriteByRace, NoBase, Race, Sprite)
DEFINE_REFLECTION(SpriteByWeaponType, NoBase, WeaponType, Sprite)
DEFINE_REFLECTION(GeneralSquadInfo, NoBase, DefaultUnitHolder, OverlapOffset, LootRadius, LootRotateSpeed,
                  MaxDistanceAwayFromPlayer, MaxDistanceAwayFromPlayerRaid, MaxCombatDistanceFromPlayer, HeroRoom,
                  MinTeleportApproachFromPoint, DelayBeforeRespawnSquadUnits, RecoveryValue,
                  StartLoopSpawnCageAfterTask, DefaultResources, HighLevelResources, SquadFindLootOverlapRadius,
                  SquadRVOPriorityStepValue, SquadUnitAngleThreshold, AttackExitSmoothRotateSpeed, LootRotationDuration,
                  AIPathRotationSpeedMin, AIPathRotationSpeedMax, AIPathRotationAngleMax, AIPathIdleRotationSpeed,
                  AIPathDestinationUpdateSqr, AIPathSpeedRampFrom, AIPathSpeedRampDuration, DeathMainColliderRadius,
                  DefaultMainColliderRadius)
DEFINE_REFLECTION(GachaSquadInfo, NoBase, GachaResourceData, _raceIcons, _weaponTypeIcons)
DEFINE_REFLECTION(CombatSquadInfo, NoBase, RangeAttackDistanceCoeficient, MeleeAttackDistanceCoeficient,
                  StandUpDelayAfterDeath, LayDownDelayAfterDeath, AttackRangeEnterTime, AttackMeleeEnterTime,
                  AttackRangeExitTime, AttackMeleeExitTime, DirectionAnimationSmoothingSpeed,
                  DirectionAnimationVelocityThreshold)
DEFINE_REFLECTION(SquadsConfig, NoBase, General, Gacha, Combat)
REGISTER_TYPE(SquadsConfig);
DEFINE_REFLECTION(SquadUIConfig, NoBase, CardColorByRare, CardSpriteByRare)

namespace {

/// The first entry of a kind. Null without one.
template <class Entry, class Kind>
const Entry* Find(const std::vector<Entry>& entries, Kind kind, Kind Entry::* kindOf) {
    const auto found = std::ranges::find(entries, kind, kindOf);
    // Points into the caller's vector, so it is valid only until that list changes.
    return found == entries.end() ? nullptr : &*found;
}

// For lists that must be complete. The result refers to the list's own entry; the getters below
// copy the colour or sprite out of it at once.
template <class Entry>
const Entry& At(const std::vector<Entry>& entries, SquadUnitRarity rarity) {
    if (const Entry* entry = Find(entries, rarity, &Entry::Rarity)) return *entry;
    // The message names the rarity, so that the gap can be found in the config.
    throw std::out_of_range("There is no card look for the rarity " + std::string(NameOf(rarity)));
}

}  // namespace

// Null can also mean that the entry is there but its sprite was left empty.
Ptr<Sprite> GachaSquadInfo::ResolveRaceIcon(SquadUnitRace race) const {
    const SpriteByRace* entry = Find(_raceIcons, race, &SpriteByRace::Race);
    return entry ? entry->Sprite : nullptr;
}
Ptr<Sprite> GachaSquadInfo::ResolveWeaponTypeIcon(WeaponVisualType weaponType) const {
    const SpriteByWeaponType* entry = Find(_weaponTypeIcons, weaponType, &SpriteByWeaponType::WeaponType);
    return entry ? entry->Sprite : nullptr;
}

// Inside the class CardColorByRare means the list, not the entry type of the same name. If the
// list holds only Common and Great, asking for Epic throws.
Color SquadUIConfig::GetColorByRarity(SquadUnitRarity rarity) const { return At(CardColorByRare, rarity).Color; }
Ptr<Sprite> SquadUIConfig::GetCardSpriteByRarity(SquadUnitRarity rarity) const {
    return At(CardSpriteByRare, rarity).Sprite;
}

}  // namespace game
