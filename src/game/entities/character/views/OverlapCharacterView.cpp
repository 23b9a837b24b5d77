/*
 * Connects the model's requests to look around with the handlers that do the looking. Subscribing
 * creates an enemy handler and one loot handler, for the hero or for a squad unit, as far as their
 * resolvers are given; unsubscribing drops them. The handlers get this view and can read delays,
 * radius and position from it. It also keeps the distance to the player, measured at intervals.
 */
#include "game/entities/character/views/OverlapCharacterView.h"

#include "game/entities/character/CharacterConfig.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/character/views/EnemyOverlapHandler.h"
#include "game/entities/character/views/PlayerLootOverlapHandler.h"
#include "game/entities/character/views/SquadLootOverlapHandler.h"
#include "game/entities/enemies/EnemyColliderResolver.h"
#include "game/entities/squad/SquadsConfig.h"
#include "game/entities/weapons/IEntityCombatConfig.h"
#include "game/loot/LootableColliderResolver.h"

namespace game {

DEFINE_REFLECTION(OverlapCharacterView, NoBase, _lootCheckDelay, _enemyCheckDelay)
REGISTER_TYPE(OverlapCharacterView);

// Constructor and destructor stand here because the header merely declares the handler types, and
// destroying their owners needs the full ones.
OverlapCharacterView::OverlapCharacterView() = default;
OverlapCharacterView::~OverlapCharacterView() = default;

void OverlapCharacterView::Construct(Ref<PlayerCharacterController> player, IEntityCombatConfig& entityCombatConfig,
                                     Optional<LootableColliderResolver> lootables,
                                     Optional<EnemyColliderResolver> enemies) {
    _player = std::move(player);
    _entityCombatConfig = &entityCombatConfig;
    _lootables = lootables;
    _enemies = enemies;
}

// New handlers each time: they look at once when they are asked first.
void OverlapCharacterView::OnSubscribeEvents() {
    if (_lootables) FindThingsToBreak();
    if (_enemies) {
        _enemyHandler = New<EnemyOverlapHandler>(*this, Model, *_enemies);
        // The subscription holds a bare pointer, so the handler has to live as long as it does.
        // The same goes for the loot handlers.
        subscriptions.Add(Model->OnOverlapEnemy, Bind<&EnemyOverlapHandler::OnOverlapEnemy>(_enemyHandler.Get()));
    }
}

void OverlapCharacterView::FindThingsToBreak() {
    if (Model->IsPlayerCharacter) {
        _lootHandler = New<PlayerLootOverlapHandler>(*this, Model, *_lootables);
        PlayerLootOverlapHandler* handler = _lootHandler.Get();
        subscriptions.Add(Model->OnOverlapLoot, Bind<&PlayerLootOverlapHandler::OnOverlapLoot>(handler));
        subscriptions.Add(Model->OnOverlapLootImmediately,
                          Bind<&PlayerLootOverlapHandler::OverlapLootImmediately>(handler));
    } else {
        // A squad unit's handler also gets the player, and answers a separate search event that
        // the hero's is not subscribed to.
        _squadLootHandler = New<SquadLootOverlapHandler>(*this, Model, *_lootables, _player);
        SquadLootOverlapHandler* handler = _squadLootHandler.Get();
        subscriptions.Add(Model->OnOverlapLootSearch, Bind<&SquadLootOverlapHandler::FindLoot>(handler));
        subscriptions.Add(Model->OnOverlapLoot, Bind<&SquadLootOverlapHandler::OnOverlapLoot>(handler));
        subscriptions.Add(Model->OnOverlapLootImmediately,
                          Bind<&SquadLootOverlapHandler::OverlapLootImmediately>(handler));
    }
}

void OverlapCharacterView::OnUnsubscribeEvents() {
    _lootHandler = nullptr;
    _squadLootHandler = nullptr;
    _enemyHandler = nullptr;
}

void OverlapCharacterView::ForceEnemyCheck() {
    // There is no handler without an enemy resolver or outside a subscription; the call then does
    // nothing.
    if (_enemyHandler) _enemyHandler->ForceCheck();
}

void OverlapCharacterView::CalculatePlayerDistance() {
    constexpr double Delay = 0.4;
    const double now = Clock::Now(ClockKind::Game);
    // The initial -1 lets the first call through. After a measurement at 10.0 s, a call at 10.3
    // keeps the old distance and one at 10.5 renews it. Without a player neither the distance nor
    // the time changes.
    if (!_player || (_lastPlayerCheck >= 0 && now - _lastPlayerCheck < Delay)) return;
    _lastPlayerCheck = now;
    DistanceToPlayer = Distance(Owner().Transform().Position(), _player->GetPosition());
}

float OverlapCharacterView::AttackRadius() const { return _entityCombatConfig->EndOverlapAttackRadius(); }

Vector3 OverlapCharacterView::OverlapPosition() const {
    // The offset is in the character's own space, so the centre of the search turns with it.
    return Owner().Transform().ToWorldPoint(Model->IsPlayerCharacter ? Model->CharacterConfig().Overlap.Offset
                                                                     : Model->SquadConfig().General.OverlapOffset);
}

}  // namespace game
