/*
 * Finds something to shoot at and fires guns, for enemies as well as for the hero and her crew. An
 * aiming view casts a ray and passes the point it hit to the model as an attempt to attack; a
 * shooting view takes that up if its pause is over, fires, and starts the next pause. The shared
 * base decides when to shoot, and the derived views decide what leaves the muzzle. A setup must
 * have arrived first, since it brings the fire point and lets TakeGun build the resolvers that
 * firing uses.
 */
#include "game/entities/weapons/guns/GunViews.h"

#include "engine/physics/Physics.h"
#include "game/config/GameConfig.h"
#include "game/device/HapticController.h"
#include "game/entities/character/CharacterConfig.h"
#include "game/entities/character/model/BaseCharacterController.h"
#include "game/entities/enemies/EnemyConfig.h"
#include "game/entities/weapons/AimLeadPositionResolver.h"
#include "game/entities/weapons/AimPoint.h"
#include "game/entities/weapons/RangeWeaponSetupData.h"
#include "game/entities/weapons/WeaponData.h"
#include "game/entities/weapons/bullets/WeaponBulletController.h"
#include "game/entities/weapons/shots/IBulletDamageApplier.h"
#include "game/entities/weapons/shots/MultishotConfig.h"
#include "game/entities/weapons/shots/StatsShotResolvers.h"
#include "game/progression/PerksBonusProvider.h"

namespace game {

DEFINE_REFLECTION(BaseAimRangeWeaponView, WeaponView, _aimPoint)
REGISTER_TYPE(AimRangeWeaponView);
REGISTER_TYPE(EnemyAimRangeWeaponView);
REGISTER_TYPE(AttackRangeWeaponView);
REGISTER_TYPE(EnemyAttackRangeWeaponView);

// Aiming

void BaseAimRangeWeaponView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnAiming, Bind(this, [this] {
                          // No hit, no attempt: the gun stays silent until a ray meets something
                          // in the target layers.
                          if (const auto target = DetectTarget()) Model->OnTryAttack(*target);
                      }));
}

std::optional<Vector3> BaseAimRangeWeaponView::DetectTarget() const {
    constexpr float WithoutGun = 2;  // metres
    // The reach is asked anew for each ray, so a change of the radius counts from the next one.
    const float reach = Model->AttackRadiusResolver ? Model->AttackRadiusResolver->Resolve() : WithoutGun;
    const std::optional<RayHit> hit =
        Physics::Current()->Raycast(_aimPoint->GetWorldPosition(), _aimPoint->GetForwardDirection(), reach, Targets());
    return hit ? std::optional(hit->Point) : std::nullopt;
}

LayerMask AimRangeWeaponView::Targets() const { return GameConfig::Instance->Character->Overlap.Layer; }
LayerMask EnemyAimRangeWeaponView::Targets() const { return GameConfig::Instance->Enemy->Combat.LayerRangeAttack; }

// Shooting

void BaseAttackRangeWeaponView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnTryAttack, Bind<&BaseAttackRangeWeaponView::Attack>(this));
    subscriptions.Add(Model->OnUpdateRangeWeaponSetup, Bind<&BaseAttackRangeWeaponView::ResetFirePoint>(this));
}

void BaseAttackRangeWeaponView::OnUnsubscribeEvents() { _pause.Cancel(); }

void BaseAttackRangeWeaponView::ResetFirePoint(const Ref<RangeWeaponSetupData>& setup) {
    // Taking the gun off leaves no fire point, which is what makes Attack refuse and delayed extra
    // shots give up.
    firePoint = setup ? setup->FirePoint : nullptr;
    if (Model->RangeWeaponData) TakeGun(*Model->RangeWeaponData);
}

void BaseAttackRangeWeaponView::Attack(Vector3 target) {
    // Attempts during the pause are dropped, not queued, so a target has to be seen again
    // afterwards.
    if (_pause.IsPending() || !firePoint || !Model->CanShoot()) return;
    Fire(target);
    Model->OnSuccessAttack();
    Model->OnShooted();
    // The timer is the cooldown itself, and when it ends it also chooses the animation for the
    // next shot. The length is worked out anew after each shot, so perks and boosts that change
    // take effect from the next pause.
    _pause = After(Pause(), Bind(this, [this] { Model->SetNextShootAnimType(); }));
}

