#pragma once

#include "game/entities/character/states/BaseMotionSquadUnitCharacterState.h"

// What a unit of the crew does while nobody fights. It walks by itself to where its state sends it.

namespace game {

/// Runs with the hero, and helps where she breaks something.
class MotionSquadUnitCharacterState final : public BaseMotionSquadUnitCharacterState {
public:
    using BaseMotionSquadUnitCharacterState::BaseMotionSquadUnitCharacterState;
    void Enter() override;
    void LogicUpdate() override;
    void Exit() override;

protected:
    std::optional<Vector3> GetTarget() override;

private:
    bool IsNeededByHero() const;
    void KeepPlaceAtLoot(bool isKept);
    /// Where it is, once she has stood still for a while and it is beside her.
    std::optional<Vector3> RestingPlace();

    bool _isKeepingPlace = false;
    Vector3 _heroPlace;
    double _heroStopTime = 0;
    std::optional<Vector3> _restingPlace;
};

/// Stands at its place in the base until the hero calls.
class WaitForCallSquadCharacterState final : public BaseMotionSquadUnitCharacterState {
public:
    using BaseMotionSquadUnitCharacterState::BaseMotionSquadUnitCharacterState;
    void Enter() override;

protected:
    std::optional<Vector3> GetTarget() override;
    void OnIdleStateEnter() override;

private:
    void OnRested();
    void OnSquadCalled();
    void ComeAlong();
};

/// Keeps a distance while the hero talks.
class DialogueSquadUnitState final : public BaseMotionSquadUnitCharacterState {
public:
    using BaseMotionSquadUnitCharacterState::BaseMotionSquadUnitCharacterState;
    void Enter() override;
    void Exit() override;

protected:
    std::optional<Vector3> GetTarget() override;
};

/// Breaks a thing, until that is done, somebody pushes it away, or the hero needs it.
class LootSquadUnitCharacterState final : public BaseMotionSquadUnitCharacterState {
public:
    using BaseMotionSquadUnitCharacterState::BaseMotionSquadUnitCharacterState;
    void Enter() override;
    void LogicUpdate() override;

protected:
    std::optional<Vector3> GetTarget() override { return {}; }

private:
    void TurnToLootable();
    void StopLooting();
    void OnLootDestroyed();
    void OnTargetCatched();

    double _enterTime = 0;
    Vector3 _place;
    std::optional<Quaternion> _rotation;  // to what it breaks
};

/// Its tool is too weak.
class FailedLootSquadUnitCharacterState final : public BaseMotionSquadUnitCharacterState {
public:
    using BaseMotionSquadUnitCharacterState::BaseMotionSquadUnitCharacterState;
    void Enter() override;

private:
    void WalkOn();
};

}  // namespace game
