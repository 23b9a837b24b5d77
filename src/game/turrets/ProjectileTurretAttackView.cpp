/*
 * Fires bullets in two steps: ExecuteAttack adds shots to _pendingShots, and each AttackFire takes
 * one off and shoots it from the next fire point. A call with nothing loaded does nothing. Damage,
 * target and aim are read when the shot leaves, not when it was loaded.
 */
#include "game/turrets/ProjectileTurretAttackView.h"

#include "game/entities/enemies/AimTargetPoint.h"
#include "game/entities/weapons/AimLeadPositionResolver.h"
#include "game/entities/weapons/bullets/WeaponBulletController.h"
#include "game/turrets/TurretConfig.h"
#include "game/turrets/TurretPresentationViews.h"

namespace game {

DEFINE_REFLECTION(ProjectileTurretAttackView::FirePoint, NoBase, Point, MuzzleFx)
DEFINE_REFLECTION(ProjectileTurretAttackView, NoBase, _firePoints, _shotsPerAttack)
REGISTER_TYPE(ProjectileTurretAttackView);
CALLABLE(TurretAttackView, AttackFire);

void ProjectileTurretAttackView::OnEnterAttack() {
    // A shot of the last stay may still be on its way through its clip.
    if (_pendingShots == 0) _fireIndex = 0;
}

void ProjectileTurretAttackView::ExecuteAttack() {
    constexpr float UsualRate = 4;  // attacks a second that the clip keeps up with by itself
    if (const Ref<Animator> animator = Owner().Get<Animator>()) {
        // Up to 4 attacks a second the pace stays 1; at 6 it is 6 / 4 = 1.5. The clip has to speed
        // up, because it is what releases the shots.
        animator->SetFloat("AttackPace", std::max(1.f, Model->AttackRate() / UsualRate));
    }
    // Adds to the count, so shots that the clip hasn't released yet aren't lost.
    if (Model->HasTarget()) _pendingShots += _shotsPerAttack;
}

void ProjectileTurretAttackView::AttackFire() {
    if (_pendingShots < 1) return;
    --_pendingShots;
    const TurretProjectileConfig& projectile = Model->Config->Projectile;
    if (!projectile.BulletPrefab) return;
    Ref<Transform> muzzle = Owner().Transform();
    if (!_firePoints.empty()) {
        // The modulo makes the barrels take turns: with three points the order is 0, 1, 2, 0.
        const FirePoint& next = _firePoints[_fireIndex++ % _firePoints.size()];
        muzzle = next.Point;
        if (next.MuzzleFx) next.MuzzleFx->Play();
    }
    if (Model->AudioView) Model->AudioView->PlayAttackShot();
    WeaponBulletController::Shoot(*projectile.BulletPrefab, muzzle->Position(), ResolveShotRotation(*muzzle), _services,
                                  {.Hit = {.Damage = Model->Damage(),
                                           .AttackerTransform = Owner().Transform(),
                                           .ScaleImpact = projectile.ScaleImpact},
                                   .PushForce = projectile.PushForce});
}

Quaternion ProjectileTurretAttackView::ResolveShotRotation(const Transform& muzzle) const {
    // A shot may be loaded for a target that dies before the clip fires it. It then leaves
    // straight along the muzzle.
    if (!Model->HasTarget()) return muzzle.Rotation();
    const ITurretTarget& target = *Model->Target;
    const Ref<AimTargetPoint> point = target.GetTargetPoint();
    const Vector3 aim = point ? point->GetTransform()->Position() : target.GetAimPosition();
    const Vector3 direction = AimLeadPositionResolver::ResolvePosition(aim, target.GetAimVelocity()) +
                              Model->Config->Rotation.TargetOffset - muzzle.Position();
    // A target within a centimetre of the muzzle gives no usable direction, so the muzzle's own
    // rotation is kept.
    return direction.SqrLength() < 0.0001f ? muzzle.Rotation() : LookRotation(direction);
}

}  // namespace game
