/*
 * Moves bullets, applies their damage and shows their effects, as separate views that talk through
 * the events of one shared model. Firing starts the motion, which then announces that the trigger
 * may wake; a contact becomes damage, and then the bullet stops, turns to another enemy or goes
 * straight on. Stopping is announced through the model too, so the motion ends and the visible
 * parts vanish without the views knowing each other. The damaging views check IsInteractable
 * first, so a contact that arrives after the stop does nothing.
 */
#include "game/entities/weapons/bullets/BulletViews.h"

#include "engine/physics/Physics.h"
#include "game/config/GameConfig.h"
#include "game/entities/enemies/EnemyColliderResolver.h"
#include "game/entities/enemies/EnemyConfig.h"
#include "game/entities/enemies/IEnemyRegistry.h"
#include "game/entities/weapons/shots/IBulletDamageApplier.h"
#include "game/rendering/FXPoolProvider.h"

namespace game {

DEFINE_REFLECTION(TriggerBulletView, NoBase, _trigger)
DEFINE_REFLECTION(OverlapedTriggerView, NoBase, _trigger, _damageRadius)
DEFINE_REFLECTION(EnemyTriggerBulletView, NoBase, _trigger)
DEFINE_REFLECTION(VFXBulletView, NoBase, _obstacleContact, _worldBlood, _bulletTrailEffect, _bulletTrailDoubleEffect,
                  _disableWhenHit)
REGISTER_TYPE(MotionBulletView);
REGISTER_TYPE(TriggerBulletView);
REGISTER_TYPE(OverlapedTriggerView);
REGISTER_TYPE(EnemyTriggerBulletView);
REGISTER_TYPE(VFXBulletView);

// Flight

void MotionBulletView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnFire, Bind<&MotionBulletView::Fly>(this));
    // A redirect takes the same path as a shot, so it gets the full Distance again, counted from
    // where the bullet turns.
    subscriptions.Add(Model->OnUpdateMovementDirection, Bind<&MotionBulletView::Fly>(this));
    subscriptions.Add(Model->OnBulletStopped, Bind(this, [this] { _motionTween.Kill(); }));
}

void MotionBulletView::Fly(Vector3 direction) {
    const WeaponBulletData& data = *Model->Data;
    const Ref<Transform> body(Owner().Transform());
    // A zero direction has no rotation to look along, so the bullet keeps the one it has.
    if (direction.SqrLength() > 0) body->SetRotation(LookRotation(direction));
    // The earlier flight has to go first, or two tweens would move the same body and the old one
    // could still end the bullet's life.
    _motionTween.Kill();
    _motionTween =
        Tween::Move(body, body->Position() + direction * data.Distance, data.Distance * data.DurationPerDistanceUnit)
            .SetEase(data.Curve)
            .SetPhase(TweenPhase::Step)
            .OnComplete(Bind<&WeaponBulletModel::CallLifeTimeOver>(Model.Get()));
    // Last, because listeners may find an enemy at this very moment and stop or redirect the
    // bullet. Raised earlier, the stop would find no new tween to kill, and the bullet would move
    // on after its hit.
    Model->OnTriggerActivate();
}

// Enemies

void TriggerBulletView::OnInitializing() { _trigger->EndFlight(); }

void TriggerBulletView::OnSubscribeEvents() {
    subscriptions.Add(_trigger->OnTargetTriggered, Bind<&TriggerBulletView::OnEnemyHit>(this));
    subscriptions.Add(_trigger->OnObstacleTriggered, Bind<&TriggerBulletView::OnObstacleHit>(this));
    // Tied to the shot alone: a redirected bullet gets no new grace against obstacles.
    subscriptions.Add(Model->OnFire, Bind(this, [this](Vector3) { _trigger->BeginObstacleGrace(); }));
    subscriptions.Add(Model->OnTriggerActivate, Bind(this, [this] {
                          // The resolver has to be there before BeginFlight, which already looks
                          // for enemies around the bullet.
                          _trigger->Initialize(Model->Services.Colliders);
                          _trigger->BeginFlight(_left);
                      }));
}

void TriggerBulletView::OnUnsubscribeEvents() {
    // Otherwise a bullet used again would pass through the enemy that its previous shot hit last.
    _left = nullptr;
    if (_trigger) _trigger->EndFlight();
}

void TriggerBulletView::OnEnemyHit(const BulletTriggerHit& hit) {
    if (!Model->IsInteractable) return;
    // Set before FlyOn, which hands it to the trigger as the one not to hit again.
    _left = hit.Damageable;
    // Puts the bullet back to the point behind its start before anything else reads its position:
    // the effects, the contact rules and the way to a next target all begin there.
    if (hit.IsImmediate) Owner().Transform().SetPosition(hit.HitPoint);
    ApplyDamage(hit);
    FlyOn(hit);
}

