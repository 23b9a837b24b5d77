/*
 * Turns a hit into a short stagger: damage starts a timer, and its end, or leaving the state
 * before that, reports that the damage is over.
 */
#include "game/entities/enemies/states/BaseEnemyState.h"

#include "game/entities/enemies/EnemyConfig.h"

namespace game {

void BaseEnemyState::Enter() { subscriptions.Add(model->OnDamaged, Bind<&BaseEnemyState::OnDamaged>(this)); }

void BaseEnemyState::Exit() {
    if (!_damage.IsPending()) return;
    _damage.Cancel();
    model->CallDamagedOverEvent();
}

void BaseEnemyState::OnDamaged() {
    // A new hit starts the wait again, so a quick series of hits ends in one report.
    _damage.Cancel();
    _damage = After(model->EnemyConfig().EnemyDamageReceive.DamageDelay,
                    Bind(this, [this] { model->CallDamagedOverEvent(); }));
}

void BaseEnemyState::CallTargetMeleeAttackWithJitter() {
    DoAfter(Random::Shared().Range(0.f, model->EnemyConfig().Motion.PreAttackJitter),
            Bind(this, [this] { model->CallTargetMeleeAttackEvent(); }));
}

}  // namespace game
