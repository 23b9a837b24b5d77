#pragma once

#include "engine/events/Event.h"
#include "game/core/BaseController.h"

namespace engine {
class Transform;
}

namespace game {

class IDamagable;
class ToolData;
class WeaponData;

/// What a weapon asks its owner and tells it.
class WeaponModel final : public BaseModel {
public:
    /// Who fights with it.
    Query<Ref<IDamagable>> WeaponOwnerRequest;
    Query<bool> CanShoot;
    /// The number of the animation set for the gun that was put in.
    Event<int> OnChangeToRifleWeaponType;
    /// A hit of this weapon killed its target.
    Event<> OnFatalHited;

    void SetMeleeWeaponData(Ptr<ToolData> data) { MeleeWeaponData = std::move(data); }

    Ptr<ToolData> MeleeWeaponData;    // none for guns
    Ptr<WeaponData> RangeWeaponData;  // none for melee weapons
};

/// Where a figure carries weapons: those for close fights at the first two, guns by their size at the others.
struct WeaponPoints {
    Ref<Transform> Back = {};
    Ref<Transform> Hand = {};
    Ref<Transform> OneHandBack = {};
    Ref<Transform> TwoHandBack = {};
    Ref<Transform> SmallHand = {};
    Ref<Transform> BigHand = {};
};

/// A weapon as whoever carries it uses it.
class WeaponController : public BaseController<WeaponModel, Initiable<WeaponModel>> {
public:
    /// It wants to be seen shooting: now, and differently the next time.
    Event<> OnAskForRangeAttackAnim;
    Event<> OnAskForNextShootAnimationType;
    /// A hit landed.
    Event<> OnSuccessAttacked;

    WeaponModel& Model() { return model; }
    /// How far it reaches.
    virtual float GetRadius() const { return 0; }
    virtual void ResetData() {}

    virtual void SetPoints(const WeaponPoints&) {}
    virtual void Show() {}
    virtual void Hide() {}
    virtual void PutToHand() {}
    virtual void PutToBack() {}
    /// The same, growing there out of nothing.
    virtual void SpawnToHand() {}
    virtual void SpawnToBack() {}
    /// Between the two a melee weapon hits what it touches.
    virtual void MeleeAttackHitStart() {}
    virtual void MeleeAttackHitEnd() {}
    /// Once a frame while its owner fights.
    virtual void Aiming() {}
};

class RangeWeaponController : public WeaponController {
public:
    virtual void SetNewWeaponDataObject(Ptr<WeaponData> data) { model.RangeWeaponData = std::move(data); }
};

}  // namespace game