void TriggerBulletView::ApplyDamage(const BulletTriggerHit& hit) {
    const BulletShot& shot = Model->Shot;
    const Ref<IEnemyDamageable>& enemy = hit.Damageable;
    enemy->SimplePush(hit.Direction * shot.PushForce);
    enemy->Push(hit.Direction * shot.PushForce);

    DamageInfo info = shot.Hit;
    const float factor = shot.ContactResolver ? shot.ContactResolver->DamageFactor() : 1;
    // The factor belongs to this contact, as FlyOn asks the rules for their decision only later.
    // Damage 9 with factor 0.7 gives 6.3 and is rounded to 6.
    info.Damage = RoundToInt(static_cast<float>(info.Damage) * factor);
    info.HitDirection = Owner().Transform().Forward();  // so falls who dies of it
    if (shot.DamageApplier) {
        shot.DamageApplier->Apply(enemy, info, Model->MuzzlePosition);
    } else {
        enemy->ApplyDamage(info);
    }
    // Asked only after the damage, so that the hit that kills is the one reported.
    if (enemy->IsDead()) shot.OnKill();
    if (shot.Shooter) enemy->TrySetTarget(shot.Shooter);
    Model->OnEnemyVFXRequested(hit.IsImmediate ? Ref<Transform>(Owner().Transform()) : enemy->GetHitEffectPoint());
    shot.OnHit();
}

// Three ways on: stop, turn to the next target, or continue. Without contact rules the first enemy
// ends the flight.
void TriggerBulletView::FlyOn(const BulletTriggerHit& hit) {
    BulletContactResolver* contacts = Model->Shot.ContactResolver.get();
    if (!contacts) return Stop();
    // The contact rules always get a list; without a registry it is this empty one.
    static const BulletContactResolver::Enemies Nobody;
    const auto& enemies = Model->Services.Enemies ? Model->Services.Enemies->Enemies() : Nobody;
    const Transform& transform = Owner().Transform();
    const BulletContactResult result =
        contacts->Resolve(hit.Damageable, transform.Position(), transform.Forward(), enemies);
    if (result == BulletContactResult::Stop) {
        Stop();
    } else if (contacts->NextTarget()) {
        RedirectBullet(*contacts->NextTarget());
    } else {
        // The motion tween is still running, so the remaining distance isn't renewed. Should
        // another enemy already be here, this call reports the hit at once and comes back into
        // OnEnemyHit before it returns.
        _trigger->BeginFlight(_left);  // straight on
    }
}

void TriggerBulletView::RedirectBullet(const IEnemyDamageable& target) {
    constexpr float Least = 0.0001f;
    const Vector3 way = target.GetAimPosition() - Owner().Transform().Position();
    // Closer than 0.01 there is no direction worth normalizing, so the bullet ends here instead of
    // flying on with a senseless one.
    if (way.SqrLength() <= Least) return Stop();
    Model->OnUpdateMovementDirection(way.Normalized());
}

void TriggerBulletView::Stop() {
    _trigger->EndFlight();
    Model->CallBulletStoppedEvent();
}

void TriggerBulletView::OnObstacleHit() {
    if (!Model->IsInteractable) return;
    _trigger->EndFlight();
    // Raises the obstacle effect as well as the stop, while Stop raises the stop alone.
    Model->CallObstacleHitEvent();
}

// Areas

void OverlapedTriggerView::OnInitializing() { _trigger->EndFlight(); }

void OverlapedTriggerView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnFire, Bind(this, [this](Vector3) {
                          _trigger->Initialize(Model->Services.Colliders);
                          _trigger->BeginObstacleGrace();
                          // No enemy is left out here: every shot starts fresh, and one who stands
                          // at the muzzle sets it off at once.
                          _trigger->BeginFlight();
                      }));
    subscriptions.Add(_trigger->OnTargetTriggered, Bind(this, [this](const BulletTriggerHit&) {
                          if (!Model->IsInteractable) return;
                          OverlapDamage();
                          Model->Shot.OnHit();
                      }));
    subscriptions.Add(_trigger->OnObstacleTriggered, Bind(this, [this] {
                          if (!Model->IsInteractable) return;
                          OverlapDamage();
                          Model->CallObstacleHitEvent();
                      }));
}

void OverlapedTriggerView::OverlapDamage() {
    const Vector3 center = Owner().Transform().Position();
    std::vector<Ref<Collider>> found;
    // A vector takes however many colliders there are, unlike the fixed array used at the start of
    // a flight.
    Physics::Current()->OverlapSphere(center, _damageRadius, GameConfig::Instance->Enemy->General.EnemyLayer, found);
    for (const Ref<Collider>& collider : found) {
        // The resolver needs no check: the trigger got the same one and reports nothing without
        // it.
        const Ref<IEnemyDamageable> enemy = Model->Services.Colliders->TryResolve(collider);
        if (!enemy) continue;
        // Everyone in the radius gets the same damage, near or far. Only these two fields are
        // passed on, and the push below has length 1 whatever the shot's PushForce is.
        enemy->ApplyDamage({.Damage = Model->Shot.Hit.Damage, .IsCharacter = Model->Shot.Hit.IsCharacter});
        enemy->Push((enemy->GetPosition() - center).Normalized());
    }
}

