/*
 * Registers the operations by name for the clips, and holds the one of them that checks something
 * before it passes its event on.
 */
#include "game/entities/character/views/AnimationEventsCharacterView.h"

#include "game/loot/LootableController.h"

namespace game {

DEFINE_REFLECTION(AnimationEventsCharacterView, NoBase)
REGISTER_TYPE(AnimationEventsCharacterView);
// An operation has to stand in one of these lists under the name that the clips use, so renaming
// one means changing the clips as well.
CALLABLE(AnimationEventsCharacterView, Step, LeftLegFront, RightLegFront, ActivateLoot, Loot, LootHitOver);
CALLABLE(AnimationEventsCharacterView, DeactivateLoot, LootAnimEnd, StartCritLoot, CritLoot, CritLootEndAnim);
CALLABLE(AnimationEventsCharacterView, LootFailedHit, LootFailedOver, SetShootState, RangeWeaponAmmoThrow);
CALLABLE(AnimationEventsCharacterView, RangeWeaponAmmoSet, OnRangeWeaponSlide, ReloadEnd, MeleeAttackHitStart);
CALLABLE(AnimationEventsCharacterView, MeleeAttackHitEnd, MeleeAttackAnimEnd, DamagedAnimationEnd);

// Without a target, or with a destroyed one, the event is dropped. LootFailedOver has no such
// check, so the end of the failed swing is still told.
void AnimationEventsCharacterView::LootFailedHit() {
    // Somebody else may have broken it since the swing began.
    if (Model->Lootable && !Model->Lootable->IsDestroyed()) Model->CallLootFailedHitEvent();
}

}  // namespace game
