/*
 * Opens the recipe window on a message and closes it by its button or when a resource is searched
 * for, keeping the screen state in step with the window.
 */
#include "game/ui/stations/CraftFullscreenPanelController.h"

#include "game/home/stations/CraftEvent.h"
#include "game/loot/LootableEvents.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/states/UISMController.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(CraftFullscreenPanelController, NoBase, _windowRoot, _closeWindowButton)
REGISTER_TYPE(CraftFullscreenPanelController);

// Must come before OnWake, which uses the messages to subscribe.
void CraftFullscreenPanelController::Construct(UISMController& screens, IMessagingService& messages) {
    _screens = &screens;
    _messages = &messages;
}

void CraftFullscreenPanelController::OnWake() {
    using Self = CraftFullscreenPanelController;
    _closeWindowButton->Subscribe(Bind<&Self::CloseWindow>(this));
    _subscriptions.Hear<CraftEvent::OnOpenCraftPanel>(*_messages, Bind<&Self::OpenWindow>(this));
    _subscriptions.Hear<SearchResourceMessage>(*_messages, Bind<&Self::CloseWindow>(this));
}

void CraftFullscreenPanelController::OpenWindow() {
    _screens->SetDefaultFullscreenState(this);
    _windowRoot->SetActive(true);
}
void CraftFullscreenPanelController::CloseWindow() {
    // A search may also be started while the window is shut; without this check it would close a
    // screen state that the window hadn't set.
    if (!_windowRoot->IsActive()) return;
    _windowRoot->SetActive(false);
    _screens->Close(UIType::DefaultFullscreen, this);
}

}  // namespace game
