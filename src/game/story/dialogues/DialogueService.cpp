/*
 * Plays dialogues one at a time from a queue and remembers in the save which were played to the
 * end. StartDialogue adds to the queue and starts ConsumeAsync unless it runs already; that loop
 * hands the lines of the first dialogue to the player one by one. HideDialogue can empty the queue
 * while the coroutines wait, and they notice it by comparing the _hides counter with the value
 * they started from. Initialize has to come first, since playing and looking up read the database.
 */
#include "game/story/dialogues/DialogueService.h"

#include "game/assets/SOLoader.h"
#include "game/story/dialogues/DialogueActor.h"
#include "game/story/dialogues/DialogueObject.h"
#include "game/story/dialogues/DialoguePlayerService.h"

namespace game {

DialogueService::DialogueService(ISOLoader& loader, ISaveService& saveService, IDialoguePlayerService& player,
                                 DialogueActorRegister& actors)
    : _loader(loader), _record(saveService), _player(player), _actors(actors) {
    // Both events lead to the same handler, which asks TalkPause for the state instead of trusting
    // the event.
    _pauses.Hear<DialogueEvents::OnPauseAndHide>(Bind<&DialogueService::FollowPause>(this));
    _pauses.Hear<DialogueEvents::OnShowAndContinue>(Bind<&DialogueService::FollowPause>(this));
}
DialogueService::~DialogueService() = default;

void DialogueService::Initialize() {
    _database = _loader.Load<DialoguesDatabase>(DialoguesDatabase::ConfigKey);
    // An empty database stands in for one that fails to load, so later code needs no null checks
    // and a lookup finds nothing.
    if (!_database) _database = New<DialoguesDatabase>();
    _player.Initialize(_database->AudioHoldOffset);
}

void DialogueService::StartDialogue(const Ptr<DialogueObject>& dialogue) {
    if (!dialogue) return Log::Error("dialogueObject is null");
    const auto isIt = [&](const Ptr<DialogueObject>& other) { return other->Id() == dialogue->Id(); };
    if (!dialogue->Repeatable() && IsDialoguePlayed(dialogue->Id())) return;
    // Compared by id, so a second object with the same id is turned away too.
    if (std::ranges::any_of(_queue, isIt)) return;
    _queue.push_back(dialogue);
    // After HideDialogue the old loop may still be waiting; the flag is still set then, and that
    // loop picks up the new dialogue.
    if (!std::exchange(_isConsuming, true)) ConsumeAsync().Forget();
}

void DialogueService::Withdraw(const Ptr<DialogueObject>& dialogue) {
    if (_queue.empty()) return;
    _queue.erase(std::remove(_queue.begin() + 1, _queue.end(), dialogue), _queue.end());  // the first one plays
}

Task<> DialogueService::ConsumeAsync() {
    while (!_queue.empty()) {
        const Ptr<DialogueObject> dialogue = _queue.front();
        const int hides = _hides;
        bool isPlayed = false;
        try {
            isPlayed = co_await PlayAsync(dialogue);
        } catch (const Canceled&) {
            throw;  // the game ends
        } catch (const std::exception& exception) {
            Log::Exception(exception);  // the others are still to be heard
        }
        // Popping here would lose the wrong one: if A was hidden and B requested during the wait,
        // B is now the first.
        if (hides != _hides) continue;  // somebody emptied the queue meanwhile
        // Removed before the listeners hear of it, so one of them can request the same repeatable
        // dialogue again without being taken for a duplicate.
        _queue.pop_front();
        if (isPlayed) HandlePlayed(dialogue->Id());
    }
    _isConsuming = false;
}

Task<bool> DialogueService::PlayAsync(Ptr<DialogueObject> dialogue) {
    const int hides = _hides;
    for (const DialogueReplica& replica : dialogue->Replicas()) {
        // The pause is waited out between lines, and the queue may have been emptied during that
        // wait, hence the check right after it.
        if (_isPaused) co_await Until([this] { return !_isPaused; });
        if (hides != _hides) co_return false;
        const Ref<DialogueActor> actor =
            replica.Speaker ? _actors.GetSpeakerById(replica.Speaker->Id()) : Ref<DialogueActor>();
        const Ref<Transform> anchor = actor ? Ref<Transform>(actor->Owner().Transform()) : Ref<Transform>();
        const Ptr<ActorData>& shown = replica.Speaker ? replica.Speaker : _database->UnknownSpeaker;
        if (!co_await _player.PlayAsync(dialogue->Id(), replica, shown, anchor)) co_return false;
    }
    co_return true;
}

void DialogueService::HandlePlayed(const std::string& id) {
    // Recorded before the events go out, because listeners such as DialogueTrigger ask
    // IsDialoguePlayed in their handlers.
    _record->CompletedDialogues.push_back(id);
    _record.Save();
    OnDialoguePlayed.RaiseGuarded(id);
    OnLastDialogueHidden.RaiseGuarded();
}

void DialogueService::HideDialogue() {
    // Counted before the player stops, so that a coroutine woken by the stop finds the new value.
    ++_hides;
    _queue.clear();
    _player.Stop();
}

void DialogueService::FollowPause() {
    const bool isPaused = !TalkPause::IsFree();
    // Only a change gets through, so the player and the listeners aren't told the same state twice
    // in a row.
    if (std::exchange(_isPaused, isPaused) == isPaused) return;
    isPaused ? _player.Pause() : _player.Resume();
    isPaused ? OnPaused.RaiseGuarded() : OnResumed.RaiseGuarded();
}

bool DialogueService::IsDialoguePlayed(const std::string& dialogueId) const {
    return std::ranges::find(_record->CompletedDialogues, dialogueId) != _record->CompletedDialogues.end();
}

Ptr<DialogueObject> DialogueService::GetDialogueById(const std::string& dialogueId) const {
    for (const Ptr<DialogueObject>& dialogue : _database->Dialogues) {
        if (dialogue->Id() == dialogueId) return dialogue;
    }
    return nullptr;
}

}  // namespace game
