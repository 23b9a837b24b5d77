/*
 * What the screens do to the rest of the game when they become current and when they stop being
 * so. The in-game and cutscene states first switch their panel through the base class. The waiting
 * state pauses the game and takes hold of talk and control, and two others build on it, dealing
 * with the camera before the wait begins. They give back in Exit what they took in Enter, so the
 * two must come in pairs.
 */
#include "game/ui/states/UIStates.h"

#include "engine/cameras/CameraBrain.h"
#include "game/core/PauseService.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/messaging/IMessagingService.h"
#include "game/publisher/AdvertEvents.h"
#include "game/tasks/TaskEvents.h"
#include "game/ui/UIEvents.h"

namespace game {

namespace {
constexpr const char* TaskWindowRequester = "InGameUI";
}

void InGameUIState::Enter() {
    BaseConcreteUIState::Enter();
    _resourceService.TriggerResourceRefreshAll();
    EventHolder<AdvertEvents::AskInterstitial>::CallEvent({"int_in_game_ui_state_enter"});
    EventHolder<UIEvents::OnInGameEnter>::CallEvent({});
    EventHolder<TaskWindowShowRequest>::CallEvent({TaskWindowRequester});
    _messagingService.Publish(InGameUIStateChangedMessage{.IsActive = true});
}
void InGameUIState::Exit() {
    BaseConcreteUIState::Exit();
    EventHolder<UIEvents::OnInGameExit>::CallEvent({});
    EventHolder<TaskWindowHideRequest>::CallEvent({TaskWindowRequester});
    _messagingService.Publish(InGameUIStateChangedMessage{.IsActive = false});
}

void CutsceneUIState::Enter() {
    BaseConcreteUIState::Enter();
    subscriptions.Hear<UIEvents::OnCinematicModeEnter>(Bind(this, [this] {
        if (uiController) uiController->CinematicModeEnter();
    }));
    subscriptions.Hear<UIEvents::OnCinematicModeExit>(Bind(this, [this](const UIEvents::OnCinematicModeExit& exit) {
        // Without a panel nothing is left to wait for, so the callback is called at once and
        // whoever counts on it can go on.
        uiController ? uiController->CinematicModeExit(exit.OnComplete) : exit.OnComplete();
    }));
}

void WaitingUIState::Enter() {
    _pauseService.Pause(PauseID::Fullscreen);
    _talk.Take();
    _control.Take();
}
void WaitingUIState::Exit() {
    _pauseService.Unpause(PauseID::Fullscreen);
    _talk.Release();
    _control.Release();
}

void FullscreenUIState::Enter() {
    EventHolder<UIEvents::FullscreenStateEnter>::CallEvent({});  // takes the picture, so the world must still be there
    _camera = _brain ? _brain->OutputCamera() : nullptr;
    if (_camera) {
        // So near that nothing of the world is left to draw.
        constexpr float FullscreenFarClipPlane = 0.35f;
        _originalFarClipPlane = _camera->FarClip();
        // The 0.05 keeps the far plane beyond the near one: with the near plane at 0.1 the result
        // is 0.35, with it at 0.5 it is 0.55.
        _camera->SetFarClip(std::max(FullscreenFarClipPlane, _camera->NearClip() + 0.05f));
    }
    WaitingUIState::Enter();
}
void FullscreenUIState::Exit() {
    // Uses the camera kept since Enter, not the brain's present one, so the saved distance returns
    // to where it came from. This precedes the event, so listeners find the old view distance
    // restored.
    if (_camera) _camera->SetFarClip(_originalFarClipPlane);
    EventHolder<UIEvents::FullscreenStateExit>::CallEvent({});
    WaitingUIState::Exit();
}

void OtherViewUIState::Enter() {
    SwitchCamera(false);
    WaitingUIState::Enter();
}
void OtherViewUIState::Exit() {
    SwitchCamera(true);
    WaitingUIState::Exit();
}
void OtherViewUIState::SwitchCamera(bool on) {
    // Without a brain or an output camera nothing is switched, and the game waits all the same.
    if (const Ref<Camera> camera = _brain ? _brain->OutputCamera() : nullptr) camera->SetEnabled(on);
}

}  // namespace game
