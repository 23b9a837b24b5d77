/*
 * Picks what the hero strikes next from the colliders around her and reports it through the
 * model's events. OnOverlapLoot is the throttled way in; OverlapLootImmediately is the search
 * itself, and a direct call to it leaves the throttle's clock alone. One pass keeps two nearest
 * candidates, and the failure event can go out only when nothing breakable was found.
 */
#include "game/entities/character/views/PlayerLootOverlapHandler.h"

#include "engine/physics/Physics.h"
#include "game/entities/character/CharacterConfig.h"
#include "game/entities/character/model/BaseCharacterController.h"
#include "game/entities/character/views/OverlapCharacterView.h"

namespace game {

void PlayerLootOverlapHandler::OnOverlapLoot() {
    const double now = Clock::Now(ClockKind::Game);
    if (!_view->IsCanOverlap() || now - _lastCheck < _view->LootCheckDelay()) return;
    // Stamped only when a search follows, so a refusal by the view costs no extra wait.
    _lastCheck = now;
    OverlapLootImmediately();
}

void PlayerLootOverlapHandler::OverlapLootImmediately() {
    if (_model->IsInAttackArea) return;
    struct Nearest {
        Ref<LootableController> Thing;
        float Distance = std::numeric_limits<float>::max();
        void Offer(const Ref<LootableController>& thing, float distance) {
            // On equal distances the earlier collider stays.
            if (distance < Distance) *this = {thing, distance};
        }
    };
    Nearest breakable;
    Nearest any;
    const CharacterOverlapConfig& config = _model->CharacterConfig().Overlap;
    const Vector3 center = _view->OverlapPosition();
    const int count = Physics::Current()->OverlapSphere(center, config.LootRadius, config.LootLayer, _colliders);
    for (int i = 0; i < count; ++i) {
        const Ref<Collider>& collider = _colliders[static_cast<size_t>(i)];
        const Ref<LootableController> thing = _resolver->TryResolve(collider);
        if (!thing || thing->IsDestroyed()) continue;
        // Measured to the near side of the collider's bounds, so a wide thing isn't put at a
        // disadvantage by its distant centre.
        const float distance = Distance(center, collider->ClosestPointOnBounds(center));
        any.Offer(thing, distance);
        if (thing->Level() <= _model->GetToolLevel()) breakable.Offer(thing, distance);
    }
    if (breakable.Thing) return _model->CallLootCatchedEvent(breakable.Thing);
    // Told only to a player who stopped for it.
    const bool stands = !_model->IsMotion && !_model->Character->IsInLootState();
    if (any.Thing && any.Distance <= config.FailedLootRadius && stands) _model->CallLootFailedEvent(any.Thing);
}

}  // namespace game
