#pragma once

#include "game/turrets/TurretViews.h"

namespace game {

/// Beside a trigger collider: the hero and her crew, as far as they stand in it.
class AllyAuraTrigger final : public Component {
public:
    Event<BaseCharacterController&> OnEnter;
    Event<BaseCharacterController&> OnExit;

    const std::vector<Ref<BaseCharacterController>>& Allies() const { return _allies; }
    void SetRadius(float radius);

    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    /// Everybody counts as gone.
    void OnDisable() override;
    REFLECT(AllyAuraTrigger)

private:
    std::vector<Ref<BaseCharacterController>> _allies;
};

/// Finds friends instead of enemies: the nearest one is the target, which keeps the turret at work.
class AllyAuraOverlapView final : public TurretOverlapView {
public:
    void SetSearching(bool isSearching) override;
    void Tick() override;
    DECLARE_REFLECTION(AllyAuraOverlapView)

private:
    Ref<AllyAuraTrigger> _auraTrigger;
};

/// While it works, everybody in the aura hits harder and shoots faster, and each attack heals.
class BuffAuraTurretAttackView final : public TurretAttackView {
public:
    void ExecuteAttack() override;
    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override { SetActive(false); }
    DECLARE_REFLECTION(BuffAuraTurretAttackView)

private:
    void SetActive(bool isActive);
    void ApplyCombatBuffs(BaseCharacterController& ally);
    void RemoveCombatBuffs(BaseCharacterController& ally);

    Ref<AllyAuraTrigger> _auraTrigger;
    Ref<ParticleSystem> _activeAuraParticle;
    bool _isActive = false;
};

}  // namespace game
