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
    constexpr double SecondsForASecondTap = 0.5;  // on the cross of the window that lay over it
    if (Clock::Now(ClockKind::Unscaled) - _shownAt < SecondsForASecondTap) return;
    _screens->OpenSettingsUI();
    _messages->Publish(GameSettingsOpenMessage{});
}

}  // namespace game
