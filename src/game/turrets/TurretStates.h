#pragma once

#include "game/turrets/BaseTurretController.h"

// Each looks for targets while it lasts. Times are game time.

namespace game {

/// At rest. A magazine that was used is full again after a while.
class IdleTurretState final : public BaseTurretState {
public:
    using BaseTurretState::BaseTurretState;
    void Enter() override;
    void LogicUpdate() override;
    void Exit() override;
};

class AimingTurretState final : public BaseTurretState {
public:
    using BaseTurretState::BaseTurretState;
    void Enter() override;
    void LogicUpdate() override;
    void LateUpdate() override;
    void Exit() override;
};

/// Attacks at the pace of its stats. While it has lost its aim it turns on and holds its fire.
class AttackTurretState final : public BaseTurretState {
public:
    using BaseTurretState::BaseTurretState;
    void Enter() override;
    void LogicUpdate() override;
    void LateUpdate() override;
    void Exit() override;

private:
    void PerformAttack();
    /// Holds from one stay to the next: a gun whose targets fall quickly must still finish each shot.
    float _nextAttackTime = 0;
};

class ReloadTurretState final : public BaseTurretState {
public:
    using BaseTurretState::BaseTurretState;
    void Enter() override;
    void LogicUpdate() override;
    void Exit() override;

private:
    void CompleteReload();
};

}  // namespace game