// Characters

void EnemyTriggerBulletView::OnInitializing() { _trigger->Owner().SetActive(false); }

void EnemyTriggerBulletView::OnSubscribeEvents() {
    const auto turn = [this](bool isOn) { return Bind(this, [this, isOn] { _trigger->Owner().SetActive(isOn); }); };
    subscriptions.Add(Model->OnTriggerActivate, turn(true));
    subscriptions.Add(Model->OnBulletStopped, turn(false));
    // Needed beside the stop: a flight that ends without a hit raises only this event.
    subscriptions.Add(Model->OnLifeTimeOver, turn(false));
    subscriptions.Add(_trigger->OnTargetTriggered, Bind<&EnemyTriggerBulletView::OnCharacterHit>(this));
    subscriptions.Add(_trigger->OnObstacleTriggered, Bind(this, [this] {
                          if (Model->IsInteractable) Model->CallObstacleHitEvent();
                      }));
}

void EnemyTriggerBulletView::OnCharacterHit(const Ref<IDamageableCharacter>& character, Vector3 direction) {
    if (!Model->IsInteractable) return;
    DamageInfo info = Model->Shot.Hit;
    info.HitDirection = direction;
    character->ApplyDamage(info);
    if (character->IsDead()) Model->Shot.OnKill();
    Model->OnEnemyVFXRequested(character->GetTransform());
    Model->Shot.OnHit();
    // One character ends the bullet. This also clears IsInteractable, so a second contact is
    // dropped at the check above.
    Model->CallBulletStoppedEvent();
}

// Effects

void VFXBulletView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnFire, Bind(this, [this](Vector3) { OnFire(); }));
    subscriptions.Add(Model->OnEnemyVFXRequested, Bind<&VFXBulletView::OnEnemyVFX>(this));
    subscriptions.Add(Model->OnObstacleVFXRequested, Bind(this, [this] {
                          PooledVfxSpawner::Play(_obstacleContact, Owner().Transform().Position(), {});
                      }));
    subscriptions.Add(Model->OnBulletStopped, Bind(this, [this] {
                          for (const auto& part : _disableWhenHit) part->SetActive(false);
                      }));
}

void VFXBulletView::OnFire() {
    // Undoes what the stop switched off, since the same object is fired again from the pool. The
    // trails come after it, so one that is also in this list still follows IsMultiply.
    for (const auto& part : _disableWhenHit) part->SetActive(true);
    if (_bulletTrailEffect) _bulletTrailEffect->SetActive(!Model->Shot.IsMultiply);
    if (_bulletTrailDoubleEffect) _bulletTrailDoubleEffect->SetActive(Model->Shot.IsMultiply);
}

void VFXBulletView::OnEnemyVFX(const Ref<Transform>& hitPoint) {
    // Without a hit point there is nobody to count for, so the blood is shown unthrottled.
    if (hitPoint && !EnemyBloodVFXThrottle::CanSpawn(hitPoint->Owner())) return;
    const Transform& transform = Owner().Transform();
    const Vector3 flat = ProjectOnPlane(transform.Forward(), Vector3::Up);
    // A shot straight up or down has no direction along the ground, so the blood then flies along
    // the world's forward.
    PooledVfxSpawner::Play(_worldBlood, transform.Position(),
                           LookRotation(flat.SqrLength() > 0.0001f ? flat : Vector3::Forward));
}

bool EnemyBloodVFXThrottle::CanSpawn(const SceneObject& enemy) {
    constexpr float Window = 0.07f;  // seconds
    constexpr int MostInWindow = 3;
    struct Entry {
        int32_t Enemy = 0;
        float WindowStart = 0;
        int Count = 0;
    };
    // Shared by all bullets, which is what lets the pellets of one blast be counted together.
    // Expired entries leave on every call, so the list stays about as long as the number of
    // enemies hit lately.
    static std::vector<Entry> entries;
    const float now = Clock::Time();
    // Clocks of another run begin anew.
    std::erase_if(entries,
                  [&](const Entry& each) { return now - each.WindowStart > Window || now < each.WindowStart; });
    const auto known = std::ranges::find(entries, enemy.InstanceId(), &Entry::Enemy);
    // Of five pellets at one moment the first makes the entry with Count 1, the next two pass with
    // 1 and 2, and the last two fail with 3 and 4. The window runs from the first hit and later
    // hits don't extend it.
    if (known != entries.end()) return known->Count++ < MostInWindow;
    entries.push_back({.Enemy = enemy.InstanceId(), .WindowStart = now, .Count = 1});
    return true;
}

}  // namespace game
