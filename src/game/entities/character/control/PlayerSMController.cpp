/*
 * Switches the steering of the hero between locked, waiting for a press and dragging. Construct
 * must come before Init, which hands the stored pointers to the states. From then on the level's
 * start and both input events lead to FollowControl, which asks HeroControl anew each time instead
 * of trusting the event.
 */
#include "game/entities/character/control/PlayerSMController.h"

#include "engine/input/Input.h"
#include "game/core/InputEvents.h"
#include "game/core/LevelEvents.h"
#include "game/entities/character/control/PlayerStates.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/messaging/IMessagingService.h"

namespace game {

DEFINE_REFLECTION(PlayerSMController, NoBase)
REGISTER_TYPE(PlayerSMController);

void PlayerSMController::Construct(Ref<PlayerCharacterController> character, InputHandler& inputHandler,
                                   IMessagingService& messagingService, Input& input) {
    _character = std::move(character);
    _inputHandler = &inputHandler;
    _messagingService = &messagingService;
    _input = &input;
}

void PlayerSMController::Init() {
    AddState(PlayerType::None, New<NonePlayerState>(*this, *_inputHandler));
    AddState(PlayerType::Await, New<AwaitPlayerState>(*this, *_inputHandler));
    AddState(PlayerType::Drag, New<DragPlayerState>(*this, *_inputHandler, *_messagingService));
    // The states have to be added before one can be set.
    SetState(PlayerType::None);

    using Self = PlayerSMController;
    subscriptions.Hear<LevelEvents::OnLevelStart>(Bind<&Self::FollowControl>(this));
    subscriptions.Hear<InputEvents::OnActivateInput>(Bind<&Self::FollowControl>(this));
    subscriptions.Hear<InputEvents::OnDeactivateInput>(Bind<&Self::FollowControl>(this));
}

// The cast to void gives both branches the same type, as AwaitPress returns nothing.
void PlayerSMController::FollowControl() { HeroControl::IsFree() ? AwaitPress() : (void)SetState(PlayerType::None); }

void PlayerSMController::AwaitPress() {
    // Events may repeat; entering Await again would make it forget the input once more.
    if (CurrentState() == PlayerType::Await) return;
    // Only a drag has steered her, so only then is there input to end. On the way to None, that
    // state's Enter stops her instead.
    if (CurrentState() == PlayerType::Drag) _character->CharacterInputOver();
    SetState(PlayerType::Await);
}

void PlayerSMController::UpdateCallbacks() {
    StateMachineController::UpdateCallbacks();
    if (_input->PointerDown()) _messagingService->Publish(InputClearPressMessage{});
}

}  // namespace game
