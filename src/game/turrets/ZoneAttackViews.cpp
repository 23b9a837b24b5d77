/*
 * Hurts the enemies inside a trigger volume while the turret attacks. The trigger turns colliders
 * into enemies and tells who comes and goes; the zone keeps them in _inZoneEnemies, and
 * ExecuteAttack goes through that list. The turret's change of state switches the volume, and
 * switching it off empties the list. The kinds differ just in what they do when an enemy enters,
 * leaves or is hit.
 */
#include "game/turrets/ZoneAttackViews.h"

#include "game/entities/enemies/AimTargetPoint.h"
#include "game/entities/enemies/EnemyColliderResolver.h"
#include "game/turrets/TurretConfig.h"
#include "game/turrets/TurretPresentationViews.h"

namespace game {

REGISTER_TYPE(ContinuousDamageZoneTrigger);
DEFINE_REFLECTION(ZoneTurretAttackView, NoBase, _damageZoneTrigger, _damageZoneCollider, _attackParticle)
DEFINE_REFLECTION(RadialTurretAttackView, ZoneTurretAttackView, _hitParticle)
REGISTER_TYPE(RadialTurretAttackView);
REGISTER_TYPE(ZoneSlowTurretAttackView);
DEFINE_REFLECTION(FlameTurretAttackView, ZoneTurretAttackView, _burnDuration)
REGISTER_TYPE(FlameTurretAttackView);

// Who comes and goes

void ContinuousDamageZoneTrigger::OnTriggerEnter(Collider& other) {
    if (const Ref<IEnemyDamageable> enemy = _colliderResolver->TryResolve(Ref<Collider>(other))) OnEnter(enemy);
}
// The resolver is used through its base type, unlike on entering: an enemy that can't be hurt just
// now must still get off the list.
void ContinuousDamageZoneTrigger::OnTriggerExit(Collider& other) {
    // Also those that nothing can hurt at the moment.
    const ColliderResolver<IEnemyDamageable>& all = *_colliderResolver;
    if (const Ref<IEnemyDamageable> enemy = all.TryResolve(Ref<Collider>(other))) OnExit(enemy);
}

// All zones

void ZoneTurretAttackView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnStateChanged,
                      Bind(this, [this](TurretStateType state) { SetActive(state == TurretStateType::Attack); }));
    subscriptions.Add(_damageZoneTrigger->OnEnter, Bind<&ZoneTurretAttackView::Enter>(this));
    subscriptions.Add(_damageZoneTrigger->OnExit, Bind<&ZoneTurretAttackView::Leave>(this));
    // The volume stays off until the context tells of the Attack state.
    SetActive(false);
}

void ZoneTurretAttackView::SetActive(bool isActive) {
    // Done before the volume goes on, so it starts with the right size. The range is read just
    // here: a change during an attack shows when the next one begins.
    if (isActive) FitToRange();
    // The list is emptied before the volume goes off. An exit told because of that finds nothing
    // to erase, so HandleEnemyLeft isn't called twice.
    if (!isActive) LeaveAll();
    _damageZoneTrigger->Owner().SetActive(isActive);
    // Skipped when the particles already do what is wanted, since several states in a row may ask
    // for the same.
    if (_attackParticle && isActive != _attackParticle->IsPlaying()) {
        isActive ? _attackParticle->Play() : _attackParticle->Stop();
    }
    if (Model->AudioView) Model->AudioView->SetAttackLoopActive(isActive);
}

void ZoneTurretAttackView::FitToRange() {
    if (_damageZoneCollider) {
        _damageZoneCollider->SetRadius(Model->AttackRange());
        // Stretches the shape along z alone: a base range of 4 raised to 6 gives a scale of 1.5.
        _damageZoneCollider->SetCenter(Model->Config->Overlap.Offset);
    } else if (const Ref<Stat> range = Model->Stats().GetStat(StatID::AttackRange)) {
        // Made for the range of a new turret.
        _damageZoneTrigger->Owner().Transform().SetLocalScale({1, 1, range->TotalFloatValue() / range->BaseValue()});
    }
}

