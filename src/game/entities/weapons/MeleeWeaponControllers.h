#pragma once

#include "game/entities/weapons/WeaponController.h"

namespace game {

/// What hits at arm's length. All reach equally far.
class BaseMeleeWeaponController : public WeaponController {
public:
    float GetRadius() const override;

    REFLECT_DERIVED(BaseMeleeWeaponController, WeaponController)

protected:
    void OnControllerEnable() override;
    void InstallData() override;
    virtual void PlayHit(SoundHandler& sounds) = 0;
};

/// The hero's tool in her fights. It follows the level of the tool.
class MeleeWeaponController final : public BaseMeleeWeaponController {
public:
    void Construct(Optional<IToolProgressService> toolProgress) { _toolProgress = toolProgress; }

    REFLECT_DERIVED(MeleeWeaponController, BaseMeleeWeaponController)

protected:
    void OnControllerEnable() override;
    void PlayHit(SoundHandler& sounds) override;

private:
    void ResetMeleeWeaponData();
    Ref<IToolProgressService> _toolProgress;
};

class SquadMeleeWeaponController final : public BaseMeleeWeaponController {
public:
    void ResetData() override { InstallData(); }

    REFLECT_DERIVED(SquadMeleeWeaponController, BaseMeleeWeaponController)

protected:
    void PlayHit(SoundHandler& sounds) override;
};

class EnemyMeleeWeaponController final : public BaseMeleeWeaponController {
public:
    /// Without data it puts itself away.
    void ResetData() override;

    REFLECT_DERIVED(EnemyMeleeWeaponController, BaseMeleeWeaponController)

protected:
    void InstallData() override {}  // with each ResetData instead
    void PlayHit(SoundHandler& sounds) override;
};

}  // namespace game
