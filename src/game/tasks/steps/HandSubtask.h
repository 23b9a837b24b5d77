#pragma once

#include "game/guidance/Hand.h"
#include "game/tasks/BaseSubtask.h"

namespace game {

/// A step that leads the player's thumb. Follow with `Heard` whatever takes her further or astray, and Look each time:
/// the hand goes to what is to be pressed next, from wherever she is.
class HandSubtask : public BaseSubtask {
public:
    void Dispose() override {
        BaseSubtask::Dispose();
        _hand.Hide();
    }

protected:
    HandSubtask(const std::string& taskId, ITutorialProvider& tutorials, std::string press = "", std::string line = "")
        : BaseSubtask(taskId), _hand(tutorials), _press(std::move(press)), _line(std::move(line)) {}

    /// Gives her what she can't go on without.
    virtual void Provide() {}
    /// Only an answer. Empty: nothing.
    virtual std::string NextPress() const { return _press; }
    virtual void LeadOn() {
        Provide();
        PointAt(NextPress());
    }
    void PointAt(const std::string& press) { _hand.Show(press, press.empty() ? "" : _line); }
    void Look() {
        if (!IsComplete()) CanAutoComplete() ? Complete() : LeadOn();
    }

private:
    Hand _hand;
    std::string _press;
    std::string _line;
};

}  // namespace game
