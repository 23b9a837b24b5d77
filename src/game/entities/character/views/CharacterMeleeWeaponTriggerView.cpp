/*
 * Keeps a list of the enemies inside the search trigger and tells the model when to strike and
 * when to stop. Entering the melee state starts a delay, after which the trigger is switched on;
 * each new enemy then sends the start event, and the last one to go sends the stop event. While an
 * enemy is listed, Forget is bound to its killed event, so entries must leave through Forget or
 * ForgetAll.
 */
#include "game/entities/character/views/CharacterMeleeWeaponTriggerView.h"

#include "game/entities/character/CharacterConfig.h"
#include "game/entities/character/model/BaseCharacterController.h"
#include "game/entities/character/views/WeaponCharacterView.h"
#include "game/entities/enemies/EnemyColliderResolver.h"

namespace game {

using Self = CharacterMeleeWeaponTriggerView;

DEFINE_REFLECTION(CharacterMeleeWeaponTriggerView, NoBase, _collider, _meleeWeaponCollider)
REGISTER_TYPE(CharacterMeleeWeaponTriggerView);

void Self::FillUnset() {
    if (!_collider) _collider = Owner().Get<Collider>();
}

void Self::OnSubscribeEvents() {
    subscriptions.Add(Model->OnMeleeAttackEnter, Bind<&Self::OnMeleeAttackEnter>(this));
    subscriptions.Add(Model->OnMeleeAttackStateEnter, Bind<&Self::OnMeleeAttackStateEnter>(this));
    subscriptions.Add(Model->OnMeleeAttackStateExit, Bind<&Self::OnMeleeAttackStateExit>(this));
    subscriptions.Add(Model->OnDead, Bind<&Self::OnDead>(this));
    subscriptions.Add(Model->OnRestore, Bind<&Self::OnRestore>(this));
}

void Self::OnUnsubscribeEvents() {
    // A timer still running would switch the search on again after the view has stopped listening.
    _weaponReady.Cancel();
    ForgetAll();
}

// Switched on anew, it finds who stands in it already.
void Self::Search(bool isOn) {
    if (_collider) _collider->SetEnabled(isOn);
}

void Self::OnMeleeAttackStateEnter() {
    ForgetAll();
    _weaponReady.Cancel();
    const CharacterCombatConfig& combat = Model->CharacterConfig().CharacterCombat;
    // The longer of the two times counts: with 0.3 and 0.5 the search starts after 0.5.
    _weaponReady = After(std::max(combat.AttackMeleeEnterTime, combat.MeleeWeaponReadyMinDelay), Bind(this, [this] {
                             _isWeaponReady = true;
                             Search(true);
                         }));
}

// Whoever was found before stays.
void Self::OnMeleeAttackEnter() {
    _isWeaponReady = false;
    _weaponReady.Cancel();
    Search(false);
}

void Self::OnMeleeAttackStateExit() {
    // The search ends first, so no new enemy is added while the list is cleared. With nobody
    // listed there is no stop event.
    Search(false);
    _weaponReady.Cancel();
    if (_activeEnemies.empty()) return;
    ForgetAll();
    Model->CallMeleeAttackAnimStopEvent();
}

void Self::OnTriggerEnter(Collider& other) {
    // Contacts before the delay is over don't count.
    if (!_isWeaponReady || !_colliderResolver) return;
    const Ref<IEnemyDamageable> enemy = _colliderResolver->TryResolve(Ref<Collider>(&other));
    // An enemy with several colliders is listed once, so it neither sends a second start event nor
    // gets a second handler.
    if (!enemy || !enemy->IsActivated() || std::ranges::find(_activeEnemies, enemy) != _activeEnemies.end()) return;
    _activeEnemies.push_back(enemy);
    enemy->OnEnemyKilled.Add(Bind<&Self::Forget>(this));
    Model->CallMeleeAttackAnimStartEvent();
}

void Self::OnTriggerExit(Collider& other) {
    if (_colliderResolver) Forget(_colliderResolver->TryResolve(Ref<Collider>(&other)));
}

void Self::Forget(const Ref<IEnemyDamageable>& enemy) {
    // An enemy that isn't listed ends here, so leaving twice, or leaving after being killed, sends
    // no second stop event.
    const auto found = std::ranges::find(_activeEnemies, enemy);
    if (found == _activeEnemies.end()) return;
    if (enemy) enemy->OnEnemyKilled.Remove(Bind<&Self::Forget>(this));
    _activeEnemies.erase(found);
    if (_activeEnemies.empty()) Model->CallMeleeAttackAnimStopEvent();
}

void Self::ForgetAll() {
    // Empties the list without a stop event; OnMeleeAttackStateExit sends that itself, once for
    // all.
    for (const Ref<IEnemyDamageable>& enemy : std::exchange(_activeEnemies, {})) {
        if (enemy) enemy->OnEnemyKilled.Remove(Bind<&Self::Forget>(this));
    }
}

bool Self::FightsWithGun() const {
    const Ref<WeaponCharacterView>& weapons = Model->Character->WeaponView();
    // With no active weapon she counts as a melee fighter.
    return weapons->ActiveWeapon() && weapons->ActiveWeapon() == weapons->RangeWeapon();
}

void Self::OnDead() {
    if (FightsWithGun()) return;
    // Leaving the state doesn't clear this flag, so it is done here; contacts after death are then
    // ignored.
    _isWeaponReady = false;
    OnMeleeAttackStateExit();
    if (_meleeWeaponCollider) _meleeWeaponCollider->SetEnabled(false);
}

void Self::OnRestore() {
    if (FightsWithGun()) return;
    // Begins as if the state were entered anew, including the delay before the search.
    OnMeleeAttackStateEnter();
    if (_meleeWeaponCollider) _meleeWeaponCollider->SetEnabled(true);
}

}  // namespace game
