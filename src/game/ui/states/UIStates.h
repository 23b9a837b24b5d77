#pragma once

#include "game/core/InputEvents.h"
#include "game/story/dialogues/IDialogueService.h"
#include "game/ui/hud/CutsceneUIController.h"
#include "game/ui/hud/InGameUIController.h"
#include "game/ui/states/BaseConcreteUIState.h"

namespace game {

/// The player is out in the world.
class InGameUIState final : public BaseConcreteUIState<InGameUIController> {
public:
    InGameUIState(const Ref<InGameUIController>& uiController, IResourcesService& resourceService,
                  IMessagingService& messagingService)
        : BaseConcreteUIState(uiController), _resourceService(resourceService), _messagingService(messagingService) {}
    void Enter() override;
    void Exit() override;

private:
    IResourcesService& _resourceService;
    IMessagingService& _messagingService;
};

/// A scene is told, in a frame if that asks for one.
class CutsceneUIState final : public BaseConcreteUIState<CutsceneUIController> {
public:
    using BaseConcreteUIState::BaseConcreteUIState;
    void Enter() override;
};

/// The game waits, nobody steers, and nobody speaks; the world stays in sight.
class WaitingUIState : public BaseUIState {
public:
    explicit WaitingUIState(PauseService& pauseService) : _pauseService(pauseService) {}
    void Enter() override;
    void Exit() override;

private:
    PauseService& _pauseService;
    HeroControl _control{"a window"};
    TalkPause _talk{"a window"};
};

/// The world is covered by a window, behind which a blurred picture of it may stand.
class FullscreenUIState final : public WaitingUIState {
public:
    FullscreenUIState(PauseService& pauseService, Ref<CameraBrain> brain)
        : WaitingUIState(pauseService), _brain(std::move(brain)) {}
    void Enter() override;
    void Exit() override;

private:
    Ref<CameraBrain> _brain;
    Ref<Camera> _camera;  // whose view was shortened
    float _originalFarClipPlane = 0;
};

/// There is something else to see than the world.
class OtherViewUIState : public WaitingUIState {
public:
    OtherViewUIState(PauseService& pauseService, Ref<CameraBrain> brain)
        : WaitingUIState(pauseService), _brain(std::move(brain)) {}
    void Enter() override;
    void Exit() override;

private:
    void SwitchCamera(bool on);
    Ref<CameraBrain> _brain;
};

class RaidMapUIState final : public OtherViewUIState {
    using OtherViewUIState::OtherViewUIState;
};

class GachaUIState final : public OtherViewUIState {
    using OtherViewUIState::OtherViewUIState;
};

}  // namespace game
