#pragma once

#include "game/entities/enemies/states/BaseEnemyState.h"

// After the hero or one of her crew.

namespace game {

class FightEnemyState : public BaseEnemyState {
public:
    using BaseEnemyState::BaseEnemyState;
    void Enter() override;

protected:
    /// The one way out of a fight, whoever tells that the target is lost: guards go home, all others go on along their
    /// path.
    void GoBack();
};

class CharacterFollowEnemyState final : public FightEnemyState {
public:
    using FightEnemyState::FightEnemyState;
    void Enter() override;
    void LogicUpdate() override { model->CallCharacterOverlapEvent(); }
    void LateUpdate() override;
};

class CharacterAttackEnemyState final : public FightEnemyState {
public:
    using FightEnemyState::FightEnemyState;
    void Enter() override;
    void LateUpdate() override;
    void Exit() override;

private:
    void OnAttackComplete();
};

/// Keeps its distance and shoots.
class CharacterRangeAttackEnemyState final : public FightEnemyState {
public:
    using FightEnemyState::FightEnemyState;
    void Enter() override;
    void LogicUpdate() override;
    void Exit() override;

private:
    std::optional<Vector3> ShootingPlace() const;
    bool IsHedgeBetween(Vector3 one, Vector3 other) const;
    void Approach();

    Vector3 _place;  // from which it shoots
    bool _isWalking = false;
};

}  // namespace game
