#pragma once

#include "game/guidance/ITutorialProvider.h"
#include "game/tasks/BaseSubtask.h"

namespace game {

/// A step with a hand on one thing.
class HandSubtask : public BaseSubtask {
public:
    void Dispose() override {
        BaseSubtask::Dispose();
        HideHand();
    }

protected:
    HandSubtask(const std::string& taskId, ITutorialProvider& tutorials, std::string press)
        : BaseSubtask({taskId, "", nullptr}), _tutorials(tutorials), _press(std::move(press)) {}
    void ShowHand() { _tutorials.ShowTutorial(_press, true); }
    void HideHand() { _tutorials.HideTutorial(_press); }
    ITutorialProvider& Tutorials() const { return _tutorials; }

private:
    ITutorialProvider& _tutorials;
    std::string _press;
};

}  // namespace game
