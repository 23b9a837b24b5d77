#pragma once

#include "game/entities/weapons/WeaponModel.h"

namespace game {

/// Does one job of a weapon: aims, hits, lies in the hand, shines.
class WeaponView : public Initiable<WeaponModel> {
public:
    REFLECT(WeaponView)
};

/// A weapon as whoever carries it uses it. It never decides when to attack.
class WeaponController : public BaseController<WeaponModel, WeaponView> {
public:
    void Construct(Optional<SoundHandler> soundHandler) { _soundHandler = soundHandler; }

    /// It wants to be seen shooting: now, and differently the next time.
    Event<> OnAskForRangeAttackAnim;
    Event<> OnAskForNextShootAnimationType;
    /// A hit landed.
    Event<> OnSuccessAttacked;

    WeaponModel& Model() { return model; }
    /// How far it reaches.
    virtual float GetRadius() const = 0;
    /// How far its owner looks for somebody to attack.
    float GetOverlapAttackRadius() const;
    /// Takes over what the owner wrote into the model: enemies come back with other weapons, the crew improves.
    virtual void ResetData() {}

    void SetPoints(const WeaponPoints& points);
    void Show() { model.Show(); }
    void Hide() { model.Hide(); }
    void PutToHand() { model.OnPutToHand(); }
    void PutToBack() { model.OnPutToBack(); }
    void SpawnToHand() { model.OnSpawnHand(); }
    void SpawnToBack() { model.OnSpawnBack(); }
    void MeleeAttackHitStart() { model.OnMeleeAttackHitStart(); }
    void MeleeAttackHitEnd() { model.OnMeleeAttackHitEnd(); }
    void Aiming() { model.OnAiming(); }

    REFLECT_DERIVED(WeaponController, ControllerBase)

protected:
    void OnControllerStart() override { DelayedInitializing().Forget(); }
    void OnControllerEnable() override;
    void OnControllerDisable() override;
    /// Once, when its owner has given it its data.
    virtual void InstallData() {}
    SoundHandler* Sounds() const { return _soundHandler.Get(); }

    Subscriptions subscriptions;

private:
    Task<> DelayedInitializing();
    Ref<SoundHandler> _soundHandler;
};

}  // namespace game
