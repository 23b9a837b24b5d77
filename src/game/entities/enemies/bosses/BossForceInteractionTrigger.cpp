/*
 * Throws the player back from a boss when she enters the trigger. The boss comes from the spawner
 * or through SetBoss. ThrowBack takes control from her, starts both animations and, half a second
 * later, gives control back and tries the trigger again in case she is still there.
 */
#include "game/entities/enemies/bosses/BossForceInteractionTrigger.h"

#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/model/DefaultEnemyController.h"
#include "game/entities/enemies/spawning/EnemyGroupSpawner.h"
#include "game/interaction/PlayerInteractionTrigger.h"

namespace game {

REFLECT_ENUM(PlayerMonologType, NeedMorePower, FailedLootableHit);
DEFINE_REFLECTION(BossForceInteractionTrigger, NoBase, _spawner, _interactionTrigger, _isWithMonologue,
                  _playMonologueType)
REGISTER_TYPE(BossForceInteractionTrigger);

void BossForceInteractionTrigger::FillUnset() {
    if (!_interactionTrigger) _interactionTrigger = Owner().GetBelow<PlayerInteractionTrigger>(Inactive::Include);
}

void BossForceInteractionTrigger::OnWake() {
    if (!_spawner) return;
    // The last DefaultEnemyController to come out counts as the boss; other enemies are passed
    // over.
    _spawner->OnSpawned.Add(Bind(this, [this](const Ref<IEnemyDamageable>& enemy) {
        if (const auto boss = Cast<DefaultEnemyController>(enemy)) _boss = boss;
    }));
    // Its group may have come out before this place was switched on.
    for (const Ref<IEnemyDamageable>& enemy : _spawner->Enemies()) {
        if (const auto boss = Cast<DefaultEnemyController>(enemy)) _boss = boss;
    }
}

void BossForceInteractionTrigger::OnEnable() {
    _visits.Add(_interactionTrigger->OnEnter, Bind<&BossForceInteractionTrigger::ThrowBack>(this));
}

void BossForceInteractionTrigger::OnDisable() {
    _visits.Clear();
    // The cancelled timer would have given control back, so that has to happen here, or she would
    // stay without it.
    _end.Cancel();
    _control.Release();
    _interactionTrigger->TryExit();
}

void BossForceInteractionTrigger::TryEnter() {
    if (Owner().IsActive()) _interactionTrigger->TryEnter();
}
void BossForceInteractionTrigger::Complete() { _interactionTrigger->DisableTrigger(); }

void BossForceInteractionTrigger::ThrowBack() {
    constexpr float Duration = 0.5f;
    if (!_boss || _player->IsInAttackArea()) return;
    _control.Take();
    // Points from the boss to her, without height: 3 m aside, 4 m ahead and 1 m up becomes 0.6
    // aside and 0.8 ahead.
    const Vector3 direction = ProjectOnPlane(_player->GetPosition() - _boss->GetPosition(), Vector3::Up).Normalized();
    _boss->CallForcePlayerAnim(direction);
    _player->CallAnimForceDirection(direction);
    _end = After(Duration, Bind(this, [this] {
                     if (_isWithMonologue) _player->PlayMonologue(_playMonologueType);
                     // Released before the trigger is tried, since a new throw may take control at
                     // once and must keep it.
                     _control.Release();
                     TryEnter();
                 }));
}

}  // namespace game
