#pragma once

#include "game/entities/weapons/bullets/WeaponBulletModel.h"

namespace game {

/// A bullet as whoever shoots uses it:
///
///     WeaponBulletController::Shoot(*data.BulletPrefab, muzzle, rotation, _services, {.Hit = {.Damage = 8}});
///
/// It flies, hits and comes back to its pool by itself.
class WeaponBulletController final : public BaseController<WeaponBulletModel, WeaponBulletView> {
public:
    static void Shoot(const SceneObject& bullet, Vector3 muzzle, Quaternion rotation, const BulletServices& services,
                      BulletShot shot);

    REFLECT_DERIVED(WeaponBulletController, ControllerBase)

protected:
    void OnControllerEnable() override;
    void OnControllerDisable() override { _lifeTimeOver.Cancel(); }

private:
    void OnLifeTimeOver();
    TimerHandle _lifeTimeOver;
};

}  // namespace game
