/*
 * Forwards clip events to the model and keeps no state of its own, so whoever wants to react
 * subscribes to the model and needn't know the animator. The timing lies wholly in the clips.
 * SetShootState only ever passes true; the shooting state isn't ended from here.
 */
#pragma once

#include "game/entities/character/model/CharacterView.h"

namespace game {

/// Beside the figure's animator: turns the events of its clips into those of the model. The names of the operations are
/// written in the clips.
class AnimationEventsCharacterView : public CharacterView {
public:
    // Virtual, unlike the others, so a subclass can treat steps differently.
    virtual void Step() { Model->CallStepEvent(); }
    void LeftLegFront() { Model->CallLeftLegFrontEvent(); }
    void RightLegFront() { Model->CallRightLegFrontEvent(); }

    // The tool
    void ActivateLoot() { Model->CallActivateLootEvent(); }
    void Loot() { Model->CallLootEvent(); }
    void LootHitOver() { Model->CallLootHitOverEvent(); }
    void DeactivateLoot() { Model->CallDeactivateLootEvent(); }
    void LootAnimEnd() { Model->CallLootAnimEnd(); }
    // The model calls this a critical hit, not critical loot; look for that name when following
    // the event.
    void StartCritLoot() { Model->CallStartCritHitEvent(); }
    void CritLoot() { Model->CallCritLootEvent(); }
    // The end of the critical clip reaches the model as a reset, not as an event of its own end.
    void CritLootEndAnim() { Model->CallResetCritEvent(); }
    // The only one with a condition: it depends on the model's current Lootable.
    void LootFailedHit();
    void LootFailedOver() { Model->CallLootFailedOverEvent(); }

    // Weapons
    void SetShootState() { Model->CallChangeShootingState(true); }
    void RangeWeaponAmmoThrow() { Model->CallOnAmmoThrowEvent(); }
    void RangeWeaponAmmoSet() { Model->CallOnAmmoSetEvent(); }
    void OnRangeWeaponSlide() { Model->CallSlideUseEvent(); }
    void ReloadEnd() { Model->CallReloadAnimationEnd(); }
    void MeleeAttackHitStart() { Model->CallMeleeAttackHitStart(); }
    void MeleeAttackHitEnd() { Model->CallMeleeAttackHitEnd(); }
    void MeleeAttackAnimEnd() { Model->CallMeleeAttackAnimEndEvent(); }
    void DamagedAnimationEnd() { Model->CallDamagedOver(); }

    DECLARE_REFLECTION(AnimationEventsCharacterView)
};

}  // namespace game
