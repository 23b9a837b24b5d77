#pragma once

#include "game/entities/character/states/BaseCharacterState.h"

namespace game {

/// Goes after a place that may move, and stands still beside it. Others make a detour round who has just stopped;
/// after a moment he makes room himself.
class BaseMotionSquadUnitCharacterState : public BaseMotionCharacterState {
public:
    BaseMotionSquadUnitCharacterState(CharacterModel& model, IStateSwitcher<CharacterState>& switcher);
    void Enter() override;
    void LogicUpdate() override;
    void Exit() override;

protected:
    /// None: it stays where it is.
    virtual std::optional<Vector3> GetTarget();
    void OnMotionStateEnter() override;
    void OnIdleStateEnter() override;
    /// To the gun if it has one, else to the tool.
    void Attack();

    SquadUnitCharacterController& Unit() const { return *_unit; }
    PathAgent& Agent() const;
    /// False when one of the calls has led on to another state.
    bool IsCurrent(CharacterState state) const;

private:
    /// The place itself, or one beside the hero while she stands in the way.
    Vector3 RoundHero(Vector3 place) const;
    void UpdateDestination();
    void TurnToTheWay();
    void GatherSpeed();
    void LookForAnotherWay();
    bool ShouldMove() const;
    bool ShouldStop() const;
    float FirstSpeed() const;
    float FullSpeed() const;
    void Stand(bool isLeaving);
    void Walk();

    Ref<SquadUnitCharacterController> _unit;
    bool _isWalking = false;
    std::optional<Vector3> _destination;
    double _stopTime = -1e9;
    float _walkTime = 0;
    float _stuckTime = 0;
    Vector3 _stuckPlace;
    TimerHandle _makingRoom;
};

}  // namespace game
