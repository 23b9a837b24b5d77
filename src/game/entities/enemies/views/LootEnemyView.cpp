/*
 * Drops an enemy's resources when it dies, after perks and then boosts have changed the amounts.
 */
#include "game/entities/enemies/views/LootEnemyView.h"

#include "game/economy/resources/IResourceDropBoostService.h"
#include "game/entities/enemies/EnemyData.h"
#include "game/loot/IResourceParticleService.h"
#include "game/progression/PerksBonusProvider.h"

namespace game {

DEFINE_REFLECTION(LootEnemyView, NoBase, _emittPoint)
REGISTER_TYPE(LootEnemyView);

void LootEnemyView::OnSubscribeEvents() { subscriptions.Add(Model->OnDead, Bind<&LootEnemyView::OnDead>(this)); }

void LootEnemyView::OnDead() {
    if (!_services.Particles) return;
    const Vector3 place = _emittPoint ? _emittPoint->Position() : Owner().Transform().Position();
    // A copy of each entry, so that the bonuses don't pile up in the enemy's data from death to
    // death.
    for (ResourceCapacity drop : Model->EnemyData()->Resources) {
        if (_services.PerksBonusProvider) drop = _services.PerksBonusProvider->ModifyResourceExtraDropByPerks(drop);
        if (_services.DropBoosts) drop = _services.DropBoosts->ApplyBoost(drop);
        _services.Particles->Drop(drop, place);
        // The extra part is a second drop: 10 with 2 extra gives drops of 10 and 2, while an extra
        // of 0.5 gives none.
        drop.Capacity = drop.ExtraCapacity;
        if (drop.Capacity >= 1) _services.Particles->Drop(drop, place, DropKind::Extra);
    }
}

}  // namespace game
