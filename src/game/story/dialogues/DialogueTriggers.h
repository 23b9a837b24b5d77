#pragma once

#include "game/save/SavedRecord.h"
#include "game/tasks/TaskTriggerService.h"

namespace game {

/// A place where people begin to talk.
class DialogueTrigger final : public Component {
public:
    void Construct(IDialogueService& dialogueService) { _dialogueService = dialogueService; }

    void FillUnset() override;
    void OnWake() override;
    void OnDestroy() override { _request.Cancel(); }
    DECLARE_REFLECTION(DialogueTrigger)

private:
    bool IsOver() const;
    void HandleEnter();
    Task<> RequestAsync(CancelToken token);

    Ptr<DialogueObject> _dialogue;
    Ref<PlayerInteractionTrigger> _characterTrigger;
    // Seconds
    float _startDelay = 0;
    float _cooldownToRepeat = 0;

    Ref<IDialogueService> _dialogueService;
    Subscriptions _subscriptions;
    CancelSource _request;
    double _nextAllowedTime = 0;
};

/// What is said as a task begins and ends.
struct DialogueTaskInteractionData {
    Ptr<DialogueObject> OnStartDialogue;
    float DelayOnTaskStart = 0;
    Ptr<DialogueObject> OnFinishDialogue;
    float DelayOnTaskComplete = 0;
    DECLARE_REFLECTION(DialogueTaskInteractionData)
};

class DialogueTaskTriggerServiceConfig final : public BaseTaskTriggerConfig<DialogueTaskInteractionData> {
public:
    static constexpr std::string_view ConfigKey = "Dialogues/DialogueTaskTriggerServiceConfig";
    REFLECT_DERIVED(DialogueTaskTriggerServiceConfig, BaseTaskTriggerConfig<DialogueTaskInteractionData>)
};

struct TaskTalkSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "TaskTalkData";

    std::vector<std::string> EndedTasks;  // whose last words may not have been said
    std::string LastEndedTask;            // the only one that earlier games knew
    REFLECT_DERIVED(TaskTalkSaveData, RootSaveData, EndedTasks, LastEndedTask)
};

/// Who closes the game before the last words about a task are said hears them when she is back.
class DialogueTaskTriggerService final : public BaseTaskTriggerService<DialogueTaskInteractionData> {
public:
    DialogueTaskTriggerService(ITaskProviderUpdater& updater, IDialogueService& dialogues, ISOLoader& loader,
                               ISaveService& saves, IMessagingService& messages);

protected:
    TaskTriggerMap<DialogueTaskInteractionData> BuildConfig() const override;
    void OnTaskStarted(ITask& task, const DialogueTaskInteractionData& data, bool isUnseen) override;
    void OnTaskCompleted(ITask& task, const DialogueTaskInteractionData& data) override;

private:
    void SayLastWords();
    Task<> RequestAsync(Ptr<DialogueObject> dialogue, float delay, CancelToken token = {});

    IDialogueService& _dialogues;
    ISOLoader& _loader;
    SavedRecord<TaskTalkSaveData> _record;
    Subscriptions _return;
    CancelSource _beginning;
};

}  // namespace game
