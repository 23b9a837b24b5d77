/*
 * Declares the tasks for watching a cutscene and hearing a dialogue, with the data classes that
 * create them. Both tasks derive straight from BaseTask, as they have no steps, and each keeps its
 * own subscriptions from Initialize until Dispose.
 */
#pragma once

#include "game/tasks/BaseTask.h"
#include "game/tasks/TaskData.h"

namespace game {

class CutsceneData;
class ICutscenesSaveHandler;

/// Watch a directed scene.
class CutsceneTask final : public BaseTask {
public:
    CutsceneTask(std::string id, TaskInfo info, Ptr<CutsceneData> cutscene, ITaskObjectsRegistry& registry,
                 ICutscenesSaveHandler& saves);
    void Hint(TaskHintType type) override;
    // The handler captures this, so it has to be dropped when the task is disposed.
    void Dispose() override { _heard.Clear(); }

private:
    bool CanAutoComplete() override;
    void Initialize() override;

    // Must not be null: the completion check, the event handler and the hint all dereference it.
    Ptr<CutsceneData> _cutscene;
    // The registry and the save handler are borrowed and must outlive the task.
    ITaskObjectsRegistry& _registry;
    ICutscenesSaveHandler& _saves;
    Subscriptions _heard;
};

class CutsceneTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    Ptr<CutsceneData> _cutsceneData;
    DECLARE_REFLECTION(CutsceneTaskData, TaskData)
};

/// Hear people out.
class DialogueTask final : public BaseTask {
public:
    DialogueTask(std::string id, TaskInfo info, Ptr<DialogueObject> dialogue, ITaskObjectsRegistry& registry,
                 IDialogueService& dialogues);
    void Hint(TaskHintType type) override;
    void Dispose() override { _heard.Clear(); }

private:
    bool CanAutoComplete() override;
    void Initialize() override;

    // Must not be null, since its id is read on each check, event and hint.
    Ptr<DialogueObject> _dialogue;
    ITaskObjectsRegistry& _registry;
    IDialogueService& _dialogues;
    Subscriptions _heard;
};

class DialogueTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    Ptr<DialogueObject> _dialogueData;
    DECLARE_REFLECTION(DialogueTaskData, TaskData)
};

}  // namespace game
