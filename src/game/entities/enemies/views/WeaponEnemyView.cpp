/*
 * Connects an enemy model's events to its weapon controllers and decides which of the two is in
 * use. OnSubscribeEvents wires the events and then calls Arm, which runs again whenever the model
 * raises ResetWeaponDamage, picks the melee or the range controller from the enemy's data and
 * keeps it in _activeWeapon. Aiming, showing, putting away and death act on _activeWeapon, while
 * the hit handlers go straight to the melee controller.
 */
#include "game/entities/enemies/views/WeaponEnemyView.h"

#include "game/entities/enemies/EnemyData.h"
#include "game/entities/tools/ToolData.h"
#include "game/entities/weapons/WeaponController.h"
#include "game/entities/weapons/WeaponData.h"

namespace game {

DEFINE_REFLECTION(WeaponEnemyView, NoBase, _meleeWeaponController, _rangeWeaponController)
REGISTER_TYPE(WeaponEnemyView);

void WeaponEnemyView::OnSubscribeEvents() {
    using Self = WeaponEnemyView;
    subscriptions.Add(Model->OnMeleeAttackHitStart, Bind<&Self::MeleeAttackHitStart>(this));
    subscriptions.Add(Model->OnMeleeAttackHitEnd, Bind<&Self::MeleeAttackHitEnd>(this));
    subscriptions.Add(Model->ResetWeaponDamage, Bind<&Self::Arm>(this));
    subscriptions.Add(Model->OnWeaponActivate, Bind<&Self::WeaponShow>(this));
    subscriptions.Add(Model->OnWeaponDeactivate, Bind<&Self::PutToBack>(this));
    subscriptions.Add(Model->OnRangeWeaponTakeOut, Bind<&Self::PutToHand>(this));
    subscriptions.Add(Model->OnRangeWeaponTakeDown, Bind<&Self::PutToBack>(this));
    subscriptions.Add(Model->OnAiming, Bind(this, [this] {
                          if (_activeWeapon) _activeWeapon->Aiming();
                      }));
    subscriptions.Add(Model->OnDead, Bind<&Self::TurnOffWeapon>(this));
    // Comes before Arm, so that the gun's questions and events are already wired when Arm
    // activates it.
    if (_rangeWeaponController) FollowGun();
    Arm();
}

void WeaponEnemyView::FollowGun() {
    WeaponController& gun = *_rangeWeaponController;
    // Questions run both ways: the gun asks the model whether it may shoot, and the model asks the
    // gun for its radius.
    subscriptions.Answer(gun.Model().CanShoot, Bind(this, [this] { return Model->CanShoot; }));
    subscriptions.Add(gun.Model().OnChangeToRifleWeaponType,
                      Bind<&BaseEnemyModel::CallToChangeOnRifleWeaponType>(Model.Get()));
    subscriptions.Add(gun.OnAskForRangeAttackAnim, Bind<&BaseEnemyModel::CallNeedShootAnimEvent>(Model.Get()));
    subscriptions.Answer(Model->AttackRadius, Bind(this, [this] { return _rangeWeaponController->GetRadius(); }));
}

/// In its last life it may have been of another kind.
void WeaponEnemyView::Arm() {
    if (!Model->EnemyData()) return;  // before its first life
    const IEnemyData& data = *Model->EnemyData();
    const Ref<WeaponController> weapon =
        data.IsRangeWeapon ? Ref<WeaponController>(_rangeWeaponController) : _meleeWeaponController;
    // A weapon of the other kind, left from the life before, is switched off. The same one stays
    // and is only set up again below.
    if (_activeWeapon && _activeWeapon != weapon) _activeWeapon->Deactivate();
    _activeWeapon = weapon;
    // Without the controller its data asks for, the enemy stays unarmed, and the handlers that use
    // _activeWeapon do nothing.
    if (!weapon) return;
    if (data.IsRangeWeapon) {
        weapon->Model().RangeWeaponData = data.RangeWeaponData;
        weapon->Model().OverriderWeaponSettings(data.GetRangeDamage(), data.GetRangeFireRate());
    } else {
        weapon->Model().SetMeleeWeaponData(data.MeleeWeaponData);
        weapon->Model().OverriderWeaponSettings(data.GetMeleeDamage(), 1);
    }
    weapon->Activate();
    weapon->ForceInit();
    weapon->ResetData();
    // Comes last, because AttackRadius is answered by the gun, which has its new data only now.
    if (data.IsRangeWeapon) Model->RefreshEndAttackDistance();
}

void WeaponEnemyView::PutToHand() {
    if (_activeWeapon) _activeWeapon->PutToHand();
}
void WeaponEnemyView::PutToBack() {
    if (_activeWeapon) _activeWeapon->PutToBack();
}
void WeaponEnemyView::WeaponShow() {
    MeleeAttackHitEnd();
    PutToHand();
}
void WeaponEnemyView::MeleeAttackHitStart() {
    if (_meleeWeaponController) _meleeWeaponController->MeleeAttackHitStart();
}
void WeaponEnemyView::MeleeAttackHitEnd() {
    if (_meleeWeaponController) _meleeWeaponController->MeleeAttackHitEnd();
}
void WeaponEnemyView::TurnOffWeapon() {
    MeleeAttackHitEnd();
    if (!_activeWeapon) return;
    _activeWeapon->PutToBack();
    // _activeWeapon stays set after death, so the next Arm can activate the same controller again
    // or replace it.
    _activeWeapon->Deactivate();
}

}  // namespace game
