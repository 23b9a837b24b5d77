#pragma once

#include "game/entities/enemies/states/BaseEnemyState.h"

// Enemies come out of a wall or the floor. When the clip doesn't say that it is over, time does.

namespace game {

class BaseAppearEnemyState : public BaseEnemyState {
public:
    using BaseEnemyState::BaseEnemyState;
    void Enter() override;

protected:
    /// Once in a stay.
    virtual void Complete() = 0;
};

/// For those who walk paths.
class SpawnAppearEnemyState : public BaseAppearEnemyState {
public:
    using BaseAppearEnemyState::BaseAppearEnemyState;
    void Enter() override;
    void Exit() override;

protected:
    void Complete() override;
};

/// For those who may have to climb a fence first.
class AppearEnemyState final : public SpawnAppearEnemyState {
public:
    using SpawnAppearEnemyState::SpawnAppearEnemyState;
    void Enter() override;

protected:
    void Complete() override;
};

/// For guards. Nothing hurts them meanwhile.
class AppearZoneEnemyState final : public BaseAppearEnemyState {
public:
    using BaseAppearEnemyState::BaseAppearEnemyState;
    void Enter() override;
    void Exit() override;

protected:
    void Complete() override;
};

}  // namespace game
