#include "game/guidance/WayPointerController.h"

#include "engine/container/Container.h"
#include "engine/events/EventHolder.h"

namespace game {

DEFINE_REFLECTION(WayPointerController, ControllerBase)
DEFINE_REFLECTION(WayPointerInstaller, NoBase, AS(_wayPointer, "WayPointer"))
REGISTER_TYPE(WayPointerController);
REGISTER_TYPE(WayPointerInstaller);

using Commands = TaskEvents::WayPoint;

void WayPointerModel::CallStartLoopEvent(const Ref<Transform>& target) {
    if (!IsActivate) return;
    IsLooped = true;
    OnStartLoop(target);
}
void WayPointerModel::CallCompleteLoopEvent() {
    IsLooped = false;
    OnCompleteLoop();
}

void WayPointerController::OnControllerEnable() {
    BaseController::OnControllerEnable();
    EventHolder<Commands::OnStartLoop>::AddListener(Bind<&WayPointerController::StartLoop>(this));
    EventHolder<Commands::OnStopLoop>::AddListener(Bind<&WayPointerController::StopLoop>(this));
    EventHolder<Commands::OnActivateLoop>::AddListener(Bind<&WayPointerController::ActivateLoop>(this));
    EventHolder<Commands::OnStopAndDeactivateLoop>::AddListener(
        Bind<&WayPointerController::StopAndDeactivateLoop>(this));
}
void WayPointerController::OnControllerDisable() {
    BaseController::OnControllerDisable();
    EventHolder<Commands::OnStartLoop>::RemoveListener(Bind<&WayPointerController::StartLoop>(this));
    EventHolder<Commands::OnStopLoop>::RemoveListener(Bind<&WayPointerController::StopLoop>(this));
    EventHolder<Commands::OnActivateLoop>::RemoveListener(Bind<&WayPointerController::ActivateLoop>(this));
    EventHolder<Commands::OnStopAndDeactivateLoop>::RemoveListener(
        Bind<&WayPointerController::StopAndDeactivateLoop>(this));
}

void WayPointerController::ActivateLoop() {
    model.SetAsActivate();
    EventHolder<Commands::OnLoopActivated>::CallEvent({});
}
void WayPointerController::StopAndDeactivateLoop() {
    model.CallCompleteLoopEvent();
    model.SetAsDeactivate();
}

void WayPointerInstaller::FillUnset() {
    if (!_wayPointer) _wayPointer = Owner().Get<WayPointerController>();
}
void WayPointerInstaller::Install(Container& container) {
    container.Bind<WayPointerController>().Instance(*_wayPointer);
}

}  // namespace game
