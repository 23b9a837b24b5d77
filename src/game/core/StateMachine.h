#pragma once

#include "engine/log/Log.h"
#include "game/core/MonoUpdater.h"

#include <algorithm>
#include <stdexcept>
#include <vector>

// States are objects that are registered under the values of an enumeration. Who drives a machine calls the operations
// of its current state; StateMachineController does it for components.

namespace game {

class BaseState : public Object {
public:
    virtual void Enter() {}
    virtual void HandleInput() {}
    virtual void LogicUpdate() {}
    virtual void PhysicsUpdate() {}
    virtual void LateUpdate() {}
    virtual void Exit() {}
};

/// A state that only begins and ends.
class BaseSimplifyState : public Object {
public:
    virtual void Enter() {}
    virtual void Exit() {}
};

/// Switching to the current state does nothing: no Exit, no Enter.
class StateMachine {
public:
    void SetState(const Ptr<BaseState>& newState) {
        if (newState == _currentState) return;
        if (const Ptr<BaseState> old = _currentState) old->Exit();
        _currentState = newState;
        newState->Enter();
    }
    const Ptr<BaseState>& CurrentState() const { return _currentState; }

private:
    Ptr<BaseState> _currentState;
};

/// Remembers the state that it left.
class SimplifyStateMachine {
public:
    void SetState(const Ptr<BaseSimplifyState>& newState) {
        if (newState == _currentState) return;
        if (const Ptr<BaseSimplifyState> old = _currentState) old->Exit();
        _previousState = std::exchange(_currentState, newState);
        newState->Enter();
    }
    const Ptr<BaseSimplifyState>& CurrentState() const { return _currentState; }
    const Ptr<BaseSimplifyState>& PreviousState() const { return _previousState; }

private:
    Ptr<BaseSimplifyState> _currentState;
    Ptr<BaseSimplifyState> _previousState;
};

/// A state with the value that stands for it.
template <class TState, class TType>
struct StatesBundle {
    Ptr<TState> State;
    TType Type;
};

/// Drives a machine from the frame's callbacks and switches it by value. It may be used from the call of Init on.
template <class TState, class TType>
class StateMachineController : public MonoUpdater {
public:
    Event<> OnStateChanged;
    Event<TType> OnStateChangedWithType;

    /// Derived classes register their states with AddState and enter the first one.
    virtual void Init() {}

    /// Both events come on every call, also when the state was current already. A value without a state throws before
    /// anything changes.
    virtual Ptr<TState> SetState(TType match) {
        const auto found = std::ranges::find(bundles, match, &StatesBundle<TState, TType>::Type);
        if (found == bundles.end()) {
            throw std::out_of_range("No state is registered for the value " + std::to_string(static_cast<int>(match)));
        }
        const Ptr<TState> state = found->State;
        stateMachine.SetState(state);
        // Not if its Enter has gone on to another one.
        if (stateMachine.CurrentState() == state) currentState = match;
        OnStateChanged();
        OnStateChangedWithType(match);
        return state;
    }
    TType CurrentState() const { return currentState; }

    void OnEnable() final {
        MonoUpdater::OnEnable();
        OnEnableEnter();
    }
    void OnDisable() final {
        MonoUpdater::OnDisable();
        OnDisableEnter();
    }
    void OnUpdate() final { UpdateCallbacks(); }
    void OnFixedStep() final {
        if (const Ptr<BaseState> state = stateMachine.CurrentState()) state->PhysicsUpdate();
    }
    void OnLateUpdate() final {
        if (const Ptr<BaseState> state = stateMachine.CurrentState()) state->LateUpdate();
    }
    void OnDestroy() final { OnDestroyEvent(); }

protected:
    virtual void OnEnableEnter() {}
    virtual void OnDisableEnter() {}
    virtual void OnDestroyEvent() {
        if (const Ptr<BaseState> state = stateMachine.CurrentState()) state->Exit();
    }
    /// A switch made in HandleInput gets its first LogicUpdate in the same frame.
    virtual void UpdateCallbacks() {
        if (const Ptr<BaseState> state = stateMachine.CurrentState()) state->HandleInput();
        if (const Ptr<BaseState> state = stateMachine.CurrentState()) state->LogicUpdate();
    }

    void AddState(TType type, Ptr<TState> state) { bundles.push_back({std::move(state), type}); }

    StateMachine stateMachine;
    std::vector<StatesBundle<TState, TType>> bundles;
    TType currentState{};
};

}  // namespace game
