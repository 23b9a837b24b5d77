#pragma once

#include "game/entities/enemies/states/BaseEnemyState.h"

// Enemies that break what stands in their way. Each takes a place of its own around it.

namespace game {

class BaseTargetEnemyState : public BaseEnemyState {
public:
    using BaseEnemyState::BaseEnemyState;
    void Enter() override;
};

class TargetFollowEnemyState final : public BaseTargetEnemyState {
public:
    using BaseTargetEnemyState::BaseTargetEnemyState;
    void Enter() override;
    void LogicUpdate() override;
    void LateUpdate() override;
    void Exit() override;

private:
    void Approach();
    bool IsHeldUp() const;

    Ref<IObstacle> _approached;
};

class TargetAttackEnemyState final : public BaseTargetEnemyState {
public:
    using BaseTargetEnemyState::BaseTargetEnemyState;
    void Enter() override;
    void LogicUpdate() override { model->CallCharacterOverlapEvent(); }
    void LateUpdate() override;
    void Exit() override;

private:
    void OnAttackComplete();
};

}  // namespace game
