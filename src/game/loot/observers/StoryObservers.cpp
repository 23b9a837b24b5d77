/*
 * Shows the player a place after a dialogue, a task or the entry into a volume, and remembers its
 * id so that it isn't shown again. The derived classes only decide when to call Observe.
 * BaseSaveObserver checks and stores the id, then BaseObserver waits for its delay, asks the
 * camera to fly, and destroys the component when the camera is back.
 */
#include "game/loot/observers/StoryObservers.h"

#include "game/entities/character/CameraEvents.h"
#include "game/loot/observers/ObserversSaveHandler.h"
#include "game/story/dialogues/DialogueObject.h"
#include "game/story/dialogues/IDialogueService.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskData.h"

namespace game {

DEFINE_REFLECTION(BaseObserver, NoBase, _observeDelay, _isGroupObserve, _targets, _target, _reverseDelay)
DEFINE_REFLECTION(BaseSaveObserver, BaseObserver, AS(_id, "ID"))
DEFINE_REFLECTION(AfterDialogueObserver, BaseSaveObserver, _dialogueObject)
DEFINE_REFLECTION(AfterTaskObserver, BaseSaveObserver, _afterTaskData)
REGISTER_TYPE(AfterDialogueObserver);
REGISTER_TYPE(AfterTaskObserver);
// Its reflection is given in the class by REFLECT_DERIVED, so it is only registered here.
REGISTER_TYPE(TriggerObserver);

// The flight

void BaseObserver::Observe() {
    // A second call starts the delay again: with a delay of 2, calls at 0 and 1.5 give one flight,
    // at 3.5.
    _focusDelay.Cancel();
    _focusDelay = After(_observeDelay, Bind<&BaseObserver::Focus>(this));
}

void BaseObserver::Focus() {
    // OnDisable cancels a running delay, but Observe can also be called while the component is
    // disabled, by a dialogue for one.
    if (!IsActiveAndEnabled()) return;
    // WhenBack is bound to this object instead of the component, so the binding belongs to one
    // flight: OnDisable lets go of it, and a new flight replaces it.
    _sight = New<Object>();
    EventHolder<CameraEvents::OnShowAsked>::CallEvent(
        {.Places = _isGroupObserve ? _targets : std::vector{_target},
         .Stay = _reverseDelay,
         .HideHud = true,
         .WhenBack = Bind(_sight.Get(), [this] { Destroy(Ref<Component>(this)); })});
}

void BaseObserver::OnDisable() {
    _focusDelay.Cancel();
    _sight = nullptr;
}

// Once in a life

void BaseSaveObserver::OnStart() { AfterFrames(1, Bind<&BaseSaveObserver::Initialize>(this)); }

// Runs a frame after OnStart. If Observe came first, the id is already stored by this very
// component, and _isInited keeps it from being destroyed before its flight.
void BaseSaveObserver::Initialize() {
    if (!_isInited && _observersSaveHandler->Contains(_id)) return Destroy(Ref<Component>(this));
    _isInited = true;
    OnInitialized();
}

// Who stands in a volume when the scene begins is noticed before the observer has looked whether it was shown.
void BaseSaveObserver::Observe() {
    // Shown in an earlier session: nothing happens here, and Initialize destroys the component.
    if (!_isInited && _observersSaveHandler->Contains(_id)) return;
    _isInited = true;
    BaseObserver::Observe();
    _observersSaveHandler->AddID(_id);
}

// What it waits for

void AfterDialogueObserver::Construct(IObserversSaveHandler& observersSaveHandler,
                                      Optional<IDialogueService> dialogueService) {
    BaseSaveObserver::Construct(observersSaveHandler);
    _dialogueService = dialogueService;
}
void AfterDialogueObserver::OnWake() {
    // Without a dialogue object nothing is subscribed, so HandleDialoguePlayed can use it
    // unchecked.
    if (!_dialogueObject) return Log::Error("Dialogue object is not assigned on " + Owner().Name());
    if (!_dialogueService) return;
    _dialogueService->OnDialoguePlayed.Add(Bind<&AfterDialogueObserver::HandleDialoguePlayed>(this));
}
void AfterDialogueObserver::HandleDialoguePlayed(const std::string& id) {
    if (id == _dialogueObject->Id()) Observe();
}

void AfterTaskObserver::Construct(IObserversSaveHandler& observersSaveHandler, ITaskProvider& taskProvider) {
    BaseSaveObserver::Construct(observersSaveHandler);
    _taskProvider = Ref<ITaskProvider>(&taskProvider);
}
// Reached only past the check of the saved ids, so an observer that was already shown adds no
// action to its task.
void AfterTaskObserver::OnInitialized() {
    if (!_afterTaskData) return Log::Error("No task is assigned on " + Owner().Name());
    _taskProvider->AddOnTaskCompleteAction(_afterTaskData->Id(), Bind<&AfterTaskObserver::TaskPassed>(this), true);
}
// Also runs for an observer that Initialize destroyed, which means that the action may never have
// been added.
void AfterTaskObserver::OnDestroy() {
    if (!_taskProvider || !_afterTaskData) return;
    _taskProvider->RemoveOnTaskCompleteAction(_afterTaskData->Id(), Bind<&AfterTaskObserver::TaskPassed>(this));
}

void TriggerObserver::OnTriggerEnter(Collider& other) {
    if (other.Owner().HasTag("Player")) Observe();
}

}  // namespace game
