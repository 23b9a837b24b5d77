#pragma once

#include "game/entities/character/states/SquadStandoff.h"
#include "game/entities/character/states/SquadUnitMotionStates.h"

// How units of the crew fight.

namespace game {

class IObstacle;

/// Looks at its enemy while it walks to where it wants to stand.
class BaseSquadUnitAttackCharacterState : public BaseAttackCharacterState {
public:
    BaseSquadUnitAttackCharacterState(CharacterModel& model, IStateSwitcher<CharacterState>& switcher);
    void Enter() override;
    void LogicUpdate() override;
    void Exit() override;

protected:
    /// None: it stays where it is.
    virtual std::optional<Vector3> GetTarget() = 0;

    SquadUnitCharacterController& Unit() const { return *_unit; }
    PathAgent& Agent() const;

private:
    void Go(Vector3 place);
    void Stand();
    void ShowSteps();

    Ref<SquadUnitCharacterController> _unit;
    bool _isWalking = false;
    Vector3 _shownDirection;
    float _formerEndReachedDistance = 0;
};

// At arm's length, for those without a gun

class MeleeAttackEnterSquadState final : public BaseSquadUnitAttackCharacterState {
public:
    using BaseSquadUnitAttackCharacterState::BaseSquadUnitAttackCharacterState;
    void Enter() override;

protected:
    std::optional<Vector3> GetTarget() override;
};

class MeleeAttackSquadState final : public BaseSquadUnitAttackCharacterState {
public:
    using BaseSquadUnitAttackCharacterState::BaseSquadUnitAttackCharacterState;
    void Enter() override;
    void LogicUpdate() override;
    void LateUpdate() override { model->CallAimingEvent(); }
    void Exit() override;

protected:
    std::optional<Vector3> GetTarget() override;

private:
    void ReleaseClaim();

    // Its place at an enemy that several attack at once
    Ref<IObstacle> _claimedObstacle;
    std::optional<Vector3> _claimedAttackPoint;
};

class MeleeAttackExitSquadState final : public BaseMotionSquadUnitCharacterState {
public:
    using BaseMotionSquadUnitCharacterState::BaseMotionSquadUnitCharacterState;
    void Enter() override;

private:
    void PutAway();
};

// With a gun, from a distance

class BaseRangeAttackSquadState : public BaseSquadUnitAttackCharacterState {
public:
    using BaseSquadUnitAttackCharacterState::BaseSquadUnitAttackCharacterState;
    void Enter() override;

protected:
    std::optional<Vector3> GetTarget() override;

private:
    SquadStandoff Standoff() const;
    Vector3 ChoosePlace(const SquadStandoff& standoff);

    float _optimalDistance = 0;
    SquadStandoff::Offset _offset;
    std::optional<Vector3> _place;
    double _placeTime = 0;
    bool _isSteppingBack = false;
    Vector3 _enemyPlace;  // when it began to step back
};

class RangeAttackEnterSquadState final : public BaseRangeAttackSquadState {
public:
    using BaseRangeAttackSquadState::BaseRangeAttackSquadState;
    void Enter() override;
};

class RangeAttackSquadState final : public BaseRangeAttackSquadState {
public:
    using BaseRangeAttackSquadState::BaseRangeAttackSquadState;
    void Enter() override;
    void LateUpdate() override { model->CallAimingEvent(); }
    void Exit() override;
};

class RangeAttackExitSquadState final : public BaseMotionSquadUnitCharacterState {
public:
    using BaseMotionSquadUnitCharacterState::BaseMotionSquadUnitCharacterState;
    void Enter() override;

private:
    void PutAway();
};

}  // namespace game
