#pragma once

#include "game/entities/character/model/CharacterView.h"
#include "game/entities/weapons/WeaponController.h"

namespace game {

/// The character's two weapons.
class WeaponCharacterView : public CharacterView {
public:
    const Ref<WeaponController>& RangeWeapon() const { return _rangeWeapon; }
    const Ref<WeaponController>& MeleeWeapon() const { return _meleeWeapon; }
    /// The one in use.
    const Ref<WeaponController>& ActiveWeapon() const { return _activeWeapon; }

    DECLARE_REFLECTION(WeaponCharacterView)

private:
    Ref<WeaponController> _rangeWeapon;
    Ref<WeaponController> _meleeWeapon;
    Ref<WeaponController> _activeWeapon;
};

}  // namespace game
