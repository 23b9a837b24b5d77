#pragma once

#include "game/entities/enemies/model/GeneralEnemyView.h"

namespace game {

class WeaponController;

/// An enemy's weapon: its claws, or a gun if its kind has one. It is armed anew for each life.
class WeaponEnemyView final : public GeneralEnemyView {
public:
    void OnSubscribeEvents() override;
    DECLARE_REFLECTION(WeaponEnemyView)

private:
    void Arm();
    void FollowGun();
    void PutToHand();
    void PutToBack();
    void WeaponShow();
    void MeleeAttackHitStart();
    void MeleeAttackHitEnd();
    void TurnOffWeapon();

    Ref<WeaponController> _meleeWeaponController;
    Optional<WeaponController> _rangeWeaponController;
    Ref<WeaponController> _activeWeapon;
};

}  // namespace game
