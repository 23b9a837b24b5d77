#pragma once

#include "game/guidance/Hand.h"
#include "game/tasks/TaskData.h"

namespace game {

class IToolX2BoostService;

/// The small lesson of a task. It comes some time after the task began, and goes as soon as the player does what it
/// asks for, or with the task.
class TutorialDismissHandler : public Object {
public:
    void Initialize();
    /// May be called again, and without Initialize.
    void Dispose();

protected:
    TutorialDismissHandler(BaseTutorialData tutorialData, ITutorialProvider& tutorialProvider)
        : _tutorialData(std::move(tutorialData)), _hand(tutorialProvider) {}

    /// Begin to listen for what the lesson asks for, with Heard, and call Dispose then.
    virtual void SubscribeDismiss() = 0;
    Subscriptions Heard;

private:
    void Show();

    BaseTutorialData _tutorialData;
    Hand _hand;
    Tween _delayedStart;
};

/// Until any task shows where to go.
class TaskHintRequestDismissHandler final : public TutorialDismissHandler {
public:
    TaskHintRequestDismissHandler(BaseTutorialData tutorialData, ITutorialProvider& tutorialProvider)
        : TutorialDismissHandler(std::move(tutorialData), tutorialProvider) {}

private:
    void SubscribeDismiss() override;
};

/// Until the hero's tool has its double damage.
class ToolMultiplierDismissHandler final : public TutorialDismissHandler {
public:
    ToolMultiplierDismissHandler(BaseTutorialData tutorialData, ITutorialProvider& tutorialProvider,
                                 IToolX2BoostService& toolX2Boost)
        : TutorialDismissHandler(std::move(tutorialData), tutorialProvider), _toolX2Boost(toolX2Boost) {}

private:
    void SubscribeDismiss() override;
    IToolX2BoostService& _toolX2Boost;
};

}  // namespace game
