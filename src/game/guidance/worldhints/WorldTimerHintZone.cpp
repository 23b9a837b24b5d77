/*
 * Links a place's handler to the heads-up display and to an icon floating over the place. Changes
 * of the handler and her entering or leaving the trigger run UpdateState, which reads the content,
 * updates the icon and then fires the hints' change event. The camera detector reaches only
 * UpdateVisibility, so looking around doesn't refresh the heads-up display.
 */
#include "game/guidance/worldhints/WorldTimerHintZone.h"

#include "game/economy/timers/ITimer.h"
#include "game/guidance/worldhints/WorldTimerHints.h"
#include "game/home/repairs/RepairableController.h"
#include "game/interaction/BaseInteractionTrigger.h"
#include "game/interaction/plates/IInteractionPlateService.h"
#include "game/tasks/TaskObject.h"

namespace game {

DEFINE_REFLECTION(WorldTimerHintZone, NoBase, _trigger)
REGISTER_TYPE(WorldTimerHintZone);

// The station is at work only when all have been enabled.
void WorldTimerHintZone::OnStart() {
    _target = HintTargetHandler::Find(Owner());
    if (!_target) return Log::Error("The hint zone of " + Owner().Name() + " belongs to nothing", Ref<Object>(this));
    _target->OnChanged.Add(Bind<&WorldTimerHintZone::UpdateState>(this));
    if (_trigger) {
        _trigger->OnEnter.Add(Bind<&WorldTimerHintZone::UpdateState>(this));
        _trigger->OnExit.Add(Bind<&WorldTimerHintZone::UpdateState>(this));
    }
    Appear();
}
void WorldTimerHintZone::OnEnable() {
    // On the first enabling the target isn't found yet, and OnStart makes the zone appear instead.
    // Later enablings do it here.
    if (_target) Appear();
}
void WorldTimerHintZone::Appear() {
    if (_services.Hints) _services.Hints->Register(this);
    UpdateState();
}
void WorldTimerHintZone::OnDisable() {
    SetIsVisibleByCamera(false);
    if (!_services.Hints) return;
    _services.Hints->Unregister(this);
    // Fired after unregistering, because listeners fetch the zones again when they hear it.
    _services.Hints->OnChanged();
}

void WorldTimerHintZone::UpdateState() {
    // The handler stays subscribed while the zone is disabled. What is skipped here is made up for
    // by Appear, which reads anew.
    if (!IsActiveAndEnabled()) return;
    const Ptr<Sprite> lastIcon = _content.Icon;
    _content = _target->Read();
    // A place with nothing more to give may return no icon; the last one stays, so its display
    // still has a picture.
    if (!_content.Icon) _content.Icon = lastIcon;
    UpdateVisibility();
    if (_services.Hints) _services.Hints->OnChanged();
}

void WorldTimerHintZone::SetIsVisibleByCamera(bool isVisible) {
    _isVisibleByCamera = isVisible;
    UpdateVisibility();
}

void WorldTimerHintZone::UpdateVisibility() {
    if (!_services.Plates) return;
    const bool isOffered = _content.State == HintState::Idle && _content.HasTime && _content.Icon;
    if (_isVisibleByCamera && isOffered && !HasPlayerInside()) {
        // A filled id means that the icon floats. The instance id keeps the zones' icons apart,
        // and emptying the id on hiding makes Hide run once per showing.
        if (_plate.empty()) _plate = "Hint " + std::to_string(InstanceId());
        _services.Plates->ShowOrUpdateIcon(_plate, Owner().Transform(), _content.Icon);
    } else if (!_plate.empty()) {
        _services.Plates->Hide(std::exchange(_plate, {}));
    }
}

bool WorldTimerHintZone::HasPlayerInside() const { return _trigger && _trigger->IsInside(); }

float WorldTimerHintZone::ProgressNormalized() const { return _content.Timer ? _content.Timer->Progress() : 0; }
int WorldTimerHintZone::TimeLeft() const { return _content.Timer ? _content.Timer->TimeInSeconds() : 0; }

Ref<Transform> WorldTimerHintZone::CameraTarget() const {
    const Ref<TaskObject> place = Owner().GetAbove<TaskObject>();
    return place ? place->GetCameraTarget() : Ref<Transform>(Owner().Transform());
}
Ref<RepairableController> WorldTimerHintZone::RepairTarget() const { return Owner().GetAbove<RepairableController>(); }

}  // namespace game
