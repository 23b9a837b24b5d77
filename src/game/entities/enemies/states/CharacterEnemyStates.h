#pragma once

#include "game/entities/enemies/states/BaseEnemyState.h"

// Enemies that came along a path, and met the hero or one of her crew. Afterwards they go on.

namespace game {

class BaseCharacterEnemyState : public BaseEnemyState {
public:
    using BaseEnemyState::BaseEnemyState;

protected:
    void GoOn() { SetState(model->IsPathCompleted ? EnemyState::TargetFollow : EnemyState::PathFollow); }
    void LoseTarget();
};

class CharacterFollowEnemyState final : public BaseCharacterEnemyState {
public:
    using BaseCharacterEnemyState::BaseCharacterEnemyState;
    void Enter() override;
    void LogicUpdate() override { model->CallCharacterOverlapEvent(); }
    void LateUpdate() override;
};

class CharacterAttackEnemyState final : public BaseCharacterEnemyState {
public:
    using BaseCharacterEnemyState::BaseCharacterEnemyState;
    void Enter() override;
    void LateUpdate() override;
    void Exit() override;

private:
    void OnAttackComplete();
};

}  // namespace game
