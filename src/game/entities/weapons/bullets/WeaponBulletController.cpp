/*
 * Takes a bullet from its pool, arms it with one shot and sends it back when it is done. The
 * model's Call methods set IsInteractable and then raise the events that the views and the
 * controller listen to. A flight ends in one of two ways: a stop, which leaves the bullet lying
 * for a delay, or the end of its distance, which returns it at once.
 */
#include "game/entities/weapons/bullets/WeaponBulletController.h"

#include "engine/objects/Pool.h"
#include "game/audio/SoundHandler.h"
#include "game/entities/weapons/shots/IBulletDamageApplier.h"

namespace game {

DEFINE_REFLECTION(WeaponBulletData, NoBase, LifeTimeOverDelay, DurationPerDistanceUnit, Curve, Distance,
                  BodyHitAudioData, ObjectsHitAudioData)
REGISTER_TYPE(WeaponBulletData);
DEFINE_REFLECTION(WeaponBulletModel, BaseModel, Data)
REGISTER_TYPE(WeaponBulletController);

// Model

void WeaponBulletModel::CallFireEvent(Vector3 direction) {
    // Before the event, because a bullet fired from within an enemy hits while the event is still
    // running, and the views ignore hits when this is false.
    IsInteractable = true;
    OnFire(direction);
}
void WeaponBulletModel::CallObstacleHitEvent() {
    IsInteractable = false;
    OnObstacleVFXRequested();
    OnBulletStopped();
}
void WeaponBulletModel::CallBulletStoppedEvent() {
    IsInteractable = false;
    OnBulletStopped();
}
// Raises no stop, so no delay is started: a bullet that hit nothing has nothing left to show.
void WeaponBulletModel::CallLifeTimeOver() {
    IsInteractable = false;
    OnLifeTimeOver();
}

// Controller

void WeaponBulletController::Shoot(const SceneObject& bullet, Vector3 muzzle, Quaternion rotation,
                                   const BulletServices& services, BulletShot shot) {
    const Ref<SceneObject> copy = Pool::Take(bullet, muzzle, rotation);
    const Ref<WeaponBulletController> controller = copy->Get<WeaponBulletController>();
    WeaponBulletModel& model = controller->model;
    // Everything is filled in before the fire event, whose listeners read the services and the
    // shot right away.
    model.Services = services;
    model.Shot = std::move(shot);
    model.MuzzlePosition = muzzle;
    model.CallFireEvent(copy->Transform().Forward());
}

void WeaponBulletController::OnControllerEnable() {
    subscriptions.Add(model.OnLifeTimeOver, Bind<&WeaponBulletController::OnLifeTimeOver>(this));
    subscriptions.Add(model.OnBulletStopped, Bind(this, [this] {
                          // The handle is kept so that disabling the controller can cancel it. A
                          // leftover timer could otherwise return the bullet in the middle of its
                          // next use.
                          _lifeTimeOver =
                              After(model.Data->LifeTimeOverDelay, Bind<&WeaponBulletController::OnLifeTimeOver>(this));
                      }));
    subscriptions.Add(model.OnObstacleVFXRequested, Bind(this, [this] {
                          if (!model.Services.Sounds) return;
                          model.Services.Sounds->PlayBulletObjectHit(model.Data->ObjectsHitAudioData.GetNext(),
                                                                     Owner().Transform().Position());
                      }));
    subscriptions.Add(model.OnEnemyVFXRequested, Bind(this, [this] {
                          if (!model.Services.Sounds) return;
                          model.Services.Sounds->PlayBulletBodyHit(model.Data->BodyHitAudioData.GetNext(),
                                                                   Owner().Transform().Position());
                      }));
}

void WeaponBulletController::OnLifeTimeOver() { Pool::Return(Ref<Object>(Owner())); }

}  // namespace game
