#pragma once

#include "game/entities/character/model/CharacterView.h"

namespace game {

/// Strikes for as long as an enemy stands within the search trigger in front of a melee fighter. On that trigger's
/// object.
class CharacterMeleeWeaponTriggerView final : public CharacterView {
public:
    void Construct(Optional<EnemyColliderResolver> colliderResolver) { _colliderResolver = colliderResolver; }

    void FillUnset() override;
    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    DECLARE_REFLECTION(CharacterMeleeWeaponTriggerView)

private:
    void OnMeleeAttackEnter();
    void OnMeleeAttackStateEnter();
    void OnMeleeAttackStateExit();
    void OnDead();
    void OnRestore();
    void Forget(const Ref<IEnemyDamageable>& enemy);
    void ForgetAll();
    void Search(bool isOn);
    bool FightsWithGun() const;

    Ref<Collider> _collider;
    Optional<Collider> _meleeWeaponCollider;
    Ref<EnemyColliderResolver> _colliderResolver;
    std::vector<Ref<IEnemyDamageable>> _activeEnemies;
    TimerHandle _weaponReady;
    bool _isWeaponReady = false;
};

}  // namespace game
