#pragma once

#include "game/core/StateMachine.h"
#include "game/entities/character/model/CharacterView.h"
#include "game/entities/character/states/CharacterState.h"

#include <map>

namespace game {

class BaseCharacterState;

/// Decides what a character is doing. Its states are made once and entered as often as needed. Each follows the model's
/// events, asks for the next state here, and is driven by the game's ticks.
class StateSwitcherCharacterView : public CharacterView {
public:
    void Construct(IMessagingService& messagingService) { _messagingService = &messagingService; }

    /// At once, with all that Enter does. A state that this character doesn't have changes nothing, nor does the
    /// present one. Nobody is held back: whoever switches a dead character brings it back to life.
    void SetState(CharacterState match);
    CharacterState CurrentState() const { return _currentState; }

    void OnInitializing() override;
    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override;
    void OnDestroy() override;

    DECLARE_REFLECTION(StateSwitcherCharacterView)

protected:
    virtual void InitializeBundles() = 0;
    /// The controller has started the character.
    virtual void OnInit() = 0;
    virtual void OnProceedToCompleted() = 0;

    template <class T, class... Args>
    void AddState(CharacterState match, Args&&... args) {
        _bundles[match] = New<T>(*Model, *this, std::forward<Args>(args)...);
    }

private:
    void OnWeaponEventStart();
    void OnWeaponEventOver();
    void HandleTick();
    void HandleFixedTick();
    void HandleLateTick();

    bool _isDebug = false;
    IMessagingService* _messagingService = nullptr;
    StateMachine _stateMachine;
    std::map<CharacterState, Ptr<BaseState>> _bundles;
    CharacterState _currentState = CharacterState::None;
};

}  // namespace game
