/*
 * Requests dialogues for two reasons: the player enters a place, or a task begins or ends. Both
 * wait out a delay in a coroutine and then call StartDialogue, which turns away what is queued or
 * can't be repeated. For tasks, the ids of ended ones are saved until their last words have been
 * played, and SayLastWords asks for those again after the first fade.
 */
#include "game/story/dialogues/DialogueTriggers.h"

#include "game/assets/SOLoader.h"
#include "game/core/SceneMessages.h"
#include "game/interaction/PlayerInteractionTrigger.h"
#include "game/messaging/IMessagingService.h"
#include "game/story/dialogues/DialogueObject.h"
#include "game/story/dialogues/IDialogueService.h"

namespace game {

DEFINE_REFLECTION(DialogueTrigger, NoBase, _dialogue, _characterTrigger, _startDelay, _cooldownToRepeat)
REGISTER_TYPE(DialogueTrigger);
DEFINE_REFLECTION(DialogueTaskInteractionData, NoBase, OnStartDialogue, DelayOnTaskStart, OnFinishDialogue,
                  DelayOnTaskComplete)
REGISTER_TYPE(DialogueTaskTriggerServiceConfig);

void DialogueTrigger::FillUnset() {
    if (!_characterTrigger) _characterTrigger = Owner().GetBelow<PlayerInteractionTrigger>();
}

void DialogueTrigger::OnWake() {
    if (!_dialogue) Log::Error("[DialogueTrigger] Missing DialogueObject on '" + Owner().Name() + "'", *this);
    // Leaves before subscribing, so the handlers below can rely on a dialogue being set.
    if (!_dialogue || IsOver()) return Owner().SetActive(false);
    _subscriptions.Add(_characterTrigger->OnEnter, Bind<&DialogueTrigger::HandleEnter>(this));
    // Raised for every dialogue, and IsOver looks only at this one's id. The trigger thus also
    // goes when its dialogue was played from elsewhere.
    _subscriptions.Add(_dialogueService->OnDialoguePlayed, Bind(this, [this](const std::string&) {
                           if (IsOver()) Owner().SetActive(false);
                       }));
}

bool DialogueTrigger::IsOver() const {
    return !_dialogue->Repeatable() && _dialogueService->IsDialoguePlayed(_dialogue->Id());
}

void DialogueTrigger::HandleEnter() {
    if (Clock::Time() < _nextAllowedTime) return;
    // The cooldown counts from the entry, not from the end of the talk: entering at 100 s with a
    // cooldown of 30 blocks further entries until 130 s.
    _nextAllowedTime = Clock::Time() + _cooldownToRepeat;
    // OnDestroy cancels this source, so a delay that still runs doesn't outlive the trigger.
    RequestAsync(_request.Renew()).Forget();
}

Task<> DialogueTrigger::RequestAsync(CancelToken token) {
    if (_startDelay > 0) co_await Seconds(_startDelay).With(token);
    _dialogueService->StartDialogue(_dialogue);
}

DialogueTaskTriggerService::DialogueTaskTriggerService(ITaskProviderUpdater& updater, IDialogueService& dialogues,
                                                       ISOLoader& loader, ISaveService& saves,
                                                       IMessagingService& messages)
    : BaseTaskTriggerService(updater), _dialogues(dialogues), _loader(loader), _record(saves) {
    _return.Hear<OnFadeHidedMessage>(messages, Bind<&DialogueTaskTriggerService::SayLastWords>(this));
}

void DialogueTaskTriggerService::SayLastWords() {
    // Only the first fade counts; later ones in the same session must not ask for the words again.
    _return.Clear();
    const auto map = BuildConfig();
    // Moves the single id of older saves into the list and empties the field, so it isn't added
    // twice.
    if (!_record->LastEndedTask.empty()) _record->EndedTasks.push_back(std::exchange(_record->LastEndedTask, ""));
    // The predicate also sends the requests. An id goes if its task has no last words or they were
    // played. Otherwise it stays, even though the words are requested now: with A played and B
    // not, only B is left, and it goes in a later session once its words were heard.
    std::erase_if(_record->EndedTasks, [&](const std::string& id) {
        const auto ended = map.find(id);
        const Ptr<DialogueObject> words = ended == map.end() ? nullptr : ended->second.OnFinishDialogue;
        if (!words || _dialogues.IsDialoguePlayed(words->Id())) return true;
        RequestAsync(words, ended->second.DelayOnTaskComplete).Forget();
        return false;
    });
}

TaskTriggerMap<DialogueTaskInteractionData> DialogueTaskTriggerService::BuildConfig() const {
    const auto config = _loader.Load<DialogueTaskTriggerServiceConfig>(DialogueTaskTriggerServiceConfig::ConfigKey);
    return config ? config->BuildMap() : TaskTriggerMap<DialogueTaskInteractionData>();
}

// Nobody asks her for what she has done already.
void DialogueTaskTriggerService::OnTaskStarted(ITask&, const DialogueTaskInteractionData& data, bool isUnseen) {
    if (!isUnseen) RequestAsync(data.OnStartDialogue, data.DelayOnTaskStart, _beginning.Renew()).Forget();
}
void DialogueTaskTriggerService::OnTaskCompleted(ITask& task, const DialogueTaskInteractionData& data) {
    // The opening words may be at two stages: still in their delay, which the cancel ends, or
    // waiting in the queue, from which Withdraw takes them. If they play already, they go on.
    _beginning.Cancel();
    if (data.OnStartDialogue) _dialogues.Withdraw(data.OnStartDialogue);
    if (!data.OnFinishDialogue) return;
    // Saved before the request, so closing the game during the delay doesn't lose the last words.
    _record->EndedTasks.push_back(task.ID());
    _record.Save();
    // Passes no token of _beginning, so the start of the next task can't cancel these words.
    RequestAsync(data.OnFinishDialogue, data.DelayOnTaskComplete).Forget();
}

Task<> DialogueTaskTriggerService::RequestAsync(Ptr<DialogueObject> dialogue, float delay, CancelToken token) {
    // A task may have words for only one of its two ends.
    if (!dialogue) co_return;
    co_await NextFrame().With(token);  // by then the task may have ended: it was done elsewhere
    if (delay > 0) co_await Seconds(delay).With(token);
    _dialogues.StartDialogue(dialogue);
}

}  // namespace game
