#pragma once

#include "game/core/StateSwitcherView.h"
#include "game/turrets/TurretViews.h"

namespace game {

using BaseTurretState = ModelState<TurretContext, TurretStateType>;

/// Any turret: it looks for a target, aims, attacks and reloads by itself, from the moment it is switched on. What it
/// looks like and how it hurts is up to its views.
///
///     Idle -> Aiming -> Attack -> Reload -> Aiming ...
///
/// Switched off it lets go of everybody, keeps its ammunition, and begins again in Idle. Without a view that turns it
/// there is no Aiming.
class BaseTurretController final : public BaseController<TurretContext, BaseTurretView>,
                                   public IStateSwitcher<TurretStateType> {
public:
    /// Upgrades change these.
    StatsRegistry& Stats() { return model.Stats(); }
    TurretContext& Context() { return model; }
    TurretStateType CurrentState() const { return _machine.CurrentType(); }
    void SetState(TurretStateType type) override;

    void OnGlobalUpdate() override { _machine.Call(&BaseState::LogicUpdate); }
    void OnGlobalLateUpdate() override { _machine.Call(&BaseState::LateUpdate); }
    DECLARE_REFLECTION(BaseTurretController, ControllerBase)

protected:
    void OnControllerAwake() override;
    void OnInit() override;
    void OnControllerStart() override;
    void OnControllerEnable() override;
    void OnControllerDisable() override;

private:
    Ref<Collider> _collider;  // what others must walk around
    StateMachine<BaseTurretState, TurretStateType> _machine;
};

}  // namespace game
