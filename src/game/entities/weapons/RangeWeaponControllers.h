#pragma once

#include "game/entities/weapons/CombatStats.h"
#include "game/entities/weapons/WeaponController.h"

namespace game {

class IWeaponX2BoostService;

/// A gun. What its data names as its own object hangs below it, one at a time.
class BaseRangeWeaponController : public WeaponController {
public:
    void Construct(Container& container, CombatStats stats);

    /// 2 m before it has data.
    float GetRadius() const override;

    REFLECT_DERIVED(BaseRangeWeaponController, WeaponController)

protected:
    void OnControllerEnable() override;
    void PutIn(const Ptr<WeaponData>& data);
    virtual void PlayShot(SoundHandler& sounds, const Ptr<AudioData>& sound) = 0;

private:
    void OnShooted();

    Ref<Container> _container;
    CombatStats _stats;
    Ref<RangeWeaponSetupData> _actualSetupObject;
};

/// The hero's.
class RangeWeaponController final : public BaseRangeWeaponController {
public:
    void Construct(Optional<IWeaponX2BoostService> weaponX2Boost) { _weaponX2Boost = weaponX2Boost; }

    void SetNewWeaponDataObject(const Ptr<WeaponData>& data) { PutIn(data); }

    REFLECT_DERIVED(RangeWeaponController, BaseRangeWeaponController)

protected:
    void OnControllerEnable() override;
    void InstallData() override;
    void PlayShot(SoundHandler& sounds, const Ptr<AudioData>& sound) override;

private:
    Ref<IWeaponX2BoostService> _weaponX2Boost;
};

class SquadRangeWeaponController final : public BaseRangeWeaponController {
public:
    void ResetData() override { InstallData(); }

    REFLECT_DERIVED(SquadRangeWeaponController, BaseRangeWeaponController)

protected:
    void InstallData() override;
    void PlayShot(SoundHandler& sounds, const Ptr<AudioData>& sound) override;
};

class EnemyRangeWeaponController final : public BaseRangeWeaponController {
public:
    /// Without data it puts itself away. Data without an object changes nothing.
    void ResetData() override;

    REFLECT_DERIVED(EnemyRangeWeaponController, BaseRangeWeaponController)

protected:
    void PlayShot(SoundHandler& sounds, const Ptr<AudioData>& sound) override;
};

}  // namespace game
