#pragma once

#include "game/entities/weapons/WeaponController.h"

namespace game {

/// Shows a melee weapon in the shape of its level, while it is in use or on the back.
class VisibilityWeaponView final : public WeaponView {
public:
    void OnSubscribeEvents() override;
    DECLARE_REFLECTION(VisibilityWeaponView, WeaponView)

private:
    void OnUpdateMeleeWeaponMesh(const Ptr<ToolData>& data);

    Ref<SceneObject> _visualHolder;
};

/// A gun's flash and cases, and its glow while it deals double damage.
class VFXWeaponView final : public WeaponView {
public:
    void OnInitializing() override { RefreshGlow(); }
    void OnSubscribeEvents() override;
    DECLARE_REFLECTION(VFXWeaponView, WeaponView)

private:
    void RefreshGlow();
    void ResetParticlesSetup(const Ref<RangeWeaponSetupData>& setup);
    void OnShooted();

    Optional<ParticleSystem> _multiplyFX;
    Ref<ParticleSystem> _muzzleShoot;
    Ref<ParticleSystem> _bullets;
};

}  // namespace game
