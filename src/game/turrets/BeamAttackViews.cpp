/*
 * Drives turrets whose weapon is a steady ray. The beam stretches towards a wanted length over
 * time, while the attack views decide what that length is. The plasma view sets it to the attack
 * range; the freezing view measures it to its target every frame. On each attack the latter also
 * harms and slows the enemies around the point of impact, and remembers them so that it can
 * release them.
 */
#include "game/turrets/BeamAttackViews.h"

#include "engine/physics/Physics.h"
#include "game/entities/enemies/EnemyColliderResolver.h"
#include "game/turrets/TurretConfig.h"
#include "game/turrets/TurretPresentationViews.h"

namespace game {

DEFINE_REFLECTION(TurretBeam, NoBase, _speed)
REGISTER_TYPE(TurretBeam);
DEFINE_REFLECTION(PlasmaGunTurretAttackView, ZoneTurretAttackView, _beam)
REGISTER_TYPE(PlasmaGunTurretAttackView);
DEFINE_REFLECTION(FreezeTurretAttackView, NoBase, _beam, _impactParticle, _impactHeightOffset, _effectRadius,
                  _centerSpeedCoef)
REGISTER_TYPE(FreezeTurretAttackView);

// The ray

void TurretBeam::OnUpdate() {
    if (_length == _wantedLength) return;
    const float step = _speed * Clock::Delta();
    // Moves at most one step and lands exactly on the goal, which makes the comparison above
    // reliable. From 2 towards 10, at speed 20 and 0.1 seconds, it reaches 4.
    Stretch(std::clamp(_wantedLength, _length - step, _length + step));
}
void TurretBeam::Stretch(float length) {
    _length = length;
    Owner().Transform().SetLocalScale({1, 1, length});
}

// Plasma

void PlasmaGunTurretAttackView::SetActive(bool isActive) {
    ZoneTurretAttackView::SetActive(isActive);
    if (_beam) _beam->SetLength(isActive ? Model->AttackRange() : 0);
}

// Frost

void FreezeTurretAttackView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnStateChanged,
                      Bind(this, [this](TurretStateType state) { SetActive(state == TurretStateType::Attack); }));
}

void FreezeTurretAttackView::SetActive(bool isActive) {
    _isActive = isActive;
    // Enemies are released at once instead of staying slowed until their effect runs out.
    // Switching on sets no length, as OnUpdate does that once there is a target.
    if (!isActive) StopFreezeForAll();
    if (!isActive && _beam) _beam->SetLength(0);
    if (!isActive && _impactParticle) _impactParticle->Stop();
    if (Model->AudioView) Model->AudioView->SetAttackLoopActive(isActive);
}

// The ray ends where it hits.
void FreezeTurretAttackView::OnUpdate() {
    if (!_isActive || !_beam || !Model->HasTarget()) return;
    // Uses the offset from the rotation settings, so the ray ends at the shifted aim point and not
    // at the target's origin.
    const Vector3 aim = Model->Target->GetAimPosition() + Model->Config->Rotation.TargetOffset;
    _beam->SetLength(Distance(aim, _beam->Owner().Transform().Position()));
}

void FreezeTurretAttackView::ExecuteAttack() {
    if (!Model->HasTarget()) return StopFreezeForAll();
    const Vector3 impact = Model->Target->GetPosition() + Vector3{0, _impactHeightOffset, 0};
    if (_impactParticle) {
        _impactParticle->Owner().Transform().SetPosition(impact);
        if (!_impactParticle->IsPlaying()) _impactParticle->Play();
    }
    Freeze(impact);
}

void FreezeTurretAttackView::Freeze(Vector3 impact) {
    // Last attack's enemies move to the other list before the new ones are gathered, so that the
    // two can be compared at the end.
    std::swap(_frozen, _previouslyFrozen);
    _frozen.clear();
    const int count =
        Physics::Current()->OverlapSphere(impact, _effectRadius, Model->Config->Overlap.TargetLayer, _overlapBuffer);
    for (const Ref<Collider>& collider : std::span(_overlapBuffer).first(static_cast<size_t>(count))) {
        const Ref<IEnemyDamageable> enemy = _colliderResolver->TryResolve(collider);
        // Several colliders can belong to one enemy; it must be hit only once per attack.
        if (!enemy || std::ranges::find(_frozen, enemy) != _frozen.end()) continue;
        // Falls evenly from 1 at the impact to 0 at the edge. With radius 4 and distance 1 it is
        // 0.75, so 20 damage becomes 15.
        const float strength = 1 - Distance(impact, enemy->GetPosition()) / _effectRadius;
        // A collider can reach into the sphere while its enemy's position lies outside; such an
        // enemy is not hit.
        if (strength <= 0) continue;
        _frozen.push_back(enemy);
        const int damage = static_cast<int>(std::nearbyint(strength * static_cast<float>(Model->Damage())));
        if (damage > 0) enemy->ApplyDamage({.Damage = damage});
        // A little longer than until the next attack.
        if (enemy && !enemy->IsDead()) {
            // At 2 attacks a second this lasts 0.55 seconds, so the next hit can renew it in time.
            // With a centre coefficient of 0.4 and strength 0.75 the speed becomes 0.55 of normal.
            enemy->StartEffect(EffectFX::Freeze, {.Duration = 1 / std::max(Model->AttackRate(), 0.01f) + 0.05f,
                                                  .SpeedCoef = 1 + strength * (_centerSpeedCoef - 1)});
        }
    }
    // Whoever was hit last time but not now is released without waiting for the effect to end.
    for (const Ref<IEnemyDamageable>& enemy : _previouslyFrozen) {
        if (enemy && !enemy->IsDead() && std::ranges::find(_frozen, enemy) == _frozen.end())
            enemy->StopEffect(EffectFX::Freeze);
    }
}

void FreezeTurretAttackView::StopFreezeForAll() {
    // This list is enough, because Freeze has already released those who are only in the previous
    // one.
    for (const Ref<IEnemyDamageable>& enemy : _frozen) {
        if (enemy && !enemy->IsDead()) enemy->StopEffect(EffectFX::Freeze);
    }
    _frozen.clear();
}

}  // namespace game
