#pragma once

#include "game/core/StateMachine.h"

namespace game {

class InputHandler;

enum class PlayerType { None, Await, Drag };

class BasePlayerState : public BaseState {};

/// Lets the player's thumb steer the hero, unless somebody holds HeroControl. Beginning with the level's start it waits
/// for a press, steers her while that is held, and stops her however it ends.
class PlayerSMController final : public StateMachineController<BasePlayerState, PlayerType> {
public:
    void Construct(Ref<PlayerCharacterController> character, InputHandler& inputHandler,
                   IMessagingService& messagingService, Input& input);
    void Init() override;

    const Ref<PlayerCharacterController>& Character() const { return _character; }

    /// For the next press. A drag that goes on ends here.
    void AwaitPress();

    DECLARE_REFLECTION(PlayerSMController)

protected:
    void UpdateCallbacks() override;

private:
    void FollowControl();

    Ref<PlayerCharacterController> _character;
    InputHandler* _inputHandler = nullptr;
    IMessagingService* _messagingService = nullptr;
    Input* _input = nullptr;
};

}  // namespace game
