#pragma once

#include "game/core/StateMachine.h"
#include "game/entities/character/model/CharacterView.h"
#include "game/entities/character/states/CharacterState.h"

#include <map>

namespace game {

class BaseCharacterState;
struct FixedTickData;
struct LateTickData;
struct TickData;

/// Decides what a character is doing. States are made once, and entered as often as needed; each follows the model's
/// events and asks for the next one here.
class StateSwitcherCharacterView : public CharacterView {
public:
    void Construct(IMessagingService& messagingService) { _messagingService = &messagingService; }

    /// At once, its Enter included. A state that this character doesn't have, or is in, changes nothing.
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

    void AddState(CharacterState match, Ptr<BaseCharacterState> state);

    bool IsDebug = false;

private:
    void OnWeaponEventStart();
    void OnWeaponEventOver();
    void HandleTick();
    void HandleFixedTick();
    void HandleLateTick();

    IMessagingService* _messagingService = nullptr;
    StateMachine _stateMachine;
    std::map<CharacterState, Ptr<BaseCharacterState>> _bundles;
    CharacterState _currentState = CharacterState::None;
};

}  // namespace game
