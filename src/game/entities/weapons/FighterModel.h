#pragma once

#include "game/core/BaseController.h"
#include "game/entities/enemies/EffectFX.h"
#include "game/entities/weapons/BoostHandler.h"

namespace game {

/// What the models of hero, crew and enemies have in common: the handling of a gun, and what happens to the body.
class FighterModel : public BaseModel {
public:
    std::string StateName;  // for logs and debug displays
    ::game::BoostHandler BoostHandler;

    /// The body is squashed for a moment.
    Event<float> OnSimpleScale;
    void CallSimpleScale(float strength) { OnSimpleScale(strength); }
    Event<EffectFX> OnStartEffectFX;
    void CallStartEffectFXEvent(EffectFX effect) { OnStartEffectFX(effect); }
    Event<EffectFX> OnStopEffectFX;
    void CallStopEffectFXEvent(EffectFX effect) { OnStopEffectFX(effect); }

    // The gun

    bool CanShoot = false;
    int AnimationSetIndex = 0;  // how the gun is held
    void CallToChangeOnRifleWeaponType(int animationSetIndex) { AnimationSetIndex = animationSetIndex; }
    Event<> OnAiming;
    void CallAimingEvent() { OnAiming(); }
    Event<> OnAskedForShootAnim;
    void CallNeedShootAnimEvent() { OnAskedForShootAnim(); }
    /// Steps while it aims.
    Event<Vector3> OnMoveEnemyAnimEvent;
    void CallMoveSquadAccordingEnemyEvent(Vector3 direction) { OnMoveEnemyAnimEvent(direction); }
    Event<> OnReloadAnimationEnd;
    void CallReloadAnimationEnd() { OnReloadAnimationEnd(); }
    Event<> OnAmmoThrow;
    void CallOnAmmoThrowEvent() { OnAmmoThrow(); }
    Event<> OnAmmoSet;
    void CallOnAmmoSetEvent() { OnAmmoSet(); }
    Event<> OnRangeWeaponSlideUse;
    void CallSlideUseEvent() { OnRangeWeaponSlideUse(); }
    Event<> OnRangeAttackStateExit;  // the gun comes down
    void CallRangeAttackStateExitEvent() { OnRangeAttackStateExit(); }
    REFLECT_DERIVED(FighterModel, BaseModel)
};

}  // namespace game
