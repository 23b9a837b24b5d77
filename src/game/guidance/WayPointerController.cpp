/*
 * Passes commands from the event bus on to the model, whose events drive the views that seek the
 * way and lay the trail. A start is dropped while the model is deactivated, but a stop goes
 * through in either state.
 */
#include "game/guidance/WayPointerController.h"

namespace game {

DEFINE_REFLECTION(WayPointerController, ControllerBase)
DEFINE_REFLECTION(WayPointerInstaller, NoBase, _wayPointer)
REGISTER_TYPE(WayPointerController);
REGISTER_TYPE(WayPointerInstaller);

using Commands = TaskEvents::WayPoint;

void WayPointerModel::CallStartLoopEvent(const Ref<Transform>& target) {
    if (!IsActivate) return;
    // Set before the event, because the seeker drops a path that arrives while IsLooped is false.
    IsLooped = true;
    OnStartLoop(target);
}
void WayPointerModel::CallCompleteLoopEvent() {
    // From here on, a path that is still being sought is dropped when it comes in.
    IsLooped = false;
    OnCompleteLoop();
}

void WayPointerController::OnControllerEnable() {
    subscriptions.Hear<Commands::OnStartLoop>(Bind<&WayPointerController::StartLoop>(this));
    subscriptions.Hear<Commands::OnStopLoop>(Bind<&WayPointerController::StopLoop>(this));
    subscriptions.Hear<Commands::OnActivateLoop>(Bind<&WayPointerController::ActivateLoop>(this));
    subscriptions.Hear<Commands::OnStopAndDeactivateLoop>(Bind<&WayPointerController::StopAndDeactivateLoop>(this));
}
void WayPointerController::ActivateLoop() {
    model.SetAsActivate();
    // Announced after the model is active again, so that a start sent in answer is accepted.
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
