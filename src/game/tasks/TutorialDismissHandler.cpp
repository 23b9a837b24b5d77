#include "game/tasks/TutorialDismissHandler.h"

#include "game/entities/weapons/IX2BoostService.h"
#include "game/guidance/ITutorialProvider.h"
#include "game/tasks/TaskEvents.h"

namespace game {

void TutorialDismissHandler::Initialize() {
    _delayedStart = DelayedCall(_tutorialData.tutorialDelay, Bind<&TutorialDismissHandler::Show>(this)).SetUnscaled();
}

void TutorialDismissHandler::Show() {
    _isShown = true;
    SubscribeDismiss();
    _tutorialProvider.ShowTutorial(_tutorialData.tutorialID, true);
    _tutorialProvider.ShowMessage(_tutorialData.messageText);
}

void TutorialDismissHandler::Dispose() {
    _delayedStart.Kill();
    Heard.Clear();
    if (!std::exchange(_isShown, false)) return;
    _tutorialProvider.HideTutorial(_tutorialData.tutorialID);
    _tutorialProvider.HideMessage();
}

void TaskHintRequestDismissHandler::SubscribeDismiss() {
    Heard.Hear<HintRequest>(Bind(this, [this](const HintRequest&) { Dispose(); }));
}

void ToolMultiplierDismissHandler::SubscribeDismiss() {
    Heard.Add(_toolX2Boost.OnBoostStarted, Bind(this, [this] { Dispose(); }));
}

}  // namespace game
