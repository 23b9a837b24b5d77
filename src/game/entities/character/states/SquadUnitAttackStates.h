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
    Vector3 _wayLeft;  // where it stands as near as it gets: its place may lie inside a nest or behind a wall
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
    /// It can't be struck from where she can go.
    bool IsDividedFromHero(Vector3 place) const;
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
    /// Where it wants to stand, and for whom.
    struct Choice {
        std::optional<Vector3> Place;
        Vector3 Enemy;
        Vector3 Hero;
        float ShortestWay = std::numeric_limits<float>::infinity();  // that was left so far
        double ShortestWayTime = 0;
    };
    SquadStandoff Standoff() const;
    bool IsHindered(double now);
    bool IsStillGood(const SquadStandoff& standoff) const;
    std::optional<Vector3> ChoosePlace(const SquadStandoff& standoff) const;

    float _optimalDistance = 0;
    SquadStandoff::Offset _offset;
    std::optional<Choice> _choice;
    double _choiceTime = 0;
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
