/*
 * Holds two tasks of the same shape: one ends with a certain cutscene, the other with a certain
 * dialogue. CanAutoComplete asks whether it was already shown, Initialize listens for its end, and
 * Hint looks up the matching scene object. The listeners stay in _heard until Dispose clears them.
 */
#include "game/tasks/kinds/StoryTasks.h"

#include "game/story/cutscenes/CutsceneData.h"
#include "game/story/cutscenes/CutscenesSaveHandler.h"
#include "game/story/dialogues/DialogueObject.h"
#include "game/story/dialogues/IDialogueService.h"
#include "game/tasks/objects/PlaceTaskObjects.h"

namespace game {

DEFINE_REFLECTION(CutsceneTaskData, TaskData, _cutsceneData)
REGISTER_TYPE(CutsceneTaskData);
DEFINE_REFLECTION(DialogueTaskData, TaskData, _dialogueData)
REGISTER_TYPE(DialogueTaskData);

// Directed scenes

CutsceneTask::CutsceneTask(std::string id, TaskInfo info, Ptr<CutsceneData> cutscene, ITaskObjectsRegistry& registry,
                           ICutscenesSaveHandler& saves)
    : BaseTask(std::move(id), std::move(info)), _cutscene(std::move(cutscene)), _registry(registry), _saves(saves) {}

// The saved record is keyed by SaveId(), while the event below carries Id. The two must not be
// swapped.
bool CutsceneTask::CanAutoComplete() { return _saves.Shown(_cutscene->SaveId()); }
void CutsceneTask::Initialize() {
    // Subscribes by event type, so the end of any cutscene arrives here and the id has to be
    // compared. Passing false marks a real completion, not an automatic one.
    _heard.Hear<CutsceneEvents::OnCutsceneComplete>(Bind(this, [this](const CutsceneEvents::OnCutsceneComplete& event) {
        if (event.CutsceneId == _cutscene->Id) Complete(false);
    }));
}
void CutsceneTask::Hint(TaskHintType type) {
    // Looked up on each call, so an object that is registered later can still be found.
    RequestHint(type, _registry.TryGetObject<CutsceneTaskObject>(_cutscene->SaveId()));
}

Ptr<ITask> CutsceneTaskData::CreateTask(Container& container) const {
    return New<CutsceneTask>(Id(), Info(), _cutsceneData, container.Resolve<ITaskObjectsRegistry>(),
                             container.Resolve<ICutscenesSaveHandler>());
}

// Dialogues

DialogueTask::DialogueTask(std::string id, TaskInfo info, Ptr<DialogueObject> dialogue, ITaskObjectsRegistry& registry,
                           IDialogueService& dialogues)
    : BaseTask(std::move(id), std::move(info)),
      _dialogue(std::move(dialogue)),
      _registry(registry),
      _dialogues(dialogues) {}

// Unlike cutscenes, a dialogue uses one Id() for the played check, the event and the scene object.
bool DialogueTask::CanAutoComplete() { return _dialogues.IsDialoguePlayed(_dialogue->Id()); }
void DialogueTask::Initialize() {
    // The service reports every dialogue through this event, so others are filtered out by id.
    _heard.Add(_dialogues.OnDialoguePlayed, Bind(this, [this](const std::string& dialogueId) {
                   if (dialogueId == _dialogue->Id()) Complete(false);
               }));
}
void DialogueTask::Hint(TaskHintType type) {
    RequestHint(type, _registry.TryGetObject<DialogueTaskObject>(_dialogue->Id()));
}

Ptr<ITask> DialogueTaskData::CreateTask(Container& container) const {
    return New<DialogueTask>(Id(), Info(), _dialogueData, container.Resolve<ITaskObjectsRegistry>(),
                             container.Resolve<IDialogueService>());
}

}  // namespace game
