/*
 * Shows and hides the window of the settings. OnWake already uses the message service, so
 * Construct must have run by then. Open fills the controls from the services before the window
 * appears, and a flipped toggle goes straight to ISettingsService.
 */
#include "game/ui/settings/GameSettingsController.h"

#include "engine/interface/controls/Toggle.h"
#include "game/messaging/IMessagingService.h"
#include "game/save/ISettingsService.h"
#include "game/ui/UIEvents.h"
#include "game/ui/settings/ISettingsRemoteProvider.h"
#include "game/ui/states/UISMController.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(GameSettingsController, NoBase, _window, _exit, _vibration, _version)
REGISTER_TYPE(GameSettingsController);

void GameSettingsController::Construct(IMessagingService& messages, ISettingsService& settings, UISMController& screens,
                                       ISettingsRemoteProvider& remote) {
    _messages = &messages;
    _settings = &settings;
    _screens = &screens;
    _remote = &remote;
}

void GameSettingsController::OnWake() {
    _subscriptions.Hear<GameSettingsOpenMessage>(*_messages, Bind<&GameSettingsController::Open>(this));
    _exit->Subscribe(Bind<&GameSettingsController::Close>(this));
    _vibration->OnChanged.Add(Bind(this, [this](bool isOn) { _settings->SetVibration(isOn); }));
}

void GameSettingsController::Open() {
    // Silently, so that showing the saved value isn't taken for a change and written back.
    _vibration->SetSilently(_settings->IsVibration());
    _version->SetText("v" + _remote->AppVersion());
    SetActiveWithAnimation(_window);
}
void GameSettingsController::Close() {
    // Only the closing is told here: GameSettingsButton tells the screens of the opening before it
    // publishes its message.
    _screens->CloseSettingUI();
    SetInactiveWithAnimation(_window);
}

}  // namespace game
