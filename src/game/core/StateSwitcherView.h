#pragma once

#include "game/core/StateMachine.h"
#include "game/core/Ticks.h"

// What one thing of the world is doing: a station that waits, works and is ready, an enemy that hunts. One view of the
// thing has the states; each follows the model's events while it is current, and asks for the next one.
//
//   class WorkPressState final : public PressState {  // using PressState = ModelState<PressModel, PressPhase>;
//       using PressState::PressState;
//       void Enter() override { SwitchOn(model->OnProduced, PressPhase::Ready); }
//   };
//   class StateSwitcherPressView final : public StateSwitcherView<PressView, PressState, PressPhase> {
//       void AddStates() override { AddState<WorkPressState>(PressPhase::Work); ... }
//   };

namespace game {

template <class TType>
class IStateSwitcher {
public:
    virtual ~IStateSwitcher() = default;
    /// At once, with all that Enter does. A state that this thing doesn't have changes nothing, nor does the present
    /// one.
    virtual void SetState(TType type) = 0;
};

template <class TModel, class TType>
class ModelState : public BaseState {
public:
    ModelState(TModel& model, IStateSwitcher<TType>& switcher) : model(&model), switcher(&switcher) {}

protected:
    void SetState(TType type) { switcher->SetState(type); }
    /// For this stay.
    void SwitchOn(Event<>& event, TType type) {
        subscriptions.Add(event, Bind(this, [this, type] { SetState(type); }));
    }

    Ref<TModel> model;
    Ref<IStateSwitcher<TType>> switcher;
};

/// Begins in the enumeration's first state.
template <class TView, class TState, class TType>
class StateSwitcherView : public TView, public IStateSwitcher<TType> {
public:
    /// After the new state was entered. Not for one whose Enter has gone on to the next.
    Event<TType> StateChanged;

    void SetState(TType type) override {
        if (!_machine.Has(type) || (_machine.CurrentState() && type == CurrentState())) return;
        _machine.SetState(type);
        if (type == CurrentState()) StateChanged(type);
    }
    TType CurrentState() const { return _machine.CurrentType(); }

    void OnInitializing() override {
        AddStates();
        SetState(TType{});
    }
    void OnDestroy() override {
        if (this->Model) _machine.Stop();
    }

protected:
    virtual void AddStates() = 0;
    template <class T, class... Args>
    void AddState(TType type, Args&&... args) {
        _machine.Add(type, New<T>(*this->Model, *this, std::forward<Args>(args)...));
    }

    /// For states that have work in each frame: in OnSubscribeEvents.
    void FollowTicks(IMessagingService& messagingService) {
        this->subscriptions.template Hear<TickData>(messagingService, Bind<&StateSwitcherView::OnTick>(this));
        this->subscriptions.template Hear<FixedTickData>(messagingService, Bind<&StateSwitcherView::OnFixedTick>(this));
        this->subscriptions.template Hear<LateTickData>(messagingService, Bind<&StateSwitcherView::OnLateTick>(this));
    }

private:
    void OnTick() { _machine.Call(&BaseState::LogicUpdate); }
    void OnFixedTick() { _machine.Call(&BaseState::PhysicsUpdate); }
    void OnLateTick() { _machine.Call(&BaseState::LateUpdate); }

    StateMachine<TState, TType> _machine;
};

}  // namespace game
