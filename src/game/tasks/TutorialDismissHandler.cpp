/*
 * Shows a lesson after an unscaled delay and takes it away when the awaited event comes or the
 * owner disposes of it. Both ways end in Dispose, which also stops a lesson that hasn't appeared
 * yet.
 */
#include "game/tasks/TutorialDismissHandler.h"

#include "game/entities/weapons/IX2BoostService.h"
#include "game/tasks/TaskEvents.h"

namespace game {

void TutorialDismissHandler::Initialize() {
    _delayedStart = DelayedCall(_tutorialData.tutorialDelay, Bind<&TutorialDismissHandler::Show>(this)).SetUnscaled();
}

void TutorialDismissHandler::Show() {
    // Listening begins only now, so what she does during the delay doesn't dismiss the lesson.
    SubscribeDismiss();
    _hand.Show(_tutorialData.tutorialID, _tutorialData.messageText);
}

void TutorialDismissHandler::Dispose() {
    _delayedStart.Kill();
    Heard.Clear();
    _hand.Hide();
}

void TaskHintRequestDismissHandler::SubscribeDismiss() {
    Heard.Hear<HintRequest>(Bind(this, [this](const HintRequest&) { Dispose(); }));
}

void ToolMultiplierDismissHandler::SubscribeDismiss() {
    Heard.Add(_toolX2Boost.OnBoostStarted, Bind(this, [this] { Dispose(); }));
}

}  // namespace game
