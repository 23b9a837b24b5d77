#pragma once

#include "engine/animation/Tween.h"
#include "game/entities/enemies/states/BaseEnemyState.h"

// Enemies that guard a place: they hunt whoever comes near, and go home when they lose sight.

namespace game {

class IdleZoneEnemyState final : public BaseEnemyState {
public:
    using BaseEnemyState::BaseEnemyState;
    void Enter() override;
    void LogicUpdate() override { model->CallCharacterOverlapEvent(); }
    void Exit() override;

private:
    Tween _lookAt;
};

/// Goes home.
class MotionToZoneEnemyState final : public BaseEnemyState {
public:
    using BaseEnemyState::BaseEnemyState;
    void Enter() override;
    void LogicUpdate() override { model->CallCharacterOverlapEvent(); }
    void LateUpdate() override;
};

class CharacterFollowZoneEnemyState final : public BaseEnemyState {
public:
    using BaseEnemyState::BaseEnemyState;
    void Enter() override;
    void LogicUpdate() override { model->CallCharacterOverlapEvent(); }
    void LateUpdate() override;
};

class CharacterAttackZoneEnemyState final : public BaseEnemyState {
public:
    using BaseEnemyState::BaseEnemyState;
    void Enter() override;
    void Exit() override;

private:
    void OnAttackComplete();
};

/// Keeps its distance and shoots.
class CharacterRangeAttackEnemyState final : public BaseEnemyState {
public:
    using BaseEnemyState::BaseEnemyState;
    void Enter() override;
    void LogicUpdate() override;
    void Exit() override;

private:
    std::optional<Vector3> ShootingPlace() const;
    void Approach();

    Vector3 _place;  // from which it shoots
    bool _isWalking = false;
};

}  // namespace game
