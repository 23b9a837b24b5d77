/*
 * Puts guns into the hands of the hero, her crew and enemies, and turns each shot into a sound and
 * a request for animation. The subclasses choose when data is installed and how a shot sounds,
 * while PutIn does the swap for them: it removes the old object, hangs up the new one and
 * announces it through the model. Construct must come before PutIn gets a gun, which needs the
 * container and the stats.
 */
#include "game/entities/weapons/RangeWeaponControllers.h"

#include "game/audio/AudioData.h"
#include "game/audio/SoundHandler.h"
#include "game/entities/weapons/IX2BoostService.h"
#include "game/entities/weapons/RangeWeaponSetupData.h"
#include "game/entities/weapons/WeaponData.h"
#include "game/entities/weapons/shots/ShotResolvers.h"

namespace game {

REGISTER_TYPE(RangeWeaponController);
REGISTER_TYPE(SquadRangeWeaponController);
REGISTER_TYPE(EnemyRangeWeaponController);

void BaseRangeWeaponController::Construct(Container& container, CombatStats stats) {
    _container = container;
    _stats = std::move(stats);
}

float BaseRangeWeaponController::GetRadius() const {
    return model.AttackRadiusResolver ? model.AttackRadiusResolver->Resolve() : 2;
}

void BaseRangeWeaponController::OnControllerEnable() {
    WeaponController::OnControllerEnable();
    subscriptions.Add(model.OnShooted, Bind<&BaseRangeWeaponController::OnShooted>(this));
    subscriptions.Add(model.SetNextShootAnimType, Bind(this, [this] { OnAskForNextShootAnimationType(); }));
}

// Asks for the animation even when the gun has no sound or nobody plays it.
void BaseRangeWeaponController::OnShooted() {
    const Ptr<AudioData> sound = model.GetRangeWeaponShootAudio();
    if (sound && Sounds()) PlayShot(*Sounds(), sound);
    OnAskForRangeAttackAnim();
}

void BaseRangeWeaponController::PutIn(const Ptr<WeaponData>& data) {
    // The old object goes before the new data is looked at, so two never hang below the weapon
    // together.
    if (_actualSetupObject) Destroy(Ref<SceneObject>(_actualSetupObject->Owner()));
    _actualSetupObject = nullptr;
    if (!data) {
        model.AttackRadiusResolver = nullptr;
        return model.CallRangeWeaponUpgradeEvent(nullptr, {});
    }
    if (!data->SetupData) return;
    model.AttackRadiusResolver = data->BuildAttackRadiusResolver(_stats);
    _actualSetupObject = _container->Instantiate(*data->SetupData, {.Parent = Owner()});
    model.OnChangeToRifleWeaponType(static_cast<int>(data->AnimationSet));
    // Comes last, so that listeners find the new radius resolver and the new object in place.
    model.CallRangeWeaponUpgradeEvent(data, _actualSetupObject);
}

// The hero

void RangeWeaponController::OnControllerEnable() {
    BaseRangeWeaponController::OnControllerEnable();
    model.IsPlayerDamage = true;
    if (!_weaponX2Boost) return;
    subscriptions.Add(_weaponX2Boost->OnBoostStarted, Bind(this, [this] { model.SetMultiplyStatus(true); }));
    subscriptions.Add(_weaponX2Boost->OnBoostCompleted, Bind(this, [this] { model.SetMultiplyStatus(false); }));
}

void RangeWeaponController::InstallData() {
    if (model.RangeWeaponData) PutIn(model.RangeWeaponData);
    // Catches up with a boost that began before this gun subscribed to OnBoostStarted.
    if (_weaponX2Boost && _weaponX2Boost->IsBoostActive()) model.SetMultiplyStatus(true);
}

void RangeWeaponController::PlayShot(SoundHandler& sounds, const Ptr<AudioData>& sound) {
    sounds.PlayShoot(sound, Owner().Transform().Position());
}

// Her crew

void SquadRangeWeaponController::InstallData() { PutIn(model.RangeWeaponData); }

void SquadRangeWeaponController::PlayShot(SoundHandler& sounds, const Ptr<AudioData>& sound) {
    sounds.PlaySquadShoot(sound, Owner().Transform().Position());
}

// Enemies

void EnemyRangeWeaponController::ResetData() {
    if (!model.RangeWeaponData) return Deactivate();
    // Checked before the call because PutIn destroys the current object first, even for data that
    // names none.
    if (model.RangeWeaponData->SetupData) PutIn(model.RangeWeaponData);
}

void EnemyRangeWeaponController::PlayShot(SoundHandler& sounds, const Ptr<AudioData>& sound) {
    sounds.PlayEnemyShoot(sound, Owner().Transform().Position());
}

}  // namespace game
