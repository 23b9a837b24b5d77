/*
 * Declares the dialogue queue and the record of what was played. The queue is the centre of it:
 * requests join at the back, ConsumeAsync works at the front, and the saved ids decide whether a
 * dialogue that can't be repeated is let in again.
 */
#pragma once

#include "game/save/SavedRecord.h"
#include "game/story/dialogues/IDialogueService.h"

namespace game {

class DialogueActorRegister;
class DialoguesDatabase;
class IDialoguePlayerService;

struct DialogueSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "DialogueMainSaves";

    std::vector<std::string> CompletedDialogues;  // ids, one for each time
    REFLECT_DERIVED(DialogueSaveData, RootSaveData, CompletedDialogues)
};

class DialogueService final : public Object, public IDialogueService {
public:
    DialogueService(ISOLoader& loader, ISaveService& saveService, IDialoguePlayerService& player,
                    DialogueActorRegister& actors);
    ~DialogueService() override;

    void Initialize() override;
    void StartDialogue(const Ptr<DialogueObject>& dialogue) override;
    void Withdraw(const Ptr<DialogueObject>& dialogue) override;
    void HideDialogue() override;
    bool IsDialoguePlayed(const std::string& dialogueId) const override;
    // The first dialogue leaves the queue only after its last line, so this holds while it plays,
    // too.
    bool IsTalking() const override { return !_queue.empty(); }
    /// None for an unknown one.
    Ptr<DialogueObject> GetDialogueById(const std::string& dialogueId) const;

private:
    Task<> ConsumeAsync();
    /// False when it was hidden in the middle.
    Task<bool> PlayAsync(Ptr<DialogueObject> dialogue);
    void HandlePlayed(const std::string& id);
    void FollowPause();

    ISOLoader& _loader;
    SavedRecord<DialogueSaveData> _record;
    IDialoguePlayerService& _player;
    DialogueActorRegister& _actors;
    Ptr<DialoguesDatabase> _database;
    std::deque<Ptr<DialogueObject>> _queue;  // the first one plays
    bool _isConsuming = false;
    // The events only tell of changes, so a pause that began before this service existed has to be
    // read here.
    bool _isPaused = !TalkPause::IsFree();
    Subscriptions _pauses;
    // Grows with each HideDialogue. A coroutine that finds another value after a wait knows that
    // its dialogue is no longer in the queue.
    int _hides = 0;
};

}  // namespace game
