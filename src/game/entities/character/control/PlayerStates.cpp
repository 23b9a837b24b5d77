/*
 * What the player's input does in each steering state: nothing moves the hero in None, Await
 * listens for a press, and Drag keeps the latest direction and force and passes them to her.
 */
#include "game/entities/character/control/PlayerStates.h"

#include "game/core/InputEvents.h"
#include "game/device/InputHandler.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/messaging/IMessagingService.h"

namespace game {

void NonePlayerState::Enter() { _controller->Character()->ForceStopMotion(); }
void NonePlayerState::HandleInput() { _inputHandler.Watch(); }

void AwaitPlayerState::Enter() {
    // Forgets earlier input before listening, so that it doesn't count as the new press.
    _inputHandler.Forget();
    subscriptions.Add(_inputHandler.OnPress, Bind<&AwaitPlayerState::OnPress>(this));
}
void AwaitPlayerState::HandleInput() { _inputHandler.Update(); }

void DragPlayerState::Enter() {
    subscriptions.Add(_inputHandler.OnDrag, Bind<&DragPlayerState::OnDrag>(this));
    subscriptions.Add(_inputHandler.OnUnpress, Bind<&DragPlayerState::OnUnpress>(this));
    _messagingService.Publish(InputPressMessage{});
}

void DragPlayerState::HandleInput() { _inputHandler.Update(); }
// Repeats the last values in every physics step, so a thumb that is held still keeps her going.
void DragPlayerState::PhysicsUpdate() { _controller->Character()->CharacterInput(_direction, _pressForce); }

void DragPlayerState::Exit() {
    // Otherwise the next drag would begin with the old steering until its first OnDrag.
    _direction = Vector3::Zero;
    _pressForce = 0;
}

void DragPlayerState::OnDrag(Vector3 direction, float pressForce) {
    _direction = direction;
    _pressForce = pressForce;
    // She starts in the picture that feels the thumb, and the next step already moves her.
    const Ref<PlayerCharacterController>& hero = _controller->Character();
    if (!hero->Model().IsMotion) hero->CharacterInput(direction, pressForce);
    _messagingService.Publish(InputDragMessage{});
}

void DragPlayerState::OnUnpress() {
    // Comes before the message, so that its listeners find her input already ended.
    _controller->AwaitPress();
    _messagingService.Publish(InputUnpressMessage{});
}

}  // namespace game
