#pragma once

#include "game/entities/weapons/WeaponController.h"

// A melee weapon hurts what its trigger touches, but only while a swing hits.

namespace game {

class BaseEnemyInteractionTrigger;
class EnemyInteractionCharacterTrigger;
class EnemyInteractionObstacleTrigger;
class ToolController;

class BaseMeleeDamageView : public WeaponView {
public:
    void OnInitializing() override { MeleeAttackEnd(); }
    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override { MeleeAttackEnd(); }
    REFLECT_DERIVED(BaseMeleeDamageView, WeaponView)

protected:
    virtual void MeleeAttackStart() = 0;
    virtual void MeleeAttackEnd() = 0;
    /// None for enemies.
    Ref<IDamageable> WeaponOwner() const { return Model->WeaponOwnerRequest(); }
};

/// What the hero's and her crew's have in common.
class CharacterMeleeDamageView : public BaseMeleeDamageView {
public:
    void OnSubscribeEvents() override;
    DECLARE_REFLECTION(CharacterMeleeDamageView, BaseMeleeDamageView)

protected:
    void MeleeAttackStart() override;
    void MeleeAttackEnd() override;
    virtual void DamageEnemy() = 0;

    /// None that can't be hit now.
    Ref<IEnemyDamageable> TouchedEnemy() const;
    Vector3 ContactPoint() const;
    /// Along the ground, away from where the blade touched it.
    Vector3 PushForce(const IEnemyDamageable& enemy) const;
    Vector3 HitDirection(const IEnemyDamageable& enemy) const;
    /// With all that makes its owner stronger.
    int Damage() const;
    void TellHit();

private:
    Ref<ToolController> _toolController;
    Ref<BaseEnemyInteractionTrigger> _trigger;
    Ptr<ParticleSystem> _bloodEffect;
};

/// The hero's. A swing hits everybody whom it reaches, each once.
class MeleeWeaponDamageView final : public CharacterMeleeDamageView {
public:
    void Construct(Optional<HapticController> hapticController) { _hapticController = hapticController; }

    void OnSubscribeEvents() override;
    REFLECT_DERIVED(MeleeWeaponDamageView, CharacterMeleeDamageView)

protected:
    void MeleeAttackStart() override;
    void MeleeAttackEnd() override;
    void DamageEnemy() override;

private:
    Ref<HapticController> _hapticController;
    std::vector<Ref<IEnemyDamageable>> _hitEnemiesThisSwing;
};

/// Her crew's. Who leaves the blade and comes back within a swing is hit again.
class SquadMeleeWeaponDamageView final : public CharacterMeleeDamageView {
public:
    REFLECT_DERIVED(SquadMeleeWeaponDamageView, CharacterMeleeDamageView)

protected:
    void DamageEnemy() override;
};

/// An enemy's claws.
class EnemyMeleeWeaponDamageView final : public BaseMeleeDamageView {
public:
    void OnSubscribeEvents() override;
    DECLARE_REFLECTION(EnemyMeleeWeaponDamageView, BaseMeleeDamageView)

protected:
    void MeleeAttackStart() override;
    void MeleeAttackEnd() override;

private:
    void DamageCharacter();
    void DamageObstacle();
    void Hurt(IDamageable& target, float scaleImpact);
    Vector3 EffectPoint(Vector3 contact) const;

    Ref<EnemyInteractionCharacterTrigger> _trigger;
    Ref<EnemyInteractionObstacleTrigger> _obstacleTrigger;
    Ptr<ParticleSystem> _bloodEffect;
    bool _staticVfx = false;  // effects show before the owner, not where it hit
    bool _startVfx = false;   // each swing has one
    Ptr<ParticleSystem> _startHitEffect;
};

}  // namespace game
