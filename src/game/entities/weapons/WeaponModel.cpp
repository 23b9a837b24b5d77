/*
 * Changes the state of a weapon and tells its listeners. Each method writes the field first and
 * raises the event after, so a handler that reads the model finds the new value.
 */
#include "game/entities/weapons/WeaponModel.h"

#include "game/audio/AudioData.h"
#include "game/entities/tools/ToolData.h"
#include "game/entities/weapons/WeaponData.h"
#include "game/entities/weapons/shots/ShotResolvers.h"

namespace game {

DEFINE_REFLECTION(WeaponPoints, NoBase, Back, Hand, OneHandBack, TwoHandBack, SmallHand, BigHand)
DEFINE_REFLECTION(WeaponModel, BaseModel, RangeWeaponData, MeleeWeaponData, Points)

WeaponModel::WeaponModel() = default;
// Defined here because the unique_ptr to IAttackRadiusResolver needs the complete type to delete
// it, and the header only declares it.
WeaponModel::~WeaponModel() = default;

void WeaponModel::OverriderWeaponSettings(int damage, float fireRate) {
    OverrideDamage = damage;
    OverrideFireRate = fireRate;
}
void WeaponModel::Show() {
    IsShowed = true;
    OnShow();
}
void WeaponModel::Hide() {
    IsShowed = false;
    OnHide();
}
void WeaponModel::SetMultiplyStatus(bool isMultiply) {
    IsMultiply = isMultiply;
    OnMultiplyStatusUpdated();
}
// Takes the data by value, since PutIn may pass on a reference to RangeWeaponData itself.
void WeaponModel::CallRangeWeaponUpgradeEvent(Ptr<WeaponData> data, const Ref<RangeWeaponSetupData>& newSetupObject) {
    RangeWeaponData = std::move(data);
    OnUpdateRangeWeaponSetup(newSetupObject);
}
void WeaponModel::CallMeleeWeaponUpgradeEvent(Ptr<ToolData> data) {
    MeleeWeaponData = std::move(data);
    // Sends the member, as the parameter is empty after the move.
    OnUpdateMeleeWeaponData(MeleeWeaponData);
}

Ptr<AudioData> WeaponModel::GetRangeWeaponShootAudio() {
    if (!RangeWeaponData || !RangeWeaponData->Shots || RangeWeaponData->Shots->HitSounds.empty()) return nullptr;
    const auto& sounds = RangeWeaponData->Shots->HitSounds;
    // With three sounds the index runs 0, 1, 2, and the 3 that follows starts over at 0.
    if (_hitSoundIndex >= std::ssize(sounds)) _hitSoundIndex = 0;  // also after a change of guns
    return sounds[_hitSoundIndex++];
}

}  // namespace game
