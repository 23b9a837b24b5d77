/*
 * Three control states of the hero, built alike: each holds the PlayerSMController, through which
 * it can switch states, and the InputHandler. A press takes AwaitPlayerState to Drag.
 * DragPlayerState alone overrides PhysicsUpdate and keeps a direction and a force between calls,
 * so input and movement may run at different rates.
 */
#pragma once

#include "game/entities/character/control/PlayerSMController.h"

namespace game {

/// The hero stands, whatever the thumb does.
class NonePlayerState final : public BasePlayerState {
public:
    NonePlayerState(PlayerSMController& controller, InputHandler& inputHandler)
        : _controller(controller), _inputHandler(inputHandler) {}
    void Enter() override;
    void HandleInput() override;

private:
    Ref<PlayerSMController> _controller;
    // Held as a plain reference, as in the other two states: the handler must outlive the state.
    InputHandler& _inputHandler;
};

class AwaitPlayerState final : public BasePlayerState {
public:
    AwaitPlayerState(PlayerSMController& controller, InputHandler& inputHandler)
        : _controller(controller), _inputHandler(inputHandler) {}
    void Enter() override;
    void HandleInput() override;

private:
    void OnPress() { _controller->SetState(PlayerType::Drag); }

    Ref<PlayerSMController> _controller;
    InputHandler& _inputHandler;
};

/// The thumb moves in frames, the hero in fixed steps: each step gets the latest direction.
class DragPlayerState final : public BasePlayerState {
public:
    DragPlayerState(PlayerSMController& controller, InputHandler& inputHandler, IMessagingService& messagingService)
        : _controller(controller), _inputHandler(inputHandler), _messagingService(messagingService) {}
    void Enter() override;
    void HandleInput() override;
    void PhysicsUpdate() override;
    void Exit() override;

private:
    void OnDrag(Vector3 direction, float pressForce);
    void OnUnpress();

    Ref<PlayerSMController> _controller;
    InputHandler& _inputHandler;
    IMessagingService& _messagingService;
    Vector3 _direction;
    // Starts at zero, so that it has a defined value before the first drag arrives.
    float _pressForce = 0;
};

}  // namespace game