void ZoneTurretAttackView::Enter(const Ref<IEnemyDamageable>& enemy) {
    // An enemy that is told of twice stays one entry, or each attack would hurt it twice.
    if (std::ranges::find(_inZoneEnemies, enemy) != _inZoneEnemies.end()) return;
    _inZoneEnemies.push_back(enemy);
    HandleEnemyEntered(*enemy);
}
void ZoneTurretAttackView::Leave(const Ref<IEnemyDamageable>& enemy) {
    if (std::erase(_inZoneEnemies, enemy) > 0 && !enemy->IsDead()) HandleEnemyLeft(*enemy);
}
// Each enemy is off the list before its handler runs, so the loop holds even if the handler
// changes the list. An entry may be empty by now, hence the test.
void ZoneTurretAttackView::LeaveAll() {
    while (!_inZoneEnemies.empty()) {
        const Ref<IEnemyDamageable> enemy = std::move(_inZoneEnemies.back());
        _inZoneEnemies.pop_back();
        if (enemy && !enemy->IsDead()) HandleEnemyLeft(*enemy);
    }
}

// From the last to the first: whoever dies of it may be gone from the list by then.
void ZoneTurretAttackView::ExecuteAttack() {
    const DamageInfo damage{.Damage = Model->Damage()};
    std::erase_if(_inZoneEnemies, [](const auto& enemy) { return !enemy || enemy->IsDead(); });
    // Going down, the removal of the current enemy doesn't move those still to come. If more
    // vanish at once, say from three to one while i is 2, then i = 1 is skipped and i = 0 is still
    // hit.
    for (size_t i = _inZoneEnemies.size(); i-- > 0;) {
        if (i >= _inZoneEnemies.size()) continue;
        // A copy of the reference, because the slot may be erased during ApplyDamage. It is tested
        // again afterwards, and the handler may get an enemy that has just died.
        const Ref<IEnemyDamageable> enemy = _inZoneEnemies[i];
        enemy->ApplyDamage(damage);
        if (enemy) HandleEnemyHit(*enemy);
    }
}

// Kinds

void RadialTurretAttackView::HandleEnemyHit(IEnemyDamageable& enemy) {
    if (!_hitParticle) return;
    const Ref<AimTargetPoint> point = enemy.GetTargetPoint();
    // One particle system serves all hits: it is moved to each enemy in turn and emits there.
    _hitParticle->Owner().Transform().SetPosition(point ? point->GetTransform()->Position() : enemy.GetPosition());
    _hitParticle->Emit(5);
}

void ZoneSlowTurretAttackView::HandleEnemyEntered(IEnemyDamageable& enemy) {
    // Clamped so that a stat above 1 can't speed enemies up and one below 0 can't turn them round.
    const float speed = std::clamp(Model->FloatStat(StatID::SlowSpeedCoef, 0.7f), 0.f, 1.f);
    enemy.StartEffect(EffectFX::Freeze, {.SpeedCoef = speed});
}
void ZoneSlowTurretAttackView::HandleEnemyLeft(IEnemyDamageable& enemy) { enemy.StopEffect(EffectFX::Freeze); }
// A turret beside this one may have let it go meanwhile.
void ZoneSlowTurretAttackView::HandleEnemyHit(IEnemyDamageable& enemy) {
    // The blow just dealt may have killed it.
    if (!enemy.IsDead()) HandleEnemyEntered(enemy);
}

// Inside, the attacks themselves do the harm, so the burn waits until the enemy leaves.
void FlameTurretAttackView::HandleEnemyEntered(IEnemyDamageable& enemy) { enemy.StopEffect(EffectFX::Burn); }
void FlameTurretAttackView::HandleEnemyLeft(IEnemyDamageable& enemy) {
    // Also comes for everybody inside when the attack ends. It ticks half as often as the turret
    // attacks: at a rate of 4 every 0.5 s, each time with the damage of a full attack.
    enemy.StartEffect(
        EffectFX::Burn,
        {.Duration = _burnDuration, .Interval = 2 / std::max(Model->AttackRate(), 0.01f), .Damage = Model->Damage()});
}

}  // namespace game
