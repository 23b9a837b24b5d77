#pragma once

#include "game/core/BaseController.h"

namespace game {

class IAttackRadiusResolver;
class IDamageable;
class RangeWeaponSetupData;

/// Where a figure carries weapons: those for close fights at the first two, guns by their size at the others.
struct WeaponPoints {
    Optional<Transform> Back = {};
    Optional<Transform> Hand = {};
    Optional<Transform> OneHandBack = {};
    Optional<Transform> TwoHandBack = {};
    Optional<Transform> SmallHand = {};
    Optional<Transform> BigHand = {};
    DECLARE_REFLECTION(WeaponPoints)
};

/// What a weapon is told, asks and tells. Its controller passes on what the owner commands, its views aim, hit and
/// show.
class WeaponModel final : public BaseModel {
public:
    WeaponModel();
    ~WeaponModel() override;

    Ptr<WeaponData> RangeWeaponData;                              // none for melee weapons
    Ptr<ToolData> MeleeWeaponData;                                // none for guns
    std::unique_ptr<IAttackRadiusResolver> AttackRadiusResolver;  // of the gun that was put in
    WeaponPoints Points;                                          // of its owner's figure
    float SquadDamageMultiplier = 1;                              // of a unit's rarity
    bool IsShowed = false;
    bool IsMultiply = false;      // the hero's gun has its double damage
    bool IsPlayerDamage = false;  // the hero's gun: her perks, streaks, contact rules and extra shots count
    int OverrideDamage = 0;       // of an enemy's weapon, as the next
    float OverrideFireRate = 0;

    // Asked of the owner

    /// Who fights with it. Enemies' weapons have none.
    Query<Ref<IDamageable>> WeaponOwnerRequest;
    Query<bool> CanShoot;

    // Commands of the owner

    Event<> OnShow;
    Event<> OnHide;
    /// Once a frame while it fights.
    Event<> OnAiming;
    Event<> OnPutToHand;
    Event<> OnPutToBack;
    /// The same, growing there out of nothing.
    Event<> OnSpawnHand;
    Event<> OnSpawnBack;
    /// Between the two a melee weapon hits what it touches.
    Event<> OnMeleeAttackHitStart;
    Event<> OnMeleeAttackHitEnd;

    // What the views do

    /// There is somebody in the line of fire: there.
    Event<Vector3> OnTryAttack;
    /// Once a shot, however many bullets it has.
    Event<> OnShooted;
    /// The pause after a shot is over.
    Event<> SetNextShootAnimType;
    /// Once for each target.
    Event<> OnMeleeHit;
    Event<> OnSuccessAttack;
    /// A hit of this weapon killed its target.
    Event<> OnFatalHited;

    // What changed about it

    Event<> OnPointsChanged;
    /// The number of the animation set for the gun that was put in.
    Event<int> OnChangeToRifleWeaponType;
    Event<Ref<RangeWeaponSetupData>> OnUpdateRangeWeaponSetup;
    Event<Ptr<ToolData>> OnUpdateMeleeWeaponData;
    Event<> OnMultiplyStatusUpdated;

    void SetMeleeWeaponData(Ptr<ToolData> data) { MeleeWeaponData = std::move(data); }
    void OverriderWeaponSettings(int damage, float fireRate);
    void Show();
    void Hide();
    void SetMultiplyStatus(bool isMultiply);
    void CallRangeWeaponUpgradeEvent(Ptr<WeaponData> data, const Ref<RangeWeaponSetupData>& newSetupObject);
    void CallMeleeWeaponUpgradeEvent(Ptr<ToolData> data);
    /// The gun's sounds in turn. None for a gun without.
    Ptr<AudioData> GetRangeWeaponShootAudio();

private:
    int _hitSoundIndex = 0;  // of the next one

    DECLARE_REFLECTION(WeaponModel, BaseModel)
};

}  // namespace game