void BaseAttackRangeWeaponView::Shoot(Vector3 place, Quaternion rotation, BulletShot shot) const {
    const WeaponData& gun = *Model->RangeWeaponData;
    // Fills in what is the same for every shooter and overwrites whatever the caller put into
    // these fields. Damage, shooter and contact rules remain the caller's.
    shot.Hit.ScaleImpact = gun.ScaleImpact;
    shot.PushForce = pushForceResolver->Resolve();
    shot.OnKill = Bind(Model.Get(), [model = Model.Get()] { model->OnFatalHited(); });
    WeaponBulletController::Shoot(*gun.BulletPrefab, place, rotation, bulletServices, std::move(shot));
}

// Only the push needs a resolver, because the damage comes straight from the model.
void EnemyAttackRangeWeaponView::TakeGun(const WeaponData& gun) { pushForceResolver = gun.BuildPushForceResolver({}); }
void EnemyAttackRangeWeaponView::Fire(Vector3 target) {
    // Its muzzle may be above her head, or behind her who stands nose to nose with it.
    const Vector3 muzzle = firePoint->GetWorldPosition();
    // Aims from the muzzle at the point the ray hit, so the bullet meets it even when the gun
    // itself points elsewhere.
    Shoot(muzzle, LookRotation(target - muzzle), {.Hit = {.Damage = Model->OverrideDamage}});
}

// The hero and her crew

AttackRangeWeaponView::AttackRangeWeaponView() = default;
AttackRangeWeaponView::~AttackRangeWeaponView() = default;

void AttackRangeWeaponView::TakeGun(const WeaponData& gun) {
    const CombatStats& stats = _services.Stats;
    _damageResolver = gun.BuildDamageResolver(stats);
    _delayResolver = gun.BuildDelayResolver(stats);
    _critResolver = gun.BuildCritResolver(stats);
    _bulletSpawnPattern = gun.BuildBulletSpawnPattern(stats);
    pushForceResolver = gun.BuildPushForceResolver(stats);
    // The crew stops here: without an applier their bullets hurt the enemy directly, and without a
    // multishot resolver Fire adds no extra shots.
    if (!Model->IsPlayerDamage) return;
    _damageApplier = CreateHeroBulletDamageApplier(stats);
    _multishotResolver = std::make_unique<MultishotStatsResolver>(stats);
}

Ref<BaseCharacterController> AttackRangeWeaponView::OwnerCharacter() const {
    return Cast<BaseCharacterController>(Model->WeaponOwnerRequest());
}

// The point the ray found only says that there is something to shoot at. The direction comes from
// the owner's chosen target.
void AttackRangeWeaponView::Fire(Vector3) {
    const Vector3 direction = AimDirection();
    const BulletSpawnContext context{.MuzzlePosition = firePoint->GetWorldPosition(),
                                     .AimDirection = direction,
                                     .AimRotation = LookRotation(direction)};
    // The list is reused from shot to shot, so what the last one left in it would be fired again.
    _firePoints.clear();
    _bulletSpawnPattern->Resolve(context, _firePoints);
    for (const BulletFirePoint& point : _firePoints) SpawnBullet(point);
    const int extraShots = _multishotResolver ? _multishotResolver->Resolve() : 0;
    for (int i = 0; i < extraShots; ++i) {
        // Extra shots start from the muzzle and aim of this moment, even if the gun has turned by
        // the time they leave. They are single bullets and don't repeat the spawn pattern.
        StartRoutine(MultishotDelayedSpawn({context.MuzzlePosition, context.AimRotation}, i));
    }
}

Vector3 AttackRangeWeaponView::AimDirection() const {
    constexpr float Least = 0.01f;
    if (const auto aim = TargetAim()) return *aim;
    const Vector3 forward = firePoint->GetForwardDirection();
    const Ref<BaseCharacterController> owner = OwnerCharacter();
    // The owner's forward is used only when the fire point's is shorter than 0.1 and there is an
    // owner.
    return forward.SqrLength() < Least && owner ? owner->Owner().Transform().Forward() : forward.Normalized();
}

