/*
 * Deals an enemy's melee damage at the moment the model reports the start of the hit, and not when
 * the swing begins, so a target can still get away in between.
 */
#include "game/entities/enemies/views/BlowEnemyView.h"

#include "engine/data/TypeRegistry.h"
#include "engine/objects/Transform.h"
#include "game/entities/enemies/EnemyConfig.h"
#include "game/entities/enemies/EnemyData.h"

namespace game {

REGISTER_TYPE(BlowEnemyView);

void BlowEnemyView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnMeleeAttackHitStart, Bind<&BlowEnemyView::OnMeleeAttackHitStart>(this));
}

void BlowEnemyView::OnMeleeAttackHitStart() {
    // Life is asked first, since all below uses the target; a miss simply does nothing.
    if (!Model->IsTargetAlive() || !Model->IsTargetReached()) return;
    const Ref<Transform> self(Owner().Transform());
    Model->Target->ApplyDamage({.Damage = Model->EnemyData()->GetMeleeDamage(),
                                .HitDirection = (Model->Target->GetPosition() - self->Position()).Normalized(),
                                .AttackerTransform = self,
                                .ScaleImpact = Model->EnemyConfig().Combat.PlayerHitScale});
}

}  // namespace game
