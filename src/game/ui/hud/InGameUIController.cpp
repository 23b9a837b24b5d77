/*
 * Turns messages and events from the game into events of the model, to which the views listen. The
 * fade events are heard from waking on, the others only through the subscriptions made when the
 * controller is enabled.
 */
#include "game/ui/hud/InGameUIController.h"

#include "game/core/InputEvents.h"
#include "game/messaging/IMessagingService.h"
#include "game/tasks/TaskEvents.h"
#include "game/ui/UIEvents.h"

namespace game {

REGISTER_TYPE(InGameUIController);

/// Scripted moments take the display away and give it back behind windows too.
void InGameUIController::OnControllerAwake() {
    _whileItLives.Hear<UIEvents::OnFadeRestore>(Bind(this, [this] { model.OnFadeRestore(); }));
    // The callback is handed on, so the view that does the fading can tell whoever asked when it
    // ends.
    _whileItLives.Hear<UIEvents::OnFadeDisappear>(
        Bind(this, [this](const UIEvents::OnFadeDisappear& fade) { model.OnFadeDisappear(fade.OnComplete); }));
}

void InGameUIController::OnControllerEnable() {
    // Makes a handler that drops the message and raises the given event. It keeps a reference to
    // the event, so the model must outlive the subscriptions.
    const auto raise = [this](const Event<>& event) { return Bind(this, [&event] { event(); }); };
    subscriptions.Hear<InputPressMessage>(*_messagingService, raise(model.OnJoystickActivate));
    subscriptions.Hear<InputDragMessage>(*_messagingService, raise(model.OnJoystickDrag));
    subscriptions.Hear<InputUnpressMessage>(*_messagingService, raise(model.OnJoystickDeactivate));
    subscriptions.Hear<UIEvents::OnJoystickHide>(raise(model.OnJoystickDeactivate));
    subscriptions.Hear<TaskEvents::Task::OnToolUpgraded>(
        Bind(this, [this](const TaskEvents::Task::OnToolUpgraded& upgrade) { model.OnToolUpgraded(upgrade.Tool); }));
}

}  // namespace game
