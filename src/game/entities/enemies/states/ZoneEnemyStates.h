#pragma once

#include "game/entities/enemies/states/BaseEnemyState.h"

// Enemies that guard a place, as long as nobody comes near.

namespace game {

class IdleZoneEnemyState final : public BaseEnemyState {
public:
    using BaseEnemyState::BaseEnemyState;
    void Enter() override;
    void LogicUpdate() override;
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

}  // namespace game