std::optional<Vector3> AttackRangeWeaponView::TargetAim() const {
    constexpr float Least = 0.01f;
    constexpr float CloseRange = 1;
    const Ref<BaseCharacterController> owner = OwnerCharacter();
    if (!owner || !owner->Model().Target) return {};
    const IEnemyDamageable& target = *owner->Model().Target;
    // Aims at where the target is expected to be, judging by its velocity, not at where it is.
    const Vector3 goal = AimLeadPositionResolver::ResolvePosition(target.GetAimPosition(), target.GetAimVelocity());
    Vector3 way = goal - firePoint->GetWorldPosition();
    // So near that the muzzle may be behind it.
    if (way.SqrLength() < CloseRange) way = ProjectOnPlane(goal - owner->GetPosition(), Vector3::Up);
    // Shorter than 0.1 it gives no reliable direction, and AimDirection then falls back to the
    // gun's own.
    if (way.SqrLength() < Least) return {};
    return way.Normalized();
}

void AttackRangeWeaponView::SpawnBullet(const BulletFirePoint& point) {
    // Rolled for each bullet, so the pellets of one blast can differ in damage and in being
    // critical.
    const CritResult crit = _critResolver->Roll();
    const Ref<IDamageable> owner = Model->WeaponOwnerRequest();
    BulletShot shot{.Hit = {.Damage = BulletDamage(crit),
                            .IsCharacter = Model->IsPlayerDamage,
                            .AttackerTransform = owner ? owner->GetTransform() : nullptr,
                            .IsCritical = crit.IsCrit,
                            .CritLevel = crit.CritLevel},
                    .IsMultiply = Model->IsMultiply,
                    .Shooter = owner,
                    .DamageApplier = _damageApplier};
    // Only the hero's bullets can get contact rules; those of her crew end at the first enemy.
    if (Model->IsPlayerDamage) shot.ContactResolver = BulletContactResolver::TryCreate(_services.Stats);
    if (_services.HapticController) {
        shot.OnHit = Bind<&HapticController::ImpactCharacterHit>(_services.HapticController.Get());
    }
    Shoot(point.Position, point.Rotation, std::move(shot));
}

// The order matters: the critical multiplier goes into the base damage, then come the perks, for
// the crew also their multiplier, then the owner's boost, and rounding up comes last. A crew
// member with base 10, no perks, multiplier 0.75 and no boost gets 7.5, so 8.
int AttackRangeWeaponView::BulletDamage(const CritResult& crit) const {
    const int base = _damageResolver->Resolve(crit.DamageMultiplier);
    const PerksBonusProvider* perks = _services.PerksBonusProvider.Get();
    float damage = 0;
    if (Model->IsPlayerDamage) {
        damage = static_cast<float>(perks ? perks->ModifyGunDamageByPerks(base) : base);
    } else {
        damage = Model->SquadDamageMultiplier * static_cast<float>(perks ? perks->ModifyNPCDamageByPerks(base) : base);
    }
    const Ref<BaseCharacterController> owner = OwnerCharacter();
    return CeilToInt(owner ? owner->GetBoost().Apply(BoostType::Damage, damage) : damage);
}

// The point is taken by value because the routine outlives the call that started it.
Routine AttackRangeWeaponView::MultishotDelayedSpawn(BulletFirePoint point, int index) {
    static const MultishotConfig Default;
    const MultishotConfig& config = _services.MultishotConfig ? _services.MultishotConfig->Config() : Default;
    Random& random = Random::Shared();
    // The wait grows with the index. With delays from 0.1 to 0.2 seconds, the first extra shot
    // leaves after 0.1 to 0.2 and the third after 0.3 to 0.6.
    co_await Seconds(random.Range(config.DelayMin, config.DelayMax) * static_cast<float>(index + 1));
    if (!firePoint) co_return;  // she has taken the gun off
    const float radius = config.OffsetRadius;
    point.Position += Vector3{random.Range(-radius, radius), random.Range(-radius, radius), 0};
    // Crit, perks and boost are worked out now, after the wait, not when the trigger was pulled.
    SpawnBullet(point);
}

float AttackRangeWeaponView::Pause() {
    constexpr float Least = 0.01f;
    float pause = _delayResolver->Resolve();
    if (Model->IsPlayerDamage && _services.PerksBonusProvider) {
        pause = _services.PerksBonusProvider->ModifyGunShootingSpeedByPerks(pause);
    }
    const Ref<BaseCharacterController> owner = OwnerCharacter();
    if (owner) pause = owner->GetBoost().Apply(BoostType::ShootingSpeed, pause);
    // Whatever perks and boosts make of it, at least 0.01 seconds pass between shots, so the pause
    // can't become zero or negative.
    return std::max(pause, Least);
}

}  // namespace game
