#pragma once

#include "game/core/Hold.h"

namespace game {

struct DialogueEvents {
    struct OnPauseAndHide : HoldEvent {};
    struct OnShowAndContinue : HoldEvent {};
};
/// Nobody speaks, and nothing that was said is to be seen: while something covers the screen.
using TalkPause = Hold<DialogueEvents::OnPauseAndHide, DialogueEvents::OnShowAndContinue>;

/// Plays what people say to each other, one dialogue after the other, in the order of the requests.
class IDialogueService {
public:
    virtual ~IDialogueService() = default;

    /// With the id of the dialogue, once it was played to its end.
    Event<const std::string&> OnDialoguePlayed;
    /// The same, a moment later.
    Event<> OnLastDialogueHidden;
    Event<> OnPaused;
    Event<> OnResumed;

    virtual void Initialize() = 0;
    /// Nothing for one that waits or plays already, or that was played and can't be repeated.
    virtual void StartDialogue(const Ptr<DialogueObject>& dialogue) = 0;
    /// Nobody needs it any more: it isn't played if it still waits.
    virtual void Withdraw(const Ptr<DialogueObject>& dialogue) = 0;
    /// Also forgets those that wait. What was cut off counts as not played.
    virtual void HideDialogue() = 0;
    virtual bool IsDialoguePlayed(const std::string& dialogueId) const = 0;
    /// One plays, or is about to.
    virtual bool IsTalking() const = 0;
};

}  // namespace game
