#pragma once

#include "game/entities/enemies/AimTargetPoint.h"
#include "game/entities/enemies/EnemyData.h"
#include "game/entities/enemies/IEnemyDamageable.h"
#include "game/loot/LootableController.h"

// What the hero practises on. They write down what they are told.

namespace game {

class DummyEnemy : public Component, public IEnemyDamageable {
public:
    // The aim point is added too, because GetTargetPoint looks for it on the same object.
    static Ref<DummyEnemy> Make(Vector3 place = {}) {
        const auto object = CreateObject("Dummy");
        object->Transform().SetPosition(place);
        object->Add<AimTargetPoint>();
        return object->Add<DummyEnemy>();
    }

    bool IsDead() const override { return Health <= 0; }
    Vector3 GetPosition() const override { return Owner().Transform().Position(); }
    Ref<Transform> GetTransform() const override { return Ref<Transform>(Owner().Transform()); }
    // Lowers Health and nothing else. OnEnemyKilled isn't raised at zero, so a test that needs it
    // raises it itself.
    void ApplyDamage(const DamageInfo& info) override { Health -= info.Damage; }
    void SimpleScale(float) override {}
    Ptr<IEnemyData> Data() const override { return {}; }
    bool IsAvailable() const override { return !IsDead(); }
    bool IsActivated() const override { return IsActive; }
    void SetOverlapActivated(bool isActivated) override { IsActive = isActivated; }
    bool IsDamageBlocked() const override { return false; }
    Vector3 GetAimPosition() const override { return GetPosition(); }
    Vector3 GetAimVelocity() const override { return {}; }
    Ref<Transform> GetHitEffectPoint() const override { return GetTransform(); }
    void Push(Vector3) override { Heard += "pushed "; }
    void SimplePush(Vector3) override { Heard += "shoved "; }
    void StartEffect(EffectFX, const EffectContext&) override { Heard += "effect "; }
    void StopEffect(EffectFX) override { Heard += "effect over "; }
    void TrySetTarget(const Ref<IDamageable>&) override { Heard += "hunts "; }
    Ref<AimTargetPoint> GetTargetPoint() const override { return Owner().Get<AimTargetPoint>(); }
    void SetAsTarget() override { Heard += "target "; }
    void Noticed() override { Heard += "noticed "; }
    void LostAsTarget() override { Heard += "lost "; }
    void AttackRelease() override { Heard += "release "; }

    int Health = 10;
    bool IsActive = true;
    // One word for each noted call, in order and with a space after it, so two calls read "target
    // lost ".
    std::string Heard;
};

class DummyThing : public LootableController {
public:
    static Ref<DummyThing> Make(Vector3 place = {}) {
        const auto object = CreateObject("Thing");
        object->Transform().SetPosition(place);
        return object->Add<DummyThing>();
    }

    // Zero by default. A test raises NeededLevel to make the thing too hard for her tool.
    int Level() const override { return NeededLevel; }
    bool IsDestroyed() const override { return Health < 1; }
    bool IsOverlapActive() const override { return true; }
    Vector3 GetClosestPoint(Vector3) const override { return Owner().Transform().Position(); }
    // Everyone gets the same point. The reservation is noted but keeps nobody else away.
    Vector3 GetSquadPoint(const Ref<Transform>&) override {
        Heard += "reserved ";
        return Owner().Transform().Position();
    }
    void ReleaseSquadPoint(const Ref<Transform>&) override { Heard += "given back "; }
    // Only notes the blow. Health goes down through DamageReceive and CritDamageReceive, which
    // take off the same amount here.
    void Hit(bool, bool isCrit) override { Heard += isCrit ? "crit " : "hit "; }
    void FailHit(bool) override { Heard += "fail "; }
    void CallFx(FXType) override {}
    void DamageReceive(int damage) override { Health -= damage; }
    void CritDamageReceive(int damage) override { Health -= damage; }

    int Health = 10;
    int NeededLevel = 0;
    std::string Heard;
};

}  // namespace game
