/*
 * A press first has the UISMController open the settings, then publishes GameSettingsOpenMessage,
 * which brings up the window of GameSettingsController.
 */
#include "game/ui/settings/GameSettingsButton.h"

#include "game/messaging/IMessagingService.h"
#include "game/ui/UIEvents.h"
#include "game/ui/states/UISMController.h"

namespace game {

REGISTER_TYPE(GameSettingsButton);

void GameSettingsButton::Construct(UISMController& screens, IMessagingService& messages) {
    _screens = &screens;
    _messages = &messages;
}

void GameSettingsButton::PressAction() {
    _screens->OpenSettingsUI();
    _messages->Publish(GameSettingsOpenMessage{});
}

}  // namespace game
