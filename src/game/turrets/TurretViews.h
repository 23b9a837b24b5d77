#pragma once

#include "game/turrets/TurretContext.h"

// What a kind of turret is made of. Each of these may be missing, and others that only follow the context may be added.

namespace game {

using BaseTurretView = Initiable<TurretContext>;

/// Finds the target and lets it go: in the context, where all others read it.
class TurretOverlapView : public BaseTurretView {
public:
    /// Off and on again with each new state; the search then begins anew, while the old target stays until it ends.
    virtual void SetSearching(bool isSearching) = 0;
    /// Every frame.
    virtual void Tick() = 0;
};

/// Turns the turret towards its target. It goes by real time, so it doesn't hang on the speed of the game.
class TurretRotationView : public BaseTurretView {
public:
    /// The turret fires only while this is so.
    virtual bool IsAimed() const = 0;
    /// A new target: from here on it isn't aimed until it says so.
    virtual void BeginAiming() = 0;
    /// Every frame.
    virtual void RotateTo(const ITurretTarget& target) = 0;
    virtual void RotateToDefault() = 0;
};

/// Hurts. Whatever lasts, it ends in OnUnsubscribeEvents and when the context tells of another state.
class TurretAttackView : public BaseTurretView {
public:
    virtual void OnEnterAttack() {}
    /// As often as the turret's stats say; the ammunition is taken by the state.
    virtual void ExecuteAttack() = 0;
    /// The event of the attack's clip, if this view lies beside the animator.
    virtual void AttackFire() {}
};

}  // namespace game
