/*
 * Lets a turret help friends instead of harming enemies. The trigger keeps a list of the
 * characters inside it and announces who comes and goes. The overlap view picks the turret's
 * target from that list, and the attack view uses the same list to hand out boosts and healing.
 * Boosts last only while the turret is in its Attack state, whereas healing comes with each
 * attack.
 */
#include "game/turrets/AuraTurretViews.h"

#include "game/entities/character/model/BaseCharacterController.h"
#include "game/turrets/TurretPresentationViews.h"

namespace game {

REGISTER_TYPE(AllyAuraTrigger);
DEFINE_REFLECTION(AllyAuraOverlapView, NoBase, _auraTrigger)
REGISTER_TYPE(AllyAuraOverlapView);
DEFINE_REFLECTION(BuffAuraTurretAttackView, NoBase, _auraTrigger, _activeAuraParticle)
REGISTER_TYPE(BuffAuraTurretAttackView);

// Who is there

void AllyAuraTrigger::SetRadius(float radius) { Owner().Get<SphereCollider>()->SetRadius(std::max(radius, 0.1f)); }

void AllyAuraTrigger::OnTriggerEnter(Collider& other) {
    const auto ally = other.Owner().Get<BaseCharacterController>();
    // A character with several colliders enters more than once but is listed and announced only
    // once.
    if (!ally || std::ranges::find(_allies, ally) != _allies.end()) return;
    _allies.push_back(ally);
    OnEnter(*ally);
}
void AllyAuraTrigger::OnTriggerExit(Collider& other) {
    const auto ally = other.Owner().Get<BaseCharacterController>();
    // Only somebody who was listed is announced as gone, so each OnExit answers an earlier
    // OnEnter.
    if (ally && std::erase(_allies, ally) > 0) OnExit(*ally);
}
void AllyAuraTrigger::OnDisable() {
    // The list is emptied before anybody is told, so listeners that read Allies already find
    // nobody, and the loop runs over its own copy.
    for (const auto& ally : std::exchange(_allies, {})) {
        if (ally) OnExit(*ally);
    }
}

// Finding them

void AllyAuraOverlapView::SetSearching(bool isSearching) {
    // The radius is left alone when the search ends, so those already inside stay in the aura
    // while the turret works.
    if (isSearching) _auraTrigger->SetRadius(Model->AttackRange());
}

void AllyAuraOverlapView::Tick() {
    const auto distanceTo = [this](const Ref<BaseCharacterController>& ally) {
        return (ally->GetPosition() - Owner().Transform().Position()).SqrLength();
    };
    Ref<BaseCharacterController> nearest;
    for (const Ref<BaseCharacterController>& ally : _auraTrigger->Allies()) {
        if (!ally || ally->IsDead() || !ally->Owner().IsActive()) continue;
        // A living, active target that is still inside is kept even if somebody else is nearer, so
        // the turret does not flit between friends. Squared distances are enough to compare: 3 and
        // 5 away give 9 and 25.
        if (Model->Target == Cast<ITurretTarget>(ally)) return;
        if (!nearest || distanceTo(ally) < distanceTo(nearest)) nearest = ally;
    }
    // With nobody suitable this clears the target.
    Model->Target = Cast<ITurretTarget>(nearest);
}

// Helping them

void BuffAuraTurretAttackView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnStateChanged,
                      Bind(this, [this](TurretStateType state) { SetActive(state == TurretStateType::Attack); }));
    // Whoever walks in during the attack is boosted here; those who were there before get it from
    // SetActive.
    subscriptions.Add(_auraTrigger->OnEnter, Bind(this, [this](BaseCharacterController& ally) {
                          if (_isActive) ApplyCombatBuffs(ally);
                      }));
    subscriptions.Add(_auraTrigger->OnExit, Bind<&BuffAuraTurretAttackView::RemoveCombatBuffs>(this));
}

void BuffAuraTurretAttackView::SetActive(bool isActive) {
    _isActive = isActive;
    for (const Ref<BaseCharacterController>& ally : _auraTrigger->Allies()) {
        if (ally) isActive ? ApplyCombatBuffs(*ally) : RemoveCombatBuffs(*ally);
    }
    // Comparing with IsPlaying avoids starting particles that already run.
    if (_activeAuraParticle && isActive != _activeAuraParticle->IsPlaying()) {
        isActive ? _activeAuraParticle->Play() : _activeAuraParticle->Stop();
    }
    if (Model->AudioView) Model->AudioView->SetAttackLoopActive(isActive);
}

void BuffAuraTurretAttackView::ApplyCombatBuffs(BaseCharacterController& ally) {
    if (ally.IsDead()) return;
    // The turret itself is the source of both boosts, which lets RemoveCombatBuffs name exactly
    // its own.
    const Ref<Object> source(this);
    const float damage = std::max(Model->FloatStat(StatID::DamageMultiplier, 1.2f), 0.01f);
    const float delay = std::max(Model->FloatStat(StatID::ShootDelayMultiplier, 0.85f), 0.01f);
    ally.GetBoost().Add({BoostType::Damage, damage, source});
    ally.GetBoost().Add({BoostType::ShootingSpeed, delay, source});
    ally.StartEffectFX(EffectFX::BuffAura);
}

void BuffAuraTurretAttackView::RemoveCombatBuffs(BaseCharacterController& ally) {
    BoostHandler& boosts = ally.GetBoost();
    boosts.Remove(BoostType::Damage, Ref<Object>(this));
    boosts.Remove(BoostType::ShootingSpeed, Ref<Object>(this));
    // The effect is shared, so it stays as long as a boost of either kind is left, for example
    // from a second aura turret.
    if (!boosts.Has(BoostType::Damage) && !boosts.Has(BoostType::ShootingSpeed)) ally.StopEffectFX(EffectFX::BuffAura);
}

void BuffAuraTurretAttackView::ExecuteAttack() {
    const float amount = Model->FloatStat(StatID::HealthRegeneration, static_cast<float>(Model->Damage()));
    // Under the default rounding mode halves go to the even number: 2.5 heals 2, and 0.5 becomes 0
    // and heals nobody.
    const int healing = static_cast<int>(std::nearbyint(amount));
    if (healing < 1) return;
    for (const Ref<BaseCharacterController>& ally : _auraTrigger->Allies()) {
        if (!ally || ally->IsDead()) continue;
        const int gained = ally->Model().RecoverHealth(healing);
        if (gained > 0) ally->Model().CallHealingVisualizeEvent(gained);
    }
}

}  // namespace game
