/*
 * Connects the model with its two weapons in both directions. The model's events show, move and
 * hide the weapons and open or close the melee hit; what the weapons report is passed on to the
 * model, and what they ask is answered from it. _activeWeapon is the weapon activated last, and
 * aiming and hiding act on it alone. The gun's delayed moves share one timer, so the latest
 * request wins.
 */
#include "game/entities/character/views/WeaponCharacterView.h"

#include "game/entities/character/CharacterConfig.h"
#include "game/entities/character/model/BaseCharacterController.h"

namespace game {

DEFINE_REFLECTION(WeaponCharacterView, NoBase, _rangeWeapon, _meleeWeapon)
REGISTER_TYPE(WeaponCharacterView);

void WeaponCharacterView::OnInitializing() {
    // The gun is first choice only if the model has it available; otherwise it is neither
    // initialised nor moved here.
    if (_rangeWeapon && Model->IsRangeWeaponAvailable()) {
        _activeWeapon = _rangeWeapon;
        _rangeWeapon->ForceInit();
        _rangeWeapon->PutToBack();
    } else {
        // This may be null as well, so code that uses _activeWeapon has to check it.
        _activeWeapon = _meleeWeapon;
    }
    if (!_meleeWeapon) return;
    // Prepared even when the gun is active, but hidden until it is called for.
    _meleeWeapon->ForceInit();
    _meleeWeapon->Hide();
}

void WeaponCharacterView::OnSubscribeEvents() {
    using Self = WeaponCharacterView;
    if (_rangeWeapon) FollowGun(*_rangeWeapon);
    if (_meleeWeapon) FollowWeapon(*_meleeWeapon);
    subscriptions.Add(Model->OnRangeWeaponActivate, Bind<&Self::RangeWeaponActivate>(this));
    subscriptions.Add(Model->OnRangeWeaponDeactivate, Bind<&Self::RangeWeaponDeactivate>(this));
    subscriptions.Add(Model->OnRangeWeaponTakeOut, Bind<&Self::TakeOutRangeWeapon>(this));
    subscriptions.Add(Model->OnRangeWeaponPutDown, Bind<&Self::PutDownRangeWeapon>(this));
    subscriptions.Add(Model->OnMeleeWeaponActivate, Bind<&Self::MeleeWeaponActivate>(this));
    subscriptions.Add(Model->OnMeleeWeaponDeactivate, Bind<&Self::MeleeWeaponDeactivate>(this));
    subscriptions.Add(Model->OnMeleeAttackHitStart, Bind<&Self::MeleeAttackHitStart>(this));
    subscriptions.Add(Model->OnMeleeAttackHitEnd, Bind<&Self::MeleeAttackHitEnd>(this));
    // Setting off ends the hit like its regular end does; MeleeAttackHitStart in turn opens none
    // while the model is in motion.
    subscriptions.Add(Model->OnStartAttackMotion, Bind<&Self::MeleeAttackHitEnd>(this));
    subscriptions.Add(Model->OnMeleeWeaponHide, Bind(this, [this] {
                          if (_meleeWeapon) _meleeWeapon->Hide();
                      }));
    subscriptions.Add(Model->OnRestore, Bind<&Self::HideActiveWeapon>(this));
    subscriptions.Add(Model->OnDead, Bind<&Self::HideActiveWeapon>(this));
    subscriptions.Add(Model->OnAiming, Bind(this, [this] {
                          if (_activeWeapon) _activeWeapon->Aiming();
                      }));
}

void WeaponCharacterView::FollowWeapon(WeaponController& weapon) {
    // Bound to the model itself, so the event doesn't pass through a method of this view.
    subscriptions.Add(weapon.OnSuccessAttacked, Bind<&CharacterModel::CallSuccessAttackedEvent>(Model.Get()));
    // The weapon learns its owner by asking, and gets the character as an IDamageable.
    subscriptions.Answer(weapon.Model().WeaponOwnerRequest, Bind<&WeaponCharacterView::Fighter>(this));
}

void WeaponCharacterView::FollowGun(WeaponController& gun) {
    // A gun needs all that any weapon needs, so OnSubscribeEvents calls only FollowGun for it.
    FollowWeapon(gun);
    subscriptions.Add(gun.OnAskForRangeAttackAnim, Bind<&CharacterModel::CallNeedShootAnimEvent>(Model.Get()));
    subscriptions.Add(gun.OnAskForNextShootAnimationType, Bind<&CharacterModel::CallNextShootAnimType>(Model.Get()));
    subscriptions.Add(gun.Model().OnChangeToRifleWeaponType,
                      Bind<&CharacterModel::CallToChangeOnRifleWeaponType>(Model.Get()));
    subscriptions.Add(gun.Model().OnFatalHited, Bind<&CharacterModel::OnFatalShoted>(Model.Get()));
    // Reads the flag at each question; a value captured here would stay as it was at subscribing.
    subscriptions.Answer(gun.Model().CanShoot, Bind(this, [this] { return Model->CanShoot; }));
}

Ref<IDamageable> WeaponCharacterView::Fighter() const { return Ref<IDamageable>(Model->Character); }

// The gun

void WeaponCharacterView::RangeWeaponActivate() {
    if (!_rangeWeapon) return;
    _activeWeapon = _rangeWeapon;
    _rangeWeapon->Show();
}

// Serves both the deactivation event, at once, and PutDownRangeWeapon, after its delay.
void WeaponCharacterView::RangeWeaponDeactivate() {
    if (_rangeWeapon) _rangeWeapon->PutToBack();
}

void WeaponCharacterView::TakeOutRangeWeapon() {
    // A put-down still waiting is dropped, or it could send the gun to the back after it was taken
    // out. PutDownRangeWeapon does the same the other way round.
    _delayedMove.Cancel();
    _delayedMove = After(Model->CharacterConfig().CharacterCombat.RangeWeaponTakeOutDelay, Bind(this, [this] {
                             if (_rangeWeapon) _rangeWeapon->PutToHand();
                         }));
}

void WeaponCharacterView::PutDownRangeWeapon() {
    _delayedMove.Cancel();
    _delayedMove = After(Model->CharacterConfig().CharacterCombat.RangeWeaponPutDownDelay,
                         Bind<&WeaponCharacterView::RangeWeaponDeactivate>(this));
}

// The melee weapon

void WeaponCharacterView::MeleeWeaponActivate() {
    // Without a melee weapon the active one stays as it is.
    if (!_meleeWeapon) return;
    _activeWeapon = _meleeWeapon;
    // Passes the melee weapon's transform along as the place for the loot tool, which
    // ToolCharacterView::HideLootTool makes the tool's parent.
    Model->CallHideLootTool(Ref<Transform>(_meleeWeapon->Owner().Transform()));
    _meleeWeapon->Show();
    _meleeWeapon->PutToHand();
    _meleeWeapon->SpawnToHand();
}

void WeaponCharacterView::MeleeWeaponDeactivate() {
    // _activeWeapon isn't touched: the melee weapon remains the active one on the back until the
    // gun is activated.
    if (!_meleeWeapon) return;
    _meleeWeapon->PutToBack();
    _meleeWeapon->SpawnToBack();
}

void WeaponCharacterView::MeleeAttackHitStart() {
    if (_meleeWeapon && !Model->IsMotion) _meleeWeapon->MeleeAttackHitStart();
}

void WeaponCharacterView::MeleeAttackHitEnd() {
    // Has no check for motion, unlike the start, so a hit opened while standing can still be
    // closed on the move.
    if (_meleeWeapon) _meleeWeapon->MeleeAttackHitEnd();
}

// Runs on death and on restoring alike, so the character comes back with the active weapon on the
// back.
void WeaponCharacterView::HideActiveWeapon() {
    MeleeAttackHitEnd();  // she may fall in the middle of a swing
    if (!_activeWeapon) return;
    _activeWeapon->SpawnToBack();
    _activeWeapon->PutToBack();
}

}  // namespace game
