/*
 * Runs two tasks about places: reaching a spot in the scene, and leaving for another location. The
 * first ends on the place's own event or at once if the hero is already there. The second does
 * nothing but give hints and has no completion of its own. Both look their objects up in the
 * registry by id when they need them.
 */
#include "game/tasks/kinds/PlaceTasks.h"

#include "game/guidance/ITutorialProvider.h"
#include "game/tasks/TaskLocationsConfig.h"
#include "game/tasks/objects/PlaceTaskObjects.h"

namespace game {

DEFINE_REFLECTION(InvestigateTaskData, TaskData, _investigateId, _enableTutorial, AS(_tutorialData, "Tutorial"))
REGISTER_TYPE(InvestigateTaskData);
DEFINE_REFLECTION(LocationTransitionTaskData, TaskData, _targetLocationData)
REGISTER_TYPE(LocationTransitionTaskData);

// Look

InvestigateTask::InvestigateTask(std::string id, TaskInfo info, std::string investigateID,
                                 ITaskObjectsRegistry& registry, Ptr<TutorialDismissHandler> lesson)
    : BaseTask(std::move(id), std::move(info)),
      _investigateID(std::move(investigateID)),
      _registry(registry),
      _lesson(std::move(lesson)) {}

// Initialize uses the place without a check, so it must not run when this has returned true.
bool InvestigateTask::CanAutoComplete() {
    if (_registry.TryGetObject<InvestigateTaskObject>(_investigateID)) return false;
    Log::Error("Investigate task will be skipped. InvestigateTaskObject could not be found with id: '" +
               _investigateID + "'.");
    return true;
}

void InvestigateTask::Initialize() {
    if (_lesson) _lesson->Initialize();
    const auto place = _registry.TryGetObject<InvestigateTaskObject>(_investigateID);
    _place.Add(place->OnInvestigated, Bind(this, [this] { Complete(false); }));
    // Who already stands there when the task begins might not set off the event, so this is asked
    // as well, after subscribing.
    if (place->IsHeroInside()) Complete(false);
}

void InvestigateTask::Dispose() {
    _place.Clear();
    if (_lesson) _lesson->Dispose();
}

void InvestigateTask::Hint(TaskHintType type) {
    RequestHint(type, _registry.TryGetObject<InvestigateTaskObject>(_investigateID));
}

// An id that is empty or just spaces and tabs gives way to the task's own id, as all_of is true
// for an empty string. Another id is returned as it stands, with any blanks around it.
const std::string& InvestigateTaskData::InvestigateId() const {
    const bool isBlank = std::ranges::all_of(_investigateId, [](char each) { return each == ' ' || each == '\t'; });
    return isBlank ? Id() : _investigateId;
}

Ptr<ITask> InvestigateTaskData::CreateTask(Container& container) const {
    Ptr<TutorialDismissHandler> lesson;
    if (_enableTutorial) {
        lesson = New<TaskHintRequestDismissHandler>(_tutorialData, container.Resolve<ITutorialProvider>());
    }
    return New<InvestigateTask>(Id(), Info(), InvestigateId(), container.Resolve<ITaskObjectsRegistry>(),
                                std::move(lesson));
}

// Leave

void LocationTransitionTask::Hint(TaskHintType type) {
    // The object to point at is found by the id of the target location, not by the task's id.
    RequestHint(type, _registry.TryGetObject<LocationLoaderTaskObject>(_location->LocationID()));
}

Ptr<ITask> LocationTransitionTaskData::CreateTask(Container& container) const {
    return New<LocationTransitionTask>(Id(), Info(), _targetLocationData, container.Resolve<ITaskObjectsRegistry>());
}

}  // namespace game
