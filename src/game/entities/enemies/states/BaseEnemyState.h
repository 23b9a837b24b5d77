#pragma once

#include "game/core/StateSwitcherView.h"
#include "game/entities/enemies/model/BaseEnemyModel.h"
#include "game/entities/enemies/states/EnemyState.h"

namespace game {

/// What all states of enemies share: whoever is hit staggers for a moment, which ends with the state.
class BaseEnemyState : public ModelState<BaseEnemyModel, EnemyState> {
public:
    using ModelState::ModelState;
    void Enter() override;
    void Exit() override;

protected:
    using ModelState::SwitchOn;
    /// Whatever the event tells.
    template <class... Args>
        requires(sizeof...(Args) > 0)
    void SwitchOn(Event<Args...>& event, EnemyState state) {
        subscriptions.Add(event, Bind(this, [this, state](Args...) { SetState(state); }));
    }
    /// A moment later, so that a crowd doesn't strike as one. The last thing that Enter does.
    void CallTargetMeleeAttackWithJitter();

private:
    void OnDamaged();

    TimerHandle _damage;
};

}  // namespace game
