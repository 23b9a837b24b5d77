#pragma once

#include "game/entities/enemies/states/BaseEnemyState.h"

// Beginning and end of an enemy, and what members of a wave do before they set out.

namespace game {

class NoneEnemyState final : public BaseEnemyState {
public:
    using BaseEnemyState::BaseEnemyState;
};

/// Lives, and waits for whoever sends it.
class IdleEnemyState final : public BaseEnemyState {
public:
    using BaseEnemyState::BaseEnemyState;
    void Enter() override;
};

class DeathEnemyState final : public BaseEnemyState {
public:
    using BaseEnemyState::BaseEnemyState;
    void Enter() override;
};

class GameOverEnemyState final : public BaseEnemyState {
public:
    using BaseEnemyState::BaseEnemyState;
    void Enter() override;
};

/// Waits before its target until somebody comes near.
class AwaitEnemyState final : public BaseEnemyState {
public:
    using BaseEnemyState::BaseEnemyState;
    void Enter() override;
    void LogicUpdate() override { model->CallCharacterWaveOverlapEvent(); }
    void LateUpdate() override;
    void Exit() override;

private:
    bool _isAwaitPosReached = false;
};

/// Waits to hear whether there is a fence in its way.
class WaveAwaitEnemyState final : public BaseEnemyState {
public:
    using BaseEnemyState::BaseEnemyState;
    void Enter() override;
};

class FenceMotionEnemyState final : public BaseEnemyState {
public:
    using BaseEnemyState::BaseEnemyState;
    void Enter() override;
    void LateUpdate() override;
    void Exit() override;
};

class FenceClimbEnemyState final : public BaseEnemyState {
public:
    using BaseEnemyState::BaseEnemyState;
    void Enter() override;
    void Exit() override;
};

}  // namespace game
