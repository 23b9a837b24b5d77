#pragma once

#include "game/core/MonoUpdater.h"

// States are objects that are made once, registered under the values of an enumeration and entered as often as needed.
// StateMachineController drives the machines of a whole scene; the things in it have a StateSwitcherView.

namespace game {

/// What a state follows and waits for belongs to one stay, and ends by itself when the state is left.
class BaseState : public Object {
public:
    virtual void Enter() {}
    virtual void HandleInput() {}
    virtual void LogicUpdate() {}
    virtual void PhysicsUpdate() {}
    virtual void LateUpdate() {}
    /// `subscriptions` and DoAfter have ended already.
    virtual void Exit() {}

    /// For the machine.
    void Leave() {
        _pending.Cancel();
        subscriptions.Clear();
        Exit();
    }

protected:
    /// After so many seconds of game time, or inside the call for 0. The last thing that Enter does.
    void DoAfter(float seconds, Delegate<void()> action) {
        if (seconds > 0) {
            _pending = After(seconds, std::move(action));
        } else {
            action();
        }
    }

    Subscriptions subscriptions;

private:
    TimerHandle _pending;
};

/// The states of one machine; several values may share one state. Exit still sees the old value, Enter the new one.
template <class TState, class TType>
class StateMachine {
public:
    void Add(TType type, Ptr<TState> state) { _states[type] = std::move(state); }
    bool Has(TType type) const { return _states.contains(type); }
    /// Switching to the current state does nothing: no Exit, no Enter.
    void SetState(TType type) {
        const Ptr<TState> state = _states.at(type);
        const bool isSame = state == _currentState;
        if (!isSame && _currentState) Ptr<TState>(_currentState)->Leave();
        _currentType = type;
        if (isSame) return;
        _currentState = state;
        state->Enter();
    }
    /// The end of the machine: the current state is left, and none follows.
    void Stop() {
        if (const Ptr<TState> old = std::exchange(_currentState, {})) old->Leave();
    }
    /// None before the first switch.
    const Ptr<TState>& CurrentState() const { return _currentState; }
    TType CurrentType() const { return _currentType; }

    /// One of the state's operations, if there is a state.
    void Call(void (BaseState::*operation)()) const {
        if (const Ptr<TState> state = _currentState) ((*state).*operation)();
    }

private:
    std::map<TType, Ptr<TState>> _states;
    Ptr<TState> _currentState;
    TType _currentType{};
};

/// Drives a machine from the frame's callbacks and switches it by value. It may be used from the call of Init on.
template <class TState, class TType>
class StateMachineController : public MonoUpdater {
public:
    Event<> OnStateChanged;
    Event<TType> OnStateChangedWithType;

    /// Derived classes register their states with AddState and enter the first one.
    virtual void Init() {}

    /// Both events come on every call, also when the state was current already, and tell where the machine is by then:
    /// an Enter may have gone on. A value without a state throws before anything changes.
    virtual Ptr<TState> SetState(TType match) {
        if (!stateMachine.Has(match)) {
            throw std::out_of_range("No state is registered for the value " + std::to_string(static_cast<int>(match)));
        }
        stateMachine.SetState(match);
        const Ptr<TState> state = stateMachine.CurrentState();
        OnStateChanged();
        OnStateChangedWithType(stateMachine.CurrentType());
        return state;
    }
    TType CurrentState() const { return stateMachine.CurrentType(); }

    void OnEnable() final {
        MonoUpdater::OnEnable();
        OnEnableEnter();
    }
    void OnDisable() final {
        MonoUpdater::OnDisable();
        OnDisableEnter();
    }
    void OnUpdate() final { UpdateCallbacks(); }
    void OnFixedStep() final { stateMachine.Call(&BaseState::PhysicsUpdate); }
    void OnLateUpdate() final { stateMachine.Call(&BaseState::LateUpdate); }
    void OnDestroy() final {
        subscriptions.Clear();
        OnDestroyEvent();
    }

protected:
    virtual void OnEnableEnter() {}
    virtual void OnDisableEnter() {}
    virtual void OnDestroyEvent() { stateMachine.Stop(); }
    /// A switch made in HandleInput gets its first LogicUpdate in the same frame.
    virtual void UpdateCallbacks() {
        stateMachine.Call(&BaseState::HandleInput);
        stateMachine.Call(&BaseState::LogicUpdate);
    }

    void AddState(TType type, Ptr<TState> state) { stateMachine.Add(type, std::move(state)); }

    StateMachine<TState, TType> stateMachine;
    /// Until it is destroyed.
    Subscriptions subscriptions;
};

}  // namespace game
