#pragma once

#include "game/entities/character/model/CharacterView.h"
#include "game/entities/weapons/WeaponController.h"

namespace game {

/// The character's two weapons: which one is in use, in the hand or on the back, and what they ask and tell.
class WeaponCharacterView : public CharacterView {
public:
    const Ref<WeaponController>& RangeWeapon() const { return _rangeWeapon; }
    const Ref<WeaponController>& MeleeWeapon() const { return _meleeWeapon; }
    /// The one in use.
    const Ref<WeaponController>& ActiveWeapon() const { return _activeWeapon; }

    void OnInitializing() override;
    void OnSubscribeEvents() override;

    DECLARE_REFLECTION(WeaponCharacterView)

private:
    void FollowWeapon(WeaponController& weapon);
    void FollowGun(WeaponController& gun);
    Ref<IDamageable> Fighter() const;

    void RangeWeaponActivate();
    void RangeWeaponDeactivate();
    void TakeOutRangeWeapon();
    void PutDownRangeWeapon();
    void MeleeWeaponActivate();
    void MeleeWeaponDeactivate();
    void MeleeAttackHitStart();
    void MeleeAttackHitEnd();
    void HideActiveWeapon();

    Ref<WeaponController> _rangeWeapon;
    Ref<WeaponController> _meleeWeapon;
    Ref<WeaponController> _activeWeapon;
    TimerHandle _delayedMove;  // of the gun, to the hand or to the back
};

}  // namespace game
