#pragma once

#include "game/entities/weapons/bullets/WeaponBulletModel.h"
#include "game/turrets/TurretViews.h"

namespace game {

/// A gun. An attack only loads its shots; each leaves the next barrel when the clip says so. Lies beside the animator.
class ProjectileTurretAttackView final : public TurretAttackView {
public:
    void Construct(BulletServices services) { _services = std::move(services); }

    void OnEnterAttack() override;
    void ExecuteAttack() override;
    void AttackFire() override;
    /// Nor does its clip go on.
    void OnUnsubscribeEvents() override { _pendingShots = 0; }
    DECLARE_REFLECTION(ProjectileTurretAttackView)

private:
    struct FirePoint {
        Ref<Transform> Point;
        Ref<ParticleSystem> MuzzleFx;
        DECLARE_REFLECTION(FirePoint)
    };
    Quaternion ResolveShotRotation(const Transform& muzzle) const;

    std::vector<FirePoint> _firePoints;
    int _shotsPerAttack = 1;
    BulletServices _services;
    size_t _fireIndex = 0;
    int _pendingShots = 0;
};

}  // namespace game
